using Ovra.Engine;
using Ovra.Foundation;

namespace Ovra.Marketplace.Products;

/// <summary>One of the ways to pay for a thing on the market, with what it costs that way.</summary>
public sealed class ProductPrice(Json price)
{
    readonly string unit = price["unitOfMeasure"].Text.ToLowerInvariant();

    public bool IsCredit => unit == "credit";
    public bool IsCash => unit == "cash";
    public bool IsExchange => unit == "exchange";
    public bool IsKcoins => unit == "kcoins";
    public bool HasIcon => IsCredit || IsCash || IsExchange || IsKcoins;

    /// <summary>"" for an exchange, which has no price.</summary>
    public string Value => IsExchange ? "" : TextHelperTools.getPriceInCommaSeparated(price["finalPrice"]["value"]);
    /// <summary>The unit, or what the seller wants in exchange.</summary>
    public string Currency => IsExchange ? price["text"] : price["finalPrice"]["currencyId"];

    /// <summary>The prices of a product, in the seller's order.</summary>
    public static IReadOnlyList<ProductPrice> instantiatePriceClones(Json priceArray) => [.. priceArray.Select(p => new ProductPrice(p))];
}
