/*
 * Runs the rewards shop on top of the catalogue in Rewards and the codes, favourites and interests
 * kept on the Customer. Offered decides which rewards a line can see, and both the lists and the
 * lookup by id go through it. A partner's reward is paid in Code, when its code is handed out; a
 * promotion only has a code put aside there and is paid in Redeem; units for the line skip the
 * code and go straight to Redeem. Both paths ask Refusal before they call Charge.
 * RewardCode.IsPaid separates a held code from one put aside.
 */
using System.Text.Json.Nodes;

namespace Ovra.Operator.Loyalty;

/// <summary>The rewards shop: its coupons, their codes, the favourites, and a new member's gift and interests.</summary>
sealed class RewardsDesk
{
    readonly LocalOperator local;

    public RewardsDesk(LocalOperator local)
    {
        this.local = local;
        // The search for favourites fits this description too.
        local.On("prepareRewardGetCategories", call => call["category"] is "" or "category" ? Answer.Ok(Categories(call)) : null);
        local.On(
            "prepareRewardGetProductsPerCategory",
            call => Page(call, r => call["category_id"] is "all" or "All" || r.Category == call["category_id"])
        );
        local.On("prepareRewardGetFavouriteProducts", call => Page(call, r => call.Customer!.FavouriteRewards.Contains(r.Id)));
        local.On("prepareRewardAddRemoveFavourites", Favour);
        local.On("prepareRewardGetCouponCode", Code);
        local.On("prepareRewardCreateQRCode", QrCodes.Draw);
        local.On("prepareRewardActivateProduct", Redeem);
        // The gift is listed only until it has been opened; after that the answer is an empty
        // array.
        local.On("prepareRewardGetGift", call => Answer.Ok(call.Customer!.LoyaltyStatus == "PreActive" ? new JsonArray(Gift(call)) : []));
        local.On(
            "prepareRewardGetPreferences",
            call => Answer.Ok(new JsonArray(new JsonObject { ["relatedPreference"] = Categories(call) }))
        );
        local.On("prepareRewardSubmitPreferences", TakeInterests);
    }

    DateTimeOffset Now => local.Time.GetUtcNow();

    static JsonArray Categories(Call call) =>
        new([
            .. Rewards.Categories.Select(c => new JsonObject
            {
                ["id"] = Records.Id(c.Id),
                ["name"] = call.Say(c.Name),
                ["status"] = call.Customer!.Interests.Contains(c.Id) ? "active" : "inactive",
            }),
        ]);

    /// <summary>
    /// A customer may buy the same reward several times, so the code added last is taken. Codes put
    /// aside or past their end do not count as held.
    /// </summary>
    RewardCode? Held(Customer customer, Reward reward) =>
        customer.RewardCodes.FindLast(c => c.Reward == reward.Id && c.IsPaid && c.Until > Now);

    bool Holds(Customer customer, Reward reward) => Held(customer, reward) != null;

    /// <summary>Partners treat the lines that collect no coins; units are only for those that hold some.</summary>
    IEnumerable<Reward> Offered(Customer customer) =>
        Rewards.All.Where(r => r.IsPrize ? Holds(customer, r) : !r.HasUnits || customer.HoldsCoins);

    /// <summary>
    /// Two cases are free: a partner's reward for a line that collects no coins, and a guest reward
    /// for somebody who is no subscriber. "coffee" thus costs such a guest 0 instead of 80, while
    /// "500mb" stays at 40 for a line without collecting that still holds coins.
    /// </summary>
    int Price(Customer customer, Reward reward) =>
        !customer.CollectsCoins && !reward.HasUnits || !customer.IsSubscriber && reward.IsForGuests ? 0 : reward.Price;

    static bool IsOpen(Customer customer, Reward reward) => customer.IsSubscriber || reward.IsForGuests;

    /// <summary>
    /// Counts customers who hold a paid code that is still good: "speaker" with 12 codes and 3
    /// holders has 9 left. Codes put aside take nothing, and one that runs out frees its place
    /// again. For rewards that are no promotion the result is 0 or less, so check Codes first, as
    /// Refusal does.
    /// </summary>
    int CodesLeft(Reward reward) => reward.Codes - local.State.Customers.Values.Count(c => Holds(c, reward));

    Answer Page(Call call, Func<Reward, bool> wanted)
    {
        var customer = call.Customer!;
        var paging = call.Json!["queryOptions"]!["pagination"]!;
        var (page, size) = ((int)paging["count"]!, (int)paging["limit"]!);
        // Prizes come first, then the categories of interest. These sorts are stable, so rewards
        // that tie keep the order of the catalogue and do not jump between pages.
        var rewards = Offered(customer)
            .Where(wanted)
            .OrderByDescending(r => r.IsPrize)
            .ThenByDescending(r => customer.Interests.Contains(r.Category));
        // Page numbers start at zero: count 1 with limit 5 skips the first 5. A held reward goes
        // out under its own code, which Code later recognises and returns without a charge.
        return Answer.Ok(
            new JsonArray([.. rewards.Skip(page * size).Take(size).Select(r => Coupon(call, r, Held(customer, r)?.Code ?? r.Id))])
        );
    }

    /// <param name="offering">The customer's code, or the reward's id as long as there is none.</param>
    JsonObject Coupon(Call call, Reward reward, string offering)
    {
        var customer = call.Customer!;
        // Null for a code that is only put aside, which is why the caller passes the offering
        // separately and the coupon still shows the full price.
        var own = Held(customer, reward);
        var held = own != null;
        var coupon = Records.Characteristics(
            ("imageURL", $"{local.Address}pictures/{reward.Id}.png"),
            ("promotion", CodesLeft(reward).ToString()),
            ("tariff_plan_status", IsOpen(customer, reward) ? "active" : "inactive"),
            ("coupon_code", own?.Code ?? "")
        );
        coupon["id"] = Records.Id(reward.Id);
        coupon["name"] = reward.Partner;
        coupon["type"] = "reward";
        coupon["status"] = customer.FavouriteRewards.Contains(reward.Id) ? "favourite" : "unfavourite";
        // An activated promotion is a code like any other.
        coupon["parts"]!["specification"]!["desc"] = reward.Codes > 0 && !held ? "promotion" : "";
        // The date is the end of the held code, or the end that a code given now would have. For a
        // promotion put aside that is also right, since Redeem renews the end on activation. Units
        // show no date because they run from the moment of redeeming, except the gift, which ends
        // with a day.
        coupon["parts"]!["productOffering"] = new JsonArray(
            new JsonObject
            {
                ["id"] = Records.Id(offering),
                ["name"] = call.Say(reward.Name),
                ["type"] = reward.HasUnits ? "telco" : "partner",
                ["desc"] = call.Say(reward.Note),
                ["priceFinalPrice"] = new JsonObject { ["value"] = held ? 0 : Price(customer, reward) },
                ["toDate"] = new JsonObject
                {
                    ["date"] = reward.HasUnits && reward != Rewards.Gift ? "" : Records.Day(own?.Until ?? reward.CodeEnds(local.Time)),
                },
            }
        );
        return coupon;
    }

    JsonObject Gift(Call call)
    {
        var gift = Coupon(call, Rewards.Gift, Rewards.Gift.Id);
        gift["name"] = call.Say(Rewards.Gift.Name);
        return gift;
    }

    /// <summary>
    /// Searching in Offered rather than in the whole catalogue means that a line cannot reach by id
    /// what it is not shown, such as a prize it has not won.
    /// </summary>
    Reward? Find(Call call, string? id) => Offered(call.Customer!).FirstOrDefault(r => r.Id == id);

    Answer? Favour(Call call)
    {
        // The id of the reward is the last segment of the request's path.
        if (Find(call, call.Path.Split('/')[^1]) is not { } reward)
            return null;
        // Removing first keeps the id from being listed twice when a favourite is saved again; the
        // task for saving favourites counts this list. Any status but "favourite" just removes it.
        call.Customer!.FavouriteRewards.Remove(reward.Id);
        if ((string?)call.Json!["status"] == "favourite")
            call.Customer.FavouriteRewards.Add(reward.Id);
        return Answer.Ok();
    }

    /// <summary>Why the line cannot have the reward now; null when it can.</summary>
    Answer? Refusal(Call call, Reward reward)
    {
        var customer = call.Customer!;
        if (!IsOpen(customer, reward))
            return Answer.Refused(call.Say("Ky kupon është vetëm për klientët e Korvanet.", "This coupon is for Korvanet customers only."));
        if (reward.Codes > 0 && CodesLeft(reward) <= 0)
            return Answer.Refused(call.Say("Kodet e kësaj oferte mbaruan.", "All codes of this offer are gone."));
        // The pattern matches only a positive shortfall and names it: a price of 80 against 65
        // coins gives 15. Exactly enough coins pass, and so does a price of 0 with an empty
        // balance.
        return Price(customer, reward) - customer.Coins is > 0 and var missing
            ? Answer.Refused(
                call.Say($"Të duhen edhe {missing} KCoins për këtë kupon.", $"You need {missing} more KCoins for this coupon."),
                "434"
            )
            : null;
    }

    /// <summary>
    /// Call it only after Refusal has returned null, as the result of Spend is not looked at. A
    /// free reward leaves no entry in the history.
    /// </summary>
    void Charge(Customer customer, Reward reward)
    {
        if (Price(customer, reward) is > 0 and var price)
            customer.Spend(price, new($"{reward.Name.Al}, {reward.Partner}", $"{reward.Name.En}, {reward.Partner}"), Now);
    }

    /// <summary>
    /// A partner's code is paid when it is handed out, and each further one again. The lists show a code that the customer holds under
    /// its own id: asking for that one costs nothing. A promotion's is paid when it is activated.
    /// </summary>
    Answer? Code(Call call)
    {
        var customer = call.Customer!;
        var asked = call["qrCode"];
        // Codes put aside are found here too, so opening one again shows it without a new code or
        // a charge.
        if (customer.RewardCodes.Find(c => c.Code == asked && c.Until > Now) is { } own)
            return Find(call, own.Reward) is { } held ? Answer.Ok(new JsonArray(Coupon(call, held, own.Code))) : null;
        // Units have no code to hand out; they are bought through Redeem.
        if (Find(call, asked) is not { HasUnits: false } reward)
            return null;
        if (Refusal(call, reward) is { } refusal)
            return refusal;
        if (reward.Codes == 0)
            Charge(customer, reward);
        // Asking for a promotion again by its id returns the code already put aside instead of
        // adding another. Other rewards are given as paid below, so a fresh purchase gets a new
        // code.
        var putAside = customer.RewardCodes.Find(c => c.Reward == reward.Id && !c.IsPaid && c.Until > Now);
        var code = putAside ?? customer.GiveCode(reward.Id, local.Time, isPaid: reward.Codes == 0);
        return Answer.Ok(new JsonArray(Coupon(call, reward, code.Code)));
    }

    Answer? Redeem(Call call)
    {
        var customer = call.Customer!;
        var id = (string?)call.Json?["id"]?[0]?["value"];
        // The gift is not in Rewards.All, so Find would miss it; it has to be handled before the
        // lookup.
        if (id == Rewards.Gift.Id)
            return OpenGift(call);
        var code = customer.RewardCodes.Find(c => c.Code == (string?)call.Json?["parts"]?["productOffering"]?[0]?["id"]?[0]?["value"]);
        // A code decides the reward ahead of the id in the request. Without a code only units can
        // go on, since a partner's reward is handed out by Code first.
        if (Find(call, code?.Reward ?? id) is not { } reward || !reward.HasUnits && code == null)
            return null;
        // Stops a second charge for a code that has been paid, whether at purchase or by an
        // earlier activation.
        if (code is { IsPaid: true })
            return Answer.Refused(
                call.Say(
                    $"E ke aktivizuar tashmë. Kodi yt është {code.Code}.",
                    $"You have activated this already. Your code is {code.Code}."
                )
            );
        if (Refusal(call, reward) is { } refusal)
            return refusal;

        Charge(customer, reward);
        if (code == null)
            AddUnits(customer, reward);
        else
        {
            // From here Held finds the code, so it counts against CodesLeft and its coupon shows a
            // price of 0.
            code.IsPaid = true;
            // It may have been put aside days ago, and is good as long as the popup has just said.
            code.Until = reward.CodeEnds(local.Time);
            local.SendSms(
                customer.Number,
                call.Say(
                    $"Kodi yt për {reward.Partner} ({reward.Name.Al}): {code.Code}",
                    $"Your code for {reward.Partner} ({reward.Name.En}): {code.Code}"
                )
            );
        }
        return Answer.Ok();
    }

    Answer OpenGift(Call call)
    {
        // The status is the only record that the gift has been opened. Moving it to "Active" makes
        // a second request end here, so the units are added once.
        if (call.Customer!.LoyaltyStatus != "PreActive")
            return Answer.Refused(call.Say("E ke hapur tashmë dhuratën.", "You have opened your gift already."));
        call.Customer.LoyaltyStatus = "Active";
        AddUnits(call.Customer, Rewards.Gift);
        return Answer.Ok();
    }

    /// <summary>Units are good for so many hours or days, but the gift's panel names its last day.</summary>
    void AddUnits(Customer customer, Reward reward) =>
        customer.Bundles.Add(
            new(reward.Id, reward.Name, reward == Rewards.Gift ? reward.CodeEnds(local.Time) : Now.AddDays(reward.Days))
            {
                DataMb = reward.Mb > 0 ? new(reward.Mb) : null,
                Minutes = reward.Minutes > 0 ? new(reward.Minutes) : null,
            }
        );

    static Answer TakeInterests(Call call)
    {
        // The list is replaced as a whole: a category that is absent or not "active" in the
        // request is dropped, and none active leaves it empty.
        call.Customer!.Interests =
        [
            .. call.Json!["relatedPreference"]!
                .AsArray()
                .Where(p => (string?)p!["status"] == "active")
                .Select(p => (string)p!["id"]![0]!["value"]!),
        ];
        return Answer.Ok();
    }
}
