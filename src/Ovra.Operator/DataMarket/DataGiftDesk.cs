/*
 * Answers the app's calls about bundles given from one line to another. The constructor registers
 * a handler for each call; two list the gifts, split by price, and the others show the limits,
 * carry out a gift and show what was given. Give makes its checks first, takes payment last, and
 * only then adds to State.GivenBundles and to the receiver's bundles. That one list is also what
 * Given counts for the limits and what History reads, so a gift that is not recorded there would
 * neither count nor be shown.
 */
using System.Text.Json.Nodes;
using Ovra.Operator.SignIn;

namespace Ovra.Operator.DataMarket;

/// <summary>Bundles that one line gives to another, a few each day and month.</summary>
sealed class DataGiftDesk
{
    /// <summary>
    /// Both limits are per sender and count free and paid gifts together.
    /// </summary>
    const int PerDay = 3,
        PerMonth = 10;

    /// <summary>
    /// Days runs from the moment of giving. An amount left at 0 means that the bundle has no
    /// allowance of that kind, and a Price of 0 makes the gift free.
    /// </summary>
    sealed record Gift(string Id, Words Name, int Days, int Price = 0, int Mb = 0, int Minutes = 0, int Sms = 0);

    /// <summary>
    /// Built on first use and then kept. The app sends the Id back as productId, and the receiver's
    /// bundle id begins with it.
    /// </summary>
    static Gift[] Gifts =>
        field ??= [
            new("GIFT-100MB", new("100 MB për 1 ditë", "100 MB for 1 day"), 1, Mb: 100),
            new("GIFT-20MIN", new("20 min për 1 ditë", "20 min for 1 day"), 1, Minutes: 20),
            new("GIFT-50SMS", new("50 SMS për 3 ditë", "50 SMS for 3 days"), 3, Sms: 50),
            new("GIFT-1GB", new("1 GB për 7 ditë", "1 GB for 7 days"), 7, 150, Mb: 1024),
            new("GIFT-3GB", new("3 GB për 14 ditë", "3 GB for 14 days"), 14, 350, Mb: 3072),
            new("GIFT-10GB", new("10 GB për 30 ditë", "10 GB for 30 days"), 30, 800, Mb: 10240),
        ];

    readonly LocalOperator local;

    public DataGiftDesk(LocalOperator local)
    {
        this.local = local;
        local.On("prepareGetFreeProductsVidedEvizor", call => Offers(call, Gifts.Where(gift => gift.Price == 0)));
        local.On("prepareGetPremiumProductsVidedEvizor", call => Offers(call, Gifts.Where(gift => gift.Price > 0)));
        local.On("prepareGetTransferLimitsVidedEvizor", Limits);
        local.On("prepareTransferVidedEvizor", Give);
        local.On(
            "prepareGetTransferHistoryVidedEvizor",
            call => History(call, given => given.Sender == call.Customer!.Number || given.Receiver == call.Customer.Number)
        );
        // Answers only when historyType is empty, and lists only what the caller gave.
        // DataTradeDesk registers the same call for "BOUGHT" and "SOLD".
        local.On(
            "prepareGetProductsHistory",
            call => call["historyType"] == "" ? History(call, given => given.Sender == call.Customer!.Number) : null
        );
    }

    DateTimeOffset Now => local.Time.GetUtcNow();

    /// <summary>
    /// Gifts that the caller cannot pay for stay in the list, marked "inactive"; free ones are
    /// "active" whatever the credit.
    /// </summary>
    static Answer Offers(Call call, IEnumerable<Gift> gifts) =>
        Answer.Ok(
            Offering.List(
                gifts.Select(gift => new Offering(gift.Id, gift.Id, call.Say(gift.Name))
                {
                    Price = gift.Price,
                    Type = gift.Price == 0 || call.Customer!.CanPay(gift.Price) ? "active" : "inactive",
                })
            )
        );

    (int Today, int ThisMonth) Given(Customer sender)
    {
        // Days are compared as local dates, so the counts start again at local midnight and on the
        // first of the month, not after 24 hours or 30 days. With gifts on 3, 3 and 20 May, asking
        // on 20 May gives (1, 3). The year is compared too, or last May would count as this month.
        var today = local.Here(Now).Date;
        var days = local
            .State.GivenBundles.Where(given => given.Sender == sender.Number)
            .Select(given => local.Here(given.At).Date)
            .ToList();
        return (days.Count(day => day == today), days.Count(day => (day.Year, day.Month) == (today.Year, today.Month)));
    }

    Answer Limits(Call call)
    {
        var (today, thisMonth) = Given(call.Customer!);
        static JsonObject Limit(string category, string name, int used, int limit) =>
            new()
            {
                ["category"] = Records.Id(category),
                ["name"] = name,
                ["desc"] = $"{used}/{limit}",
            };
        // After two gifts today and six this month the texts are "2/3" and "6/10".
        return Answer.Ok(
            new JsonArray(
                Limit("daily_limit", call.Say("Sot", "Today"), today, PerDay),
                Limit("monthly_limit", call.Say("Këtë muaj", "This month"), thisMonth, PerMonth)
            )
        );
    }

    Answer? Give(Call call)
    {
        // An unknown product gets null, not a refusal with a text.
        if (Array.Find(Gifts, g => g.Id == call["productId"]) is not { } gift)
            return null;
        var sender = call.Customer!;
        var number = call["receiverMsisdn"];
        if (!sender.IsSubscriber)
            return DataTradeDesk.NoLine(call);
        if (number == sender.Number)
            return Answer.Refused(call.Say("Ky është numri yt. Shkruaj numrin e një miku.", "That is your own number. Enter a friend's."));
        // Length and prefix are tested before the line is looked up. The number is in
        // international form without a plus; further down, number[3..] drops "355" and a 0 goes in
        // front, which gives the local form 069 and seven more characters.
        if (
            number.Length != 12
            || !number.StartsWith("35569", StringComparison.Ordinal)
            || local.Line(number) is not { IsSubscriber: true } receiver
        )
            return Answer.Refused(
                call.Say(
                    "Paketat shkojnë vetëm te numrat Korvanet, që fillojnë me 069.",
                    "Bundles only go to Korvanet numbers, which begin with 069."
                )
            );
        // The month is checked before the day, so that a sender who has reached both limits is
        // told to wait for next month and not for tomorrow.
        var (today, thisMonth) = Given(sender);
        if (thisMonth >= PerMonth)
            return Answer.Refused(
                call.Say(
                    $"Këtë muaj ke dërguar {PerMonth} paketa. Muajin tjetër mund të dërgosh përsëri.",
                    $"You have sent {PerMonth} bundles this month. You can send more next month."
                )
            );
        if (today >= PerDay)
            return Answer.Refused(
                call.Say(
                    $"Sot ke dërguar {PerDay} paketa. Nesër mund të dërgosh përsëri.",
                    $"You have sent {PerDay} bundles today. You can send more tomorrow."
                )
            );
        // The last check, since it takes the money: a refusal after it would leave the sender
        // charged for nothing. Free gifts skip Pay, and when Pay returns false nothing has been
        // given.
        if (gift.Price > 0 && !sender.Pay(gift.Price, new("Dhuratë: " + gift.Name.Al, "Gift: " + gift.Name.En), Now))
            return Answer.NoCredit(call, gift.Price);

        // Turns 0 into null, so that a bundle of minutes carries no data or SMS allowance.
        static Allowance? Some(int amount) => amount > 0 ? new(amount) : null;
        // Recorded before the bundle is made, because the bundle id ends in the new count: the
        // first gift of all, if 1 GB, becomes "GIFT-1GB-1".
        local.State.GivenBundles.Add(new(Now, sender.Number, number, gift.Name));
        receiver.Bundles.Add(
            new(
                $"{gift.Id}-{local.State.GivenBundles.Count}",
                new("Dhuratë nga " + NameOf(sender.Number), "Gift from " + NameOf(sender.Number)),
                Now.AddDays(gift.Days)
            )
            {
                DataMb = Some(gift.Mb),
                Minutes = Some(gift.Minutes),
                Sms = Some(gift.Sms),
            }
        );
        return DataTradeDesk.Done(call.Say($"0{number[3..]} mori {gift.Name.Al}.", $"0{number[3..]} has received {gift.Name.En}."));
    }

    /// <summary>
    /// Falls back to the local form of the number when the customer is unknown or has no first
    /// name.
    /// </summary>
    string NameOf(string number) =>
        local.State.Customers.GetValueOrDefault(number)?.FirstName is { Length: > 0 } name ? name : "0" + number[3..];

    /// <summary>
    /// Give appends, so reversing puts the newest gift first.
    /// </summary>
    Answer History(Call call, Func<GivenBundle, bool> concerns) =>
        Answer.Ok(
            new JsonArray([
                .. local
                    .State.GivenBundles.Where(concerns)
                    .Reverse()
                    .Select(given =>
                    {
                        // The direction is seen from the caller: "exit" for a gift that they sent,
                        // "entry" for one that they received.
                        var left = given.Sender == call.Customer!.Number;
                        return new JsonObject
                        {
                            ["name"] = call.Say(given.Name),
                            ["desc"] = left ? call.Say("Nga ti", "From you") : call.Say("Nga ", "From ") + NameOf(given.Sender),
                            ["created"] = local.Stamp(given.At),
                            ["lastActivityDate"] = local.Stamp(given.At),
                            ["roles"] = new JsonObject { ["receiver"] = new JsonObject { ["id"] = Records.Id("0" + given.Receiver[3..]) } },
                            ["parts"] = new JsonObject
                            {
                                ["productOffering"] = new JsonArray(new JsonObject { ["name"] = call.Say(given.Name) }),
                                ["triggeredBy"] = new JsonObject { ["type"] = left ? "exit" : "entry" },
                            },
                        };
                    }),
            ])
        );
}
