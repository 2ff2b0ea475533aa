using System.Text.RegularExpressions;
using Ovra.Engine;
using Ovra.Foundation.Records;

namespace Ovra.Offers;

/// <summary>A price that may come with its currency behind it, as in "300 ALL".</summary>
static partial class WrittenPrice
{
    [GeneratedRegex(@"^(?<figure>.*\d)\s*(?<currency>\p{L}+|\p{Sc})\s*$")]
    private static partial Regex WithCurrency { get; }

    /// <param name="currency">For a price that names none.</param>
    public static Quantity Read(Json price, string currency) =>
        WithCurrency.Match(price.Text) is { Success: true } written
            ? Quantity.Price(written.Groups["figure"].Value, written.Groups["currency"].Value)
            : Quantity.Price(price, currency);
}
