using Ovra.Engine;
using Ovra.Foundation.Texts;
using Ovra.Values;

namespace Ovra.Marketplace.Products;

/// <summary>One of the ways to pay for a thing on the market, with what it costs that way.</summary>
public sealed record ProductPrice(Json Price)
{
    readonly string unit = Price["unitOfMeasure"].Text.ToLowerInvariant();

    public bool IsCredit => unit == "credit";
    public bool IsCash => unit == "cash";
    public bool IsExchange => unit == "exchange";
    public bool IsKcoins => unit == "kcoins";
    public bool HasIcon => IsCredit || IsCash || IsExchange || IsKcoins;

    /// <summary>The figure as the market sent it.</summary>
    public Json Received => Price["finalPrice"]["value"];

    /// <summary>What it costs; null for an exchange, and for a price that cannot be read.</summary>
    public decimal? Amount => IsExchange ? null : Figures.Read(Received);

    /// <summary>"" for an exchange, which has no price.</summary>
    public string Value => IsExchange ? "" : TextHelperTools.getPriceInCommaSeparated(Received);

    /// <summary>The unit, or what the seller wants in exchange.</summary>
    public string Currency => IsExchange ? Price["text"] : Price["finalPrice"]["currencyId"];

    /// <summary>It is paid in "cash", "exchange", "kcoins" or "credit", in any letter case.</summary>
    public bool IsIn(string unit) => this.unit.Equals(unit, StringComparison.OrdinalIgnoreCase);

    /// <summary>Both in one line.</summary>
    public string Text => IsExchange ? Currency : $"{Value}  {Currency}";

    /// <summary>The way of paying by its name; one that the texts do not know reads as it came.</summary>
    public string Method(PageTexts texts) => texts["videdevizor_unit_" + unit] is { Length: > 0 } known ? known : Price["unitOfMeasure"];

    /// <summary>The prices of a product, in the seller's order.</summary>
    public static IReadOnlyList<ProductPrice> instantiatePriceClones(Json priceArray) => [.. priceArray.Select(p => new ProductPrice(p))];
}
