/*
 * Writes one offer as JSON in the customer's language, for the catalogue that PortfolioDesk
 * answers with. Standard gives the flat shape for the general list and Personal the nested one for
 * recommendations; the two name their members differently but share Terms, Allowances, Money, Term
 * and Characteristics. Nothing is stored or changed here. A JSON node can have only one parent, so
 * the helpers build new nodes each time, and one result must not be put in two places.
 */
using System.Text.Json.Nodes;

namespace Ovra.Operator.Offers;

/// <summary>An offer in either of the two shapes in which the recommendation service writes it.</summary>
sealed class PortfolioRecord(Call call, PortfolioOffer offer, string[] methods)
{
    const string Currency = "ALL";

    /// <summary>
    /// Both prices are written for every offer, even where a loan is not possible; payment_methods
    /// tells which ways are open. For PF-WEEK the final price is 350, the loan price 385 and the
    /// tax within it 35.
    /// </summary>
    public JsonObject Standard() =>
        new()
        {
            ["id"] = offer.Id,
            ["name"] = call.Say(offer.Name),
            ["description"] = call.Say(offer.About),
            ["lifecycleStatus"] = "active",
            ["channel"] = Channel,
            ["category"] = new JsonArray(
                new JsonObject
                {
                    ["categoryType"] = "category",
                    ["id"] = offer.Category,
                    ["name"] = offer.Category,
                }
            ),
            ["digitalTerm"] = Term("unit"),
            ["digitalProductOfferingPrice"] = new JsonArray(
                new JsonObject { ["priceType"] = "final", ["price"] = Money(offer.Price) },
                new JsonObject
                {
                    ["priceType"] = "loan",
                    ["price"] = Money(offer.Price + offer.LoanFee),
                    ["tax"] = new JsonArray(new JsonObject { ["taxAmount"] = Money(offer.LoanFee) }),
                }
            ),
            ["digitalProductOfferingSpecification"] = Specification(("longDesc", [Terms]), ("payment_methods", methods)),
            ["digitalProductOfferingRelationship"] = new JsonArray([
                .. Allowances()
                    .Select(a => new JsonObject
                    {
                        ["digitalProductOffering"] = new JsonObject
                        {
                            ["description"] = a.Name,
                            ["digitalProductOfferingSpecification"] = Specification(("amount", [a.Amount]), ("unit", [a.Unit])),
                        },
                    }),
            ]),
        };

    /// <summary>
    /// The number of uses left comes from the caller, since it depends on the customer's current
    /// round and not on the offer. It is shown only for offers that have Uses.
    /// </summary>
    public JsonObject Personal(int usesLeft)
    {
        List<(string, string[])> values = [("longDesc", [Terms]), ("payment_methods", methods)];
        // A bonus with two of three uses left shows "2/3". The refill is an extra without uses and
        // gets the link instead; personal bundles get neither.
        if (offer.Uses > 0)
            values.Add(("counter", [$"{usesLeft}/{offer.Uses}"]));
        else if (offer.Category == "Extra")
            values.Add(("CTAUrl", ["Extra_Refill"]));
        // One text serves as both id and name. Of the three categories written below, only the
        // first depends on the offer.
        static JsonObject Category(string kind, string name) =>
            new()
            {
                ["@referredType"] = kind,
                ["id"] = name,
                ["name"] = name,
            };
        static JsonObject Value(string name, string value) => new() { ["name"] = name, ["value"] = value };
        // The amounts are those of Standard, one level deeper under taxIncludedAmount. Here
        // taxRate holds the fee itself in ALL, such as 35, and not a percentage.
        var offering = new JsonObject
        {
            ["productSpecification"] = new JsonObject
            {
                ["description"] = call.Say(offer.About),
                ["productSpecCharacteristic"] = Characteristics("productSpecCharacteristicValue", values),
            },
            ["productPrice"] = new JsonArray(
                new JsonObject
                {
                    ["priceType"] = "final",
                    ["price"] = new JsonObject { ["taxIncludedAmount"] = Money(offer.Price) },
                },
                new JsonObject
                {
                    ["priceType"] = "loan",
                    ["price"] = new JsonObject { ["taxIncludedAmount"] = Money(offer.Price + offer.LoanFee), ["taxRate"] = offer.LoanFee },
                }
            ),
            ["productTerm"] = Term("units"),
            ["product"] = new JsonArray([
                .. Allowances()
                    .Select(a => new JsonObject
                    {
                        ["name"] = a.Name,
                        ["productCharacteristic"] = new JsonArray(Value("amount", a.Amount), Value("unit", a.Unit)),
                    }),
            ]),
        };
        return new()
        {
            ["id"] = offer.Id,
            ["name"] = call.Say(offer.Name),
            ["channel"] = Channel,
            ["item"] = new JsonArray(
                new JsonObject
                {
                    ["category"] = new JsonArray(
                        Category("category", offer.Category),
                        Category("RecommendationIssue", "Retention"),
                        Category("RecommendationGroup", "Youth")
                    ),
                    ["channel"] = Channel,
                    ["offering"] = offering,
                }
            ),
        };
    }

    /// <summary>
    /// The texts promise what PortfolioDesk does: a bundle replaces the main one through its
    /// family, while extras have no family and are added. If Family changes, these must change too.
    /// Bites fall to the last case, where a single day is given as 24 hours.
    /// </summary>
    string Terms =>
        offer.Category switch
        {
            "Extra" => call.Say("Shtohen mbi paketën tënde.", "They come on top of your bundle."),
            "bundle" => call.Say(
                "Vlen brenda Shqipërisë dhe nuk rinovohet vetë. Zë vendin e paketës kryesore që ke.",
                "Good within Albania; it does not renew by itself. It takes the place of your main bundle."
            ),
            "unlimited" => call.Say(
                "Fillon menjëherë dhe mbaron vetë. Paketat e tjera të mbeten.",
                "It starts at once and ends by itself. You keep your other bundles."
            ),
            _ => offer.Days == 1
                ? call.Say("Vlen 24 orë", "Good for 24 hours")
                : call.Say($"Vlen {offer.Days} ditë", $"Good for {offer.Days} days"),
        };

    /// <summary>
    /// Yields only what the offer contains, in the order data, calls, texts. PF-FOR-YOU gives 15
    /// GB, 600 min and 200 SMS; an offer of texts alone gives one entry.
    /// </summary>
    IEnumerable<(string Name, string Amount, string Unit)> Allowances()
    {
        var data = call.Say("Internet", "Data");
        // The marker for unlimited must be tested before the sizes, or it would be handled as a
        // number of megabytes. Below 1024 the amount stays in MB, as with 500. From there it is
        // divided in whole numbers, so 2048 gives 2 but 1536 would give 1: larger offers need full
        // gigabytes.
        if (offer.Mb == Allowance.Unlimited)
            yield return (data, call.Say("pa limit", "unlimited"), "");
        else if (offer.Mb > 0)
            yield return offer.Mb < 1024 ? (data, $"{offer.Mb}", "MB") : (data, $"{offer.Mb / 1024}", "GB");
        if (offer.Minutes > 0)
            yield return (call.Say("Thirrje drejt çdo rrjeti", "Calls to every network"), $"{offer.Minutes}", "min");
        if (offer.Sms > 0)
            yield return (call.Say("Mesazhe", "Messages"), $"{offer.Sms}", "SMS");
    }

    /// <summary>
    /// A property and not a stored field, because Personal puts it in two places and a node that
    /// already has a parent cannot be added again.
    /// </summary>
    static JsonArray Channel => new(new JsonObject { ["id"] = "youth" });

    static JsonObject Money(int value) => new() { ["value"] = value, ["unit"] = Currency };

    /// <summary>
    /// The two shapes differ in the name of the member that holds the word for days, "unit" or
    /// "units", so the caller passes it. Only the English word changes for a single day.
    /// </summary>
    JsonArray Term(string unit) =>
        new(
            new JsonObject
            {
                ["duration"] = new JsonObject { ["amount"] = offer.Days, [unit] = call.Say("ditë", offer.Days == 1 ? "day" : "days") },
            }
        );

    static JsonObject Specification(params IEnumerable<(string, string[])> values) =>
        new() { ["digitalCharacteristic"] = Characteristics("digitalCharacteristicValue", values) };

    /// <summary>
    /// Each value gets an object of its own, so payment_methods with two ways to pay becomes one
    /// entry with two values. The member's name is passed in because each shape has its own.
    /// </summary>
    static JsonArray Characteristics(string member, IEnumerable<(string Name, string[] Values)> values) =>
        new([
            .. values.Select(c => new JsonObject
            {
                ["name"] = c.Name,
                [member] = new JsonArray([.. c.Values.Select(v => new JsonObject { ["value"] = v })]),
            }),
        ]);
}
