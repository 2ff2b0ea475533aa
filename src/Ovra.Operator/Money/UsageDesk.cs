/*
 * Reports a line's allowances and its recent activity, reading the customer without changing it.
 * Report gives totals and each product, Categories lists the bundles behind each unit, and Events
 * merges activities with bill charges. The first two use Extra to show loose data as a bundle
 * without an end. They also share End, which steps back one millisecond because a bundle no longer
 * runs at the moment Until.
 */
using System.Globalization;
using System.Text.Json.Nodes;

namespace Ovra.Operator.Money;

/// <summary>What a line's bundles hold, and what it has been doing.</summary>
sealed class UsageDesk
{
    static readonly Words ExtraData = new("Internet shtesë", "Extra data");

    public UsageDesk(LocalOperator local)
    {
        local.On("prepareGetBalanceCheckV2", Report);
        // Data, minutes and SMS follow each other in one flat list; a unit that the line does not
        // have adds nothing.
        local.On(
            "prepareGetBalanceCheckDetails",
            call => Answer.Ok(new JsonArray([.. Units.All.SelectMany(units => Categories(call, units))]))
        );
        // The ids come back as "topicId" in Events. "all" and "usage" are special there; the
        // others are compared with an activity's domain.
        local.On(
            "prepareGetBalanceActivityListOfTopics",
            call =>
                Answer.Ok(
                    new JsonArray(
                        Topic("all", call.Say("Të gjitha", "All")),
                        Topic(Activity.Purchase, call.Say("Blerje", "Purchases")),
                        Topic(Activity.TopUp, call.Say("Mbushje", "Top-ups")),
                        Topic("usage", call.Say("Përdorim", "Usage"))
                    )
                )
        );
        local.On("prepareGetBalanceActivity", call => Events(call, local.Time.LocalTimeZone));
    }

    /// <summary>The data that belongs to no bundle, as if it were one that never ends.</summary>
    static IEnumerable<Bundle> Extra(Customer customer) =>
        customer.DataMb > 0 ? [new("", ExtraData, DateTimeOffset.MaxValue) { DataMb = new(customer.DataMb) }] : [];

    /// <summary>The last moment at which it can be used.</summary>
    static DateTimeOffset? End(Bundle bundle) => bundle.Until == DateTimeOffset.MaxValue ? null : bundle.Until.AddMilliseconds(-1);

    // ---- active products

    static Answer Report(Call call)
    {
        var customer = call.Customer!;
        // Other customers get an answer without a report, not a refusal.
        if (!customer.IsSubscriber)
            return Answer.Ok();
        static JsonObject Figure(string amount, string unit) => new() { ["amount"] = amount, ["units"] = unit };
        // What is left and the total can carry different units: 512 MB of 6144 is written as 512
        // MB and 6 GB. Unlimited comes out as "-1".
        static JsonObject Counted(Units units, int amount) => Figure(units.Write(amount), units.Unit(amount));
        // Builds new nodes at each call, since a JSON node can have one parent and the same
        // allowance may appear in a product and in the totals.
        JsonObject Bucket(string type, Units units, Allowance allowance) =>
            new()
            {
                ["usageType"] = type,
                ["name"] = call.Say(units.Name),
                ["bucketBalance"] = new JsonArray(new JsonObject { ["remainingValue"] = Counted(units, allowance.Left) }),
                ["bucketCounter"] = new JsonArray(new JsonObject { ["value"] = Counted(units, allowance.Total) }),
            };
        var credit = new JsonObject
        {
            ["usageType"] = "balance",
            ["bucketBalance"] = new JsonArray(new JsonObject { ["remainingValue"] = Figure(Enterprise.Written(customer.Credit), "ALL") }),
        };
        // Loose data comes last, with a null end. A plan whose Until is 1 February 00:00 UTC is
        // written as ending on 31 January at 23:59:59.999. The time is turned to UTC first because
        // the format adds a literal Z.
        var bundles = customer
            .Bundles.Concat(Extra(customer))
            .Select(bundle => new JsonObject
            {
                ["name"] = call.Say(bundle.Name),
                ["terminationDate"] = End(bundle)?.UtcDateTime.ToString("yyyy-MM-dd'T'HH:mm:ss.fff'Z'", CultureInfo.InvariantCulture),
                ["bucket"] = new JsonArray([
                    .. Units.All.Where(units => units.Of(bundle) != null).Select(units => Bucket(units.InBundle, units, units.Of(bundle)!)),
                ]),
            });
        // An open loan is a product of the line, without allowances or an end.
        var owed = Enterprise.Written(customer.Loan);
        // Empty when nothing is owed, so that spreading it below adds no product.
        JsonObject[] loan =
            customer.Loan > 0
                ?
                [
                    new()
                    {
                        // The amount stands in the name because the product has no bucket to carry
                        // it.
                        ["name"] = call.Say($"Hua për të shlyer: {owed} ALL", $"Loan to repay: {owed} ALL"),
                        ["bucket"] = new JsonArray(),
                    },
                ]
                : [];
        // The report holds the credit and the sums over all bundles under their InPlan names; the
        // products hold each bundle by itself under the InBundle names. Units.Sum leaves unlimited
        // data out of the totals when there is counted data beside it.
        return Answer.Ok(
            new JsonObject
            {
                ["usageConsumptionReport"] = new JsonArray(
                    new JsonObject
                    {
                        ["bucket"] = new JsonArray([
                            credit,
                            .. Units.All.Select(units => Bucket(units.InPlan, units, units.Sum(customer))),
                        ]),
                    }
                ),
                ["product"] = new JsonArray(new JsonObject { ["product"] = new JsonArray([.. loan, .. bundles]) }),
            }
        );
    }

    // ---- usages

    static IEnumerable<JsonNode> Categories(Call call, Units units)
    {
        // The last parameter is the name of the attribute that holds the unit, not the unit
        // itself, which follows from the amount.
        JsonObject Counted(int amount, string unit) => Enterprise.Value(units.Write(amount), units.Unit(amount), unit);
        // Extra carries data alone, so the gifts group can appear for data but not for minutes or
        // SMS.
        foreach (
            var (name, all) in ((string, IEnumerable<Bundle>)[])
                [
                    (call.Say("Nga paketat", "From bundles"), call.Customer!.Bundles),
                    (call.Say("Nga dhuratat", "From gifts"), Extra(call.Customer!)),
                ]
        )
        {
            List<Bundle> bundles = [.. all.Where(b => units.Of(b) != null)];
            // A group without bundles is left out instead of being sent with an empty list.
            if (bundles.Count == 0)
                continue;
            // "quantity" is the total and "amount" what is left of it. The date is taken from End
            // and so names the last day of use; it is empty for data that does not run out.
            var items = bundles.Select(bundle => new JsonObject
            {
                ["characteristics"] = new JsonArray(
                    new JsonObject
                    {
                        ["name"] = call.Say(bundle.Name),
                        ["validity-period"] = new JsonObject
                        {
                            ["to-date"] = new JsonObject { ["date-string"] = End(bundle) is { } end ? Records.Day(end) : "" },
                        },
                    }
                ),
                ["quantity"] = Counted(units.Of(bundle)!.Total, "@unitCode"),
                ["amount"] = Counted(units.Of(bundle)!.Left, "@currencyID"),
            });
            yield return new JsonObject
            {
                ["type"] = Enterprise.Value(units.Type),
                ["name"] = name,
                ["parts"] = new JsonObject { ["usage-items"] = new JsonArray([.. items]) },
            };
        }
    }

    // ---- activity

    static JsonObject Topic(string id, string name) => new() { ["id"] = id, ["name"] = name };

    /// <summary>
    /// The zone matters because times are written without an offset: the reader gets local clock
    /// time.
    /// </summary>
    static Answer Events(Call call, TimeZoneInfo zone)
    {
        // Applied after the topic is chosen and the events are sorted, so each topic can show its
        // own latest 40.
        const int most = 40;
        var customer = call.Customer!;
        var topic = call["topicId"];
        // Pay records a purchase either in Activities or in Unbilled, and CloseBills moves the
        // latter onto a bill, so joining all three does not list it twice. Prices are negated to
        // match the purchases paid from credit; free charges are left out.
        var billed = customer
            .Bills.SelectMany(b => b.Charges)
            .Concat(customer.Unbilled)
            .Where(c => c.Price > 0)
            .Select(c => new Activity(c.At, Activity.Purchase, c.What, -c.Price, "ALL"));
        // "usage" takes in both calls and data, as the pattern after "is" covers the two domains.
        // Loans have no topic of their own and show under "all". A missing or unknown topic gives
        // an empty list.
        var events = customer
            .Activities.Concat(billed)
            .Where(a => topic == "all" || topic == a.Domain || topic == "usage" && a.Domain is Activity.Call or Activity.Data);
        // Newest first. The sort is stable and then reversed, so of two events at the same moment
        // the one added later comes first. A plus is put before top-ups and loans that bring
        // credit; purchases already have their minus, and usage has no sign.
        return Answer.Ok(
            new JsonArray([
                .. events
                    .OrderBy(a => a.At)
                    .Reverse()
                    .Take(most)
                    .Select(a => new JsonObject
                    {
                        ["description"] = call.Say(a.What),
                        ["domain"] = a.Domain,
                        ["timeOcurred"] = TimeZoneInfo
                            .ConvertTime(a.At, zone)
                            .ToString("yyyy-MM-dd'T'HH:mm:ss.fff", CultureInfo.InvariantCulture),
                        ["analyticCharacteristic"] = new JsonArray(
                            new JsonObject
                            {
                                ["name"] = "amount",
                                ["value"] =
                                    (a.Domain is Activity.TopUp or Activity.Loan && a.Amount > 0 ? "+" : "") + Enterprise.Written(a.Amount),
                            },
                            new JsonObject { ["name"] = "unit", ["value"] = a.Unit }
                        ),
                    }),
            ])
        );
    }
}
