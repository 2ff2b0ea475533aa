using System.Text.Json.Nodes;

namespace Ovra.Operator;

/// <summary>A product offering as it goes over the wire, its texts in the caller's language already.</summary>
sealed record Offering(string Id, string Name, string Desc = "")
{
    public const string Currency = "ALL";

    public string Category { get; init; } = "";
    public string Status { get; init; } = "";

    /// <summary>See <see cref="TypeFor"/>; of a component, its kind.</summary>
    public string Type { get; init; } = "activate";

    /// <summary>None: it has no price of its own.</summary>
    public decimal? Price { get; init; }

    /// <summary>What it cost before it was reduced.</summary>
    public decimal? OriginalPrice { get; init; }
    public string Unit { get; init; } = Currency;
    public IEnumerable<Offering> Components { get; init; } = [];
    public (string Name, string Value)[] Characteristics { get; init; } = [];

    /// <summary>Whether the line can pay for it now.</summary>
    public static string TypeFor(Customer customer, decimal price) => customer.CanPay(price) ? "activate" : "recharge";

    public JsonObject ToJson() =>
        new()
        {
            ["id"] = Records.Id(Id),
            ["name"] = Name,
            ["desc"] = Desc,
            ["status"] = Status,
            ["type"] = Type,
            ["category"] = Records.Id(Category),
            ["parts"] = new JsonObject
            {
                ["price"] = Price is { } price ? new JsonArray(Prices(OriginalPrice ?? price, price)) : [],
                ["productOfferingCatalogue"] = List(Components),
                ["specification"] = new JsonObject { ["characteristicsValue"] = Records.Entries(Characteristics) },
            },
        };

    public static JsonArray List(IEnumerable<Offering> offerings) => new([.. offerings.Select(o => o.ToJson())]);

    JsonObject Prices(decimal original, decimal final) =>
        new()
        {
            ["originalPrice"] = new JsonObject { ["value"] = original, ["currencyId"] = Unit },
            ["finalPrice"] = new JsonObject { ["value"] = final, ["currencyId"] = Unit },
            ["unitOfMeasure"] = Unit,
            ["priceValue"] = new JsonObject { ["discountPrice"] = new JsonObject { ["value"] = original - final } },
        };
}
