/*
 * Answers requests for a line's loyalty account, its balance with the daily rate, and its history
 * of coins. The first request for the account also enrols the line: Account calls Enrol while
 * MemberSince is null, and that date later decides how many coins Customer.EarnByTenure pays.
 * DailyRate builds a similar answer without enrolling, and the stairs game adds its profile to it.
 * History is read from Customer.CoinHistory, with one made-up entry for coins that the moves do
 * not account for.
 */
using System.Text.Json.Nodes;

namespace Ovra.Operator.Loyalty;

/// <summary>The loyalty account of a line, in the two forms in which it is asked for, and its history.</summary>
sealed class LoyaltyDesk
{
    const int WelcomeCoins = 50;

    readonly LocalOperator local;

    public LoyaltyDesk(LocalOperator local)
    {
        this.local = local;
        local.On(
            "prepareGetDailyRate",
            call => Answer.Ok(new JsonArray(Games.Stairs.StairsDesk.AddProfile(DailyRate(call), call.Customer!, local.Time)))
        );
        local.On("prepareRewardGetUserProfile", Account);
        local.On("prepareRewardGetHistory", History);
    }

    /// <summary>
    /// A line that holds no coins gets null rather than "0", so the two cases can be told apart.
    /// Otherwise the balance goes out as text.
    /// </summary>
    static JsonObject Coins(Customer customer) => new() { ["value"] = customer.HoldsCoins ? customer.Coins.ToString() : null };

    /// <summary>
    /// Account calls this only while MemberSince is null. Setting the date here is what keeps the
    /// welcome coins from being paid again on the next request.
    /// </summary>
    void Enrol(Customer customer)
    {
        customer.MemberSince = local.Today;
        // The status stays "PreActive" here; RewardsDesk.OpenGift is what turns it to "Active".
        // Lines that collect no coins are enrolled without the welcome coins.
        if (customer.LoyaltyStatus == "PreActive" && customer.CollectsCoins)
            customer.Earn(WelcomeCoins, new("Mirëseardhje", "Welcome"), local.Time.GetUtcNow());
        local.Keep();
    }

    Answer Account(Call call)
    {
        if (call.Customer!.MemberSince == null)
            Enrol(call.Customer);
        // Read after Enrol, so a new member already sees today's date and the welcome coins in
        // this same answer.
        var account = Records.Characteristics(("firstCall", $"{call.Customer.MemberSince:dd-MM-yyyy}"));
        account["status"] = call.Customer.LoyaltyStatus;
        account["details"] = new JsonObject
        {
            ["loyaltyAccountBalance"] = Coins(call.Customer),
            ["balance"] = new JsonArray(new JsonObject { ["amount"] = new JsonObject { ["value"] = call.Customer.Coins } }),
        };
        return Answer.Ok(account);
    }

    /// <summary>Coins last a year, so both dates sort alike.</summary>
    Answer History(Call call)
    {
        // The carried entry is the balance less the sum of the moves: 120 coins with moves that
        // add up to 70 leave 50, dated noon UTC on 1 January of this year.
        var customer = call.Customer!;
        // Ready-made lines begin with coins that no move explains.
        var carried = new CoinMove(
            new(local.Time.GetUtcNow().Year, 1, 1, 12, 0, 0, default),
            new("Mbartur nga viti i kaluar", "Carried over from last year"),
            customer.Coins - customer.CoinHistory.Sum(m => m.Coins)
        );
        // Any type but "used" lists what came in. The filter above zero also drops the carried
        // entry when the moves explain the whole balance.
        var moves = (
            call["type"] == "used"
                ? customer.CoinHistory.Where(m => m.Coins < 0)
                : customer.CoinHistory.Prepend(carried).Where(m => m.Coins > 0)
        )
            .OrderBy(m => m.At)
            .AsEnumerable();
        // Reverse returns a plain IEnumerable, which could not be assigned to moves if
        // AsEnumerable had not widened its type above.
        if (call["sort"] == "desc")
            moves = moves.Reverse();
        // Here "count" is the number of the page, from zero, and "limit" its size: 2 and 10 skip
        // 20 moves. Both must be whole numbers, as int.Parse throws on other text.
        var (page, size) = (int.Parse(call.Asked("count")), int.Parse(call.Asked("limit")));

        // Moves are stamped in UTC, so the day is taken after conversion to the operator's zone.
        // With a zone two hours ahead, a move at 23:00 UTC belongs to the next day.
        string Day(DateTimeOffset day) => Records.Day(TimeZoneInfo.ConvertTime(day, local.Time.LocalTimeZone));
        return Answer.Ok(
            new JsonArray([
                .. moves
                    .Skip(page * size)
                    .Take(size)
                    .Select(move => new JsonObject
                    {
                        ["desc"] = call.Say(move.What),
                        ["loyaltyAccountAmount"] = new JsonObject { ["value"] = Math.Abs(move.Coins) },
                        ["lastModified"] = new JsonObject { ["value"] = Day(move.At) },
                        ["characteristic"] = new JsonArray(
                            new JsonArray(
                                new JsonObject
                                {
                                    ["validityPeriod"] = new JsonObject
                                    {
                                        ["fromDate"] = new JsonObject { ["date"] = Day(move.At) },
                                        ["toDate"] = new JsonObject { ["date"] = Day(move.At.AddYears(1)) },
                                    },
                                }
                            )
                        ),
                    }),
            ])
        );
    }

    /// <summary>The coins, and what one is worth today.</summary>
    static JsonObject DailyRate(Call call)
    {
        static JsonObject Limit(string type, int value) =>
            new()
            {
                ["type"] = type,
                ["amount"] = new JsonObject { ["value"] = value.ToString() },
            };
        // Only the balance depends on the customer; the rate of 6 and its bounds of 4 and 9 are
        // constants.
        return new JsonObject
        {
            ["details"] = new JsonObject
            {
                ["loyaltyAccountBalance"] = Coins(call.Customer!),
                ["balance"] = new JsonArray(Limit("daily_rate_min_value", 4), Limit("daily_rate_max_value", 9)),
            },
            ["parts"] = new JsonObject
            {
                ["specification"] = new JsonObject
                {
                    ["characteristicsValue"] = new JsonArray(new JsonObject(), new JsonObject { ["value"] = "6", ["type"] = " KCoins" }),
                },
            },
        };
    }
}
