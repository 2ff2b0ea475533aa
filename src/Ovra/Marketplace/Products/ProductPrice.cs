using Ovra.Engine;
using Ovra.Foundation.Texts;

namespace Ovra.Marketplace.Products;

/// <summary>One of the ways to pay for a thing on the market, with what it costs that way.</summary>
public sealed record ProductPrice(Json Price)
{
    readonly string unit = Price["unitOfMeasure"].Text.ToLowerInvariant();

    /// <summary>False: the figure stands as it was received.</summary>
    public bool IsGrouped { get; init; } = true;

    public bool IsCredit => unit == "credit";
    public bool IsCash => unit == "cash";
    public bool IsExchange => unit == "exchange";
    public bool IsKcoins => unit == "kcoins";
    public bool HasIcon => IsCredit || IsCash || IsExchange || IsKcoins;

    /// <summary>"" for an exchange, which has no price.</summary>
    public string Value =>
        IsExchange ? ""
        : IsGrouped ? TextHelperTools.getPriceInCommaSeparated(Price["finalPrice"]["value"])
        : Price["finalPrice"]["value"];

    /// <summary>The unit, or what the seller wants in exchange.</summary>
    public string Currency => IsExchange ? Price["text"] : Price["finalPrice"]["currencyId"];

    /// <summary>Both in one line.</summary>
    public string Text => IsExchange ? Currency : $"{Value}  {Currency}";

    /// <summary>The way of paying by its name; one that the texts do not know reads as it came.</summary>
    public string Method(PageTexts texts) => texts["videdevizor_unit_" + unit] is { Length: > 0 } known ? known : Price["unitOfMeasure"];

    /// <summary>The prices of a product, in the seller's order.</summary>
    public static IReadOnlyList<ProductPrice> instantiatePriceClones(Json priceArray) => [.. priceArray.Select(p => new ProductPrice(p))];
}
