using Ovra.Backend;
using Ovra.Engine;
using Ovra.Foundation;
using Ovra.Foundation.Texts;
using Ovra.Values;

namespace Ovra.Marketplace.Products;

/// <summary>Reads a product's record as the market sends it.</summary>
public sealed class Product(Json record)
{
    public Json Record => record;
    public string Id => record["id"][0]["value"];
    public string Name => record["name"];
    public string Description => record["desc"];
    public string Type => record["type"];
    public string Town => record["parts"]["geographicalPlace"][0]["name"];
    public string Created => record["created"]["value"];

    /// <summary>The number that the seller wants to be called on.</summary>
    public string Contact => record["createdBy"]["value"];
    public string SellerId => record["roles"]["provider"]["id"][0]["value"];
    public string SellerName => record["roles"]["provider"]["name"];
    public Json Prices => record["parts"]["price"];
    public List<string> Pictures => GeneralFunctions.getListStringFromCharacteristicsValueForObject(record, "imgUrl");
    public string CategoryId => Level("1");
    public string SubcategoryId => Level("2");

    public bool IsPhysical => Is("physical");
    public bool IsDigital => Is("digital");
    public bool IsDataOffer => Is("korvanet");

    // The operator's own offers carry the number 1; the text "1" does not count.
    public bool IsSponsored =>
        IsDataOffer
        && record["parts"]
            ["specification"]["characteristicsValue"]
            .Any(c => c["characteristicName"] == "product_sponsor" && c["value"] is { Kind: JsonKind.Number, Number: 1 });

    public Json Characteristic(string name) => GeneralFunctions.Characteristic(record, name);

    /// <summary>Null when it cannot be paid that way.</summary>
    public ProductPrice? PriceIn(string unit) => ProductPrice.instantiatePriceClones(Prices).LastOrDefault(price => price.IsIn(unit));

    /// <summary>How many coupons are left; "" for what is no coupon.</summary>
    public string Remaining(PageTexts texts) =>
        IsDigital && Figures.ReadWhole(Characteristic("productSize")) is { } left
            ? texts.Fill(left > 1 ? "videdevizor_item_remaining_products_dyn" : "videdevizor_item_remaining_product_dyn", left)
            : "";

    /// <summary>The request that takes it off the market.</summary>
    /// <param name="status">"sold" or "canceled".</param>
    public WebRequest Ending(HttpCollections http, string status) =>
        http.prepareUpdateMarketPlaceProduct(
            Id,
            Name,
            Description,
            Type,
            Town,
            CategoryId,
            SubcategoryId,
            [],
            string.Join(',', Prices.Select(p => p.Write())),
            status
        );

    /// <summary>The link that opens a product for whoever gets it.</summary>
    public static string Link(Settings settings, string id) =>
        $"https://{settings.WebHost}/deepLinks/videdEvizorShareProduct?productId={id}";

    bool Is(string kind) => Type.Equals(kind, StringComparison.OrdinalIgnoreCase);

    string Level(string level) => record["category"].LastOrDefault(c => c["listHierarchyId"] == level)?["value"] ?? "";
}
