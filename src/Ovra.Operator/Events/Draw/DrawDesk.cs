/*
 * Runs the daily side of the ticket draw: today's gift, the paid extra tickets and the one-time
 * doubling. Each handler builds a DrawRound from the caller and today's date, and that step also
 * starts a new entry on the customer when the stored one belongs to another round. What was taken,
 * bought or doubled is therefore kept in the customer's entry and not in the desk. Today's gift
 * has to be taken before extra tickets can be bought, and both add to the count that doubling
 * works on. Paid orders charge first and change the entry only when the payment succeeds.
 */
using System.Text.Json.Nodes;

namespace Ovra.Operator.Events.Draw;

/// <summary>The ticket draw: a free gift with tickets each day, and more tickets for money.</summary>
sealed partial class DrawDesk
{
    const string Extra = "EV-DRAW-EXTRA",
        Double = "EV-DRAW-DOUBLE";
    const int ExtraPrice = 100,
        ExtraTickets = 20,
        DoublePrice = 200;

    static readonly Words Campaign = new("Shorti i madh", "The big draw");
    /// <summary>
    /// The 1 GB is written out by hand here, so it has to agree with the 1024 MB gift that BuyExtra
    /// hands over.
    /// </summary>
    static readonly Words ExtraOffer = new(
        $"Merr 1 GB dhe {ExtraTickets} bileta shtesë për shortin e madh.",
        $"Get 1 GB and {ExtraTickets} extra tickets for the big draw."
    );

    readonly LocalOperator local;

    public DrawDesk(LocalOperator local)
    {
        this.local = local;
        local.On("prepareGetKN20PromoDailyCatalog", Calendar);
        local.On("prepareGetKN20PromoPricesCatalog", Prizes);
        local.On("prepareKN20PromoOrderHandling", TakeGift);
        local.On("prepareKN20DoubleTicketsPromoOrderHandling", DoubleTickets);
        local.On("prepareKN20PromoOrderHandlingWithMoney", BuyExtra);
        local.On("prepareKN20PromoOrderHandlingWithMoneyFromDashboard", BuyExtra);
        local.ServiceBalances.Add(Reminder);
    }

    /// <summary>
    /// More than a lookup: the DrawRound constructor replaces the customer's entry, with 25 welcome
    /// tickets, when its first day is not that of the current round. The call must have a customer.
    /// </summary>
    DrawRound RoundOf(Call call) => new(call.Customer!, local.Today);

    /// <summary>Makes the home screen open the draw once a day, for those who already play this round.</summary>
    IEnumerable<JsonNode> Reminder(Call call)
    {
        // The test for a stored draw comes first because RoundOf would otherwise create an entry
        // and so enter someone who has not played. The list pattern also demands at least one gift
        // taken this round, and picks the one added last.
        if (call.Customer is not { Draw: not null } || RoundOf(call).Entry is not { GiftDays: [.., var last] } entry)
            yield break;
        // Days count from 1, so gift day 3 is the first day plus 2. The quoted slashes stay
        // slashes in every culture.
        yield return new JsonObject
        {
            ["type"] = new JsonObject { ["$"] = "promo" },
            ["status"] = new JsonObject { ["$"] = "active" },
            ["last-activity-date"] = $"{entry.FirstDay.AddDays(last - 1):dd'/'MM'/'yyyy}",
        };
    }

    Answer TakeGift(Call call)
    {
        var round = RoundOf(call);
        var tier = round.Tier;
        var day = round.Today;
        if (round.IsTodayTaken)
            return Answer.Refused(
                call.Say("Dhuratën e sotme e ke marrë. Nesër vjen një tjetër.", "You have taken today's gift. Another one comes tomorrow.")
            );
        // The id holds both tier and day, such as EV-DRAW-2-5, so a gift from yesterday's
        // calendar, or one for a tier the customer no longer has, is turned down.
        if (call["productId"] != DrawRound.IdOf(tier, day))
            return Answer.Refused(call.Say("Kjo nuk është dhurata jote e sotme.", "This is not your gift for today."));

        // On day 5 in tier 2 a subscriber gets 150 MB times 2, so 300 MB, and 2 times 5 tickets.
        // On day 6 the gift is tickets alone: 2 times 15.
        var gift = round.GiftOf(tier, day);
        var tickets = round.TicketsOf(tier, day);
        gift.GiveTo(call.Customer!, Campaign, local.Time.GetUtcNow());
        // This entry is what makes IsTodayTaken true: it blocks a second gift today and opens
        // BuyExtra.
        round.Entry.GiftDays.Add(day);
        round.Entry.Tickets += tickets;
        var won =
            gift.Kind == "ticket"
                ? call.Say($"Fitove {tickets} bileta!", $"You won {tickets} tickets!")
                : call.Say($"Fitove {gift.Name.Al} dhe {tickets} bileta!", $"You won {gift.Name.En} and {tickets} tickets!");
        return Order(won, call["productId"], call.Customer!.IsSubscriber ? call.Say(ExtraOffer) : null);
    }

    Answer? BuyExtra(Call call)
    {
        // The id is read from the same place where Order writes it, so an offer sent back
        // unchanged is recognised. An order for something else gets null.
        if (call.Json?["productOrderItem"]?[0]?["productOffering"]?["id"]?.ToString() != Extra)
            return null;
        var round = RoundOf(call);
        var now = local.Time.GetUtcNow();
        if (!round.IsTodayTaken)
            return Answer.Refused(call.Say("Merr më parë dhuratën e sotme.", "Take today's gift first."));
        // Payment is the last check, so a refusal above costs nothing and a failed payment leaves
        // gift and tickets untouched.
        if (!call.Customer!.Pay(ExtraPrice, Campaign, now))
            return Answer.NoCredit(call, ExtraPrice);
        new Gift("data", 1024).GiveTo(call.Customer, Campaign, now);
        round.Entry.Tickets += ExtraTickets;
        return Order(
            call.Say($"{ExtraTickets} bileta më shumë!", $"{ExtraTickets} more tickets!"),
            Extra,
            call.Say("Edhe 1 GB është i yti për 7 ditë.", "And 1 GB is yours for 7 days.")
        );
    }

    Answer? DoubleTickets(Call call)
    {
        if (call["productId"] != Double)
            return null;
        var entry = RoundOf(call).Entry;
        // The flag belongs to the round's entry, so the limit is one doubling per round.
        if (entry.IsDoubled)
            return Answer.Refused(call.Say("Biletat dyfishohen vetëm një herë për short.", "Tickets can be doubled only once per draw."));
        if (!call.Customer!.Pay(DoublePrice, Campaign, local.Time.GetUtcNow()))
            return Answer.NoCredit(call, DoublePrice);
        entry.IsDoubled = true;
        // Only tickets held at this moment count double: 25 welcome tickets and 10 from a gift
        // become 70, and tickets added later count once.
        entry.Tickets = entry.Tickets * 2;
        return Order(call.Say("Biletat u dyfishuan!", "Your tickets are doubled!"), Double, null);
    }

    /// <param name="offer">What can be bought next by sending this very order back.</param>
    static Answer Order(string description, string id, string? offer) =>
        Answer.Ok(
            new JsonObject
            {
                ["description"] = description,
                ["productOrderItem"] = new JsonArray(
                    new JsonObject
                    {
                        ["id"] = id,
                        ["quantity"] = 1,
                        ["action"] = "add",
                        ["itemPrice"] = new JsonArray(Price(offer == null ? 0 : ExtraPrice, "ALL")),
                        ["productOffering"] = offer == null ? new JsonObject() : new JsonObject { ["id"] = Extra, ["name"] = offer },
                    }
                ),
                ["@type"] = offer == null ? "free" : "paid",
            }
        );

    static JsonObject Price(int value, string unit) =>
        new()
        {
            ["price"] = new JsonObject
            {
                ["dutyFreeAmount"] = new JsonObject { ["unit"] = unit, ["value"] = value },
            },
        };
}
