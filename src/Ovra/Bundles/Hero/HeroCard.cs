/*
 * Splits a bundle's allowances for its card. The constructor looks for the first one that is not a
 * time and whose amount starts with a figure, cuts it into figure, unit and name, and leaves the
 * others as rows. Buying goes back to the screen by the card's index, which also picks the look.
 */
using System.Text.RegularExpressions;
using CommunityToolkit.Mvvm.Input;
using Ovra.Foundation.Records;

namespace Ovra.Bundles.Hero;

/// <summary>A ready-made bundle as its card shows it. The first allowance that is a figure is the headline.</summary>
public sealed partial class HeroCard
{
    readonly int index;

    public HeroCard(HeroBundleMainscript screen, OfferRecord offer, int index, IReadOnlyList<Allowance> allowances)
    {
        Screen = screen;
        Offer = offer;
        this.index = index;
        var headline = allowances.FirstOrDefault(allowance => !allowance.IsTime && FigureFirst().IsMatch(allowance.Amount));
        if (headline != null)
        {
            var parts = FigureFirst().Match(headline.Amount).Groups;
            Figure = parts["figure"].Value;
            FigureUnit = parts["unit"].Value;
            // "20 GB internet" gives "20", "GB" and "internet" before the name. In "500 minuta"
            // the unit "min" cannot match, as letters follow it, so the unit is empty and "minuta"
            // becomes the rest.
            FigureName = $"{parts["rest"].Value} {headline.Name}".Trim();
        }
        // Without a headline the comparison is with null, so the allowances all stay rows.
        Rows = [.. allowances.Where(allowance => allowance != headline)];
    }

    public HeroBundleMainscript Screen { get; }
    public OfferRecord Offer { get; }
    public bool HasHeadline => Figure != "";
    public string Figure { get; } = "";
    public string FigureUnit { get; } = "";
    public string FigureName { get; } = "";
    public IReadOnlyList<Allowance> Rows { get; }
    public Quantity Price => Quantity.Price(Offer.FinalPrice, Offer.FinalCurrency);
    public Quantity OriginalPrice => Quantity.Price(Offer.OriginalPrice, Offer.OriginalCurrency);

    // Four looks take turns.
    public bool IsMango => index % 4 == 1;
    /// <summary>
    /// Indexes 0, 4, 8 and so on set none of the three flags, which leaves the fourth look.
    /// </summary>
    public bool IsLilac => index % 4 == 2;
    public bool IsCream => index % 4 == 3;

    [RelayCommand]
    Task Buy() => Screen.BuyNowBtnPresser(index);

    // "20 GB", "20 GB internet", "500 minuta"
    [GeneratedRegex(@"^(?<figure>\d[\d.,]*)\s*(?<unit>KB|MB|GB|TB|min|SMS)?(\s+(?<rest>\S.*))?$", RegexOptions.IgnoreCase)]
    private static partial Regex FigureFirst();
}
