using CommunityToolkit.Mvvm.Input;
using Ovra.Engine;
using Ovra.Foundation.Texts;

namespace Ovra.Marketplace.Products;

/// <summary>A product as a card in a list of the market.</summary>
public sealed record productModelMngr(string Id, string Name, string Description, string Picture, IReadOnlyList<ProductPrice> Prices)
{
    /// <summary>How long ago it was put up; "" when that is unknown or of no interest.</summary>
    public string Age { get; init; } = "";

    /// <summary>How many coupons are left; "" for what is no coupon.</summary>
    public string Remaining { get; init; } = "";

    /// <summary>Gets the id when the card is tapped.</summary>
    public Action<string>? Opens { get; init; }

    /// <param name="productJsonObject">The product's record as the market sends it.</param>
    public static productModelMngr instantiateProduct(Json productJsonObject, PageTexts texts, TimeProvider time)
    {
        var product = new Product(productJsonObject);
        return new(
            product.Id,
            product.Name,
            product.Description,
            product.Pictures.FirstOrDefault() ?? "",
            ProductPrice.instantiatePriceClones(product.Prices)
        )
        {
            Age = product.IsSponsored ? "" : ListingAge.Of(product.Created, texts, time),
            Remaining = product.Remaining(texts),
        };
    }

    /// <summary>From the flatter record of a product that stands below another one.</summary>
    public static productModelMngr Similar(Json entry, PageTexts texts, TimeProvider time)
    {
        IEnumerable<string> Values(string name) =>
            entry["characteristicsValue"].Where(c => c["characteristicName"] == name).Select(c => c["value"].Text);
        return new(
            entry["id"][0]["value"],
            entry["name"],
            entry["desc"],
            Values("imgUrl").FirstOrDefault(url => url != "", ""),
            ProductPrice.instantiatePriceClones(entry["price"])
        )
        {
            Age = ListingAge.Of(Values("creation_date").LastOrDefault(""), texts, time),
        };
    }

    /// <summary>Only name, picture and prices.</summary>
    public productModelMngr Plain() => this with { Age = "", Remaining = "" };

    public IRelayCommand OpenCommand => new RelayCommand(() => Opens?.Invoke(Id));
}
