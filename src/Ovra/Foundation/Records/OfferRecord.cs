using Ovra.Engine;
using Ovra.Values;

namespace Ovra.Foundation.Records;

/// <summary>A product offering as the backend sent it. What it lacks reads as "". Prices keep their kind until <see cref="Figures"/> reads them.</summary>
public sealed record OfferRecord(Json Record)
{
    /// <summary>The offerings of a reply; none when it is no list.</summary>
    public static IReadOnlyList<OfferRecord> List(Json reply) =>
        reply.Kind == JsonKind.Array ? [.. reply.Select(o => new OfferRecord(o))] : [];

    /// <summary>Those of them that can be ordered.</summary>
    public static IReadOnlyList<OfferRecord> ForSale(Json reply) => [.. List(reply).Where(offer => offer.Id != "")];

    public string Id => Record["id"][0]["value"];
    public string Name => Record["name"];
    public string Desc => Record["desc"];
    public string Status => Record["status"];

    /// <summary>"activate", or "recharge" for an offer that the credit does not reach for.</summary>
    public string Type => Record["type"];
    public string Category => Record["category"][0]["value"];
    public bool NeedsCredit => Type == "recharge";

    Json Price => Record["parts"]["price"][0];
    public Json OriginalPrice => Price["originalPrice"]["value"];
    public string OriginalCurrency => Price["originalPrice"]["currencyId"];
    public Json FinalPrice => Price["finalPrice"]["value"];
    public string FinalCurrency => Price["finalPrice"]["currencyId"];
    public string UnitOfMeasure => Price["unitOfMeasure"];
    public Json Discount => Price["priceValue"]["discountPrice"]["value"];

    /// <summary>It had another price before.</summary>
    public bool IsReduced => Figures.Read(OriginalPrice) is { } before && before != Figures.Read(FinalPrice);

    /// <summary>What a bundle contains, in the order to show.</summary>
    public IEnumerable<OfferRecord> Components => List(Record["parts"]["productOfferingCatalogue"]);

    /// <summary>Of a component.</summary>
    public bool IsUnlimited => Desc == "unlimited";

    /// <summary>In the reply to an overwrite search: the running bundle that a purchase would replace.</summary>
    public OfferRecord Replaced => new(Record["relatedProductOffering"][0]);

    public Json Characteristic(string name) => GeneralFunctions.Characteristic(Record, name);
}
