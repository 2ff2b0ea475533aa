using System.Globalization;
using Ovra.Engine;
using Ovra.Foundation;

namespace Ovra.Marketplace.Products;

/// <summary>A product as a card in a list of the market.</summary>
public sealed class productModelMngr
{
    /// <param name="productJsonObject">The product's record as the market sends it.</param>
    public productModelMngr(Json productJsonObject, SplashReader reader, TimeProvider time)
    {
        var texts = reader.Page("videdEvizor");
        var type = productJsonObject["type"].Text.ToLowerInvariant();
        Id = productJsonObject["id"][0]["value"];
        Name = productJsonObject["name"];
        Description = productJsonObject["desc"];
        Picture = GeneralFunctions.getListStringFromCharacteristicsValueForObject(productJsonObject, "imgUrl").FirstOrDefault() ?? "";
        Prices = ProductPrice.instantiatePriceClones(productJsonObject["parts"]["price"]);
        if (!(type == "korvanet" && IsSponsored(productJsonObject))) Age = ListingAge.Of(productJsonObject["created"]["value"], texts, time);
        if (type == "digital") Remaining = RemainingOf(GeneralFunctions.getStringFromCharacteristicsValueForObject(productJsonObject, "productSize"), texts);
    }

    public string Id { get; }
    public string Name { get; }
    public string Description { get; }
    /// <summary>The address of the first picture; "" for none.</summary>
    public string Picture { get; }
    public IReadOnlyList<ProductPrice> Prices { get; }
    /// <summary>How long ago it was put up; "" when that is unknown or of no interest.</summary>
    public string Age { get; } = "";
    /// <summary>How many coupons are left; "" for what is no coupon.</summary>
    public string Remaining { get; } = "";

    // The operator's own offers carry the number 1; the text "1" does not count.
    static bool IsSponsored(Json product) =>
        product["parts"]["specification"]["characteristicsValue"].Any(c => c["characteristicName"] == "product_sponsor" && c["value"] is { Kind: JsonKind.Number, Number: 1 });

    static string RemainingOf(string size, PageTexts texts) => int.TryParse(size, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var left)
        ? texts[left > 1 ? "videdevizor_item_remaining_products_dyn" : "videdevizor_item_remaining_product_dyn"].Replace("{0}", left.ToString())
        : "";
}
