using System.Text.RegularExpressions;
using CommunityToolkit.Mvvm.Input;
using Ovra.Foundation.Records;

namespace Ovra.Bundles.Hero;

/// <summary>A ready-made bundle as its card shows it. Its first allowance, if that is a figure with a unit, is the headline.</summary>
public sealed partial class HeroCard
{
    readonly int index;

    /// <param name="unlimited">The word for an allowance without a limit.</param>
    public HeroCard(HeroBundleMainscript screen, OfferRecord offer, int index, string unlimited)
    {
        Screen = screen;
        Offer = offer;
        this.index = index;
        var parts = offer.Components.ToList();
        if (parts is [var first, ..] && FigureWithUnit().Match(first.Desc) is { Success: true } headline)
        {
            Figure = headline.Groups[1].Value;
            FigureUnit = headline.Groups[2].Value;
            FigureName = first.Name;
            parts.RemoveAt(0);
        }
        Rows =
        [
            .. parts.Select(part =>
                part.IsUnlimited ? new AllowanceRow(part.Type, part.Name, Tag: unlimited) : new(part.Type, part.Desc, part.Name)
            ),
        ];
    }

    public HeroBundleMainscript Screen { get; }
    public OfferRecord Offer { get; }
    public string Figure { get; } = "";
    public string FigureUnit { get; } = "";
    public string FigureName { get; } = "";
    public IReadOnlyList<AllowanceRow> Rows { get; }
    public string OriginalPrice => $"{Offer.OriginalPrice} {Offer.OriginalCurrency}";

    // Four looks take turns.
    public bool IsMango => index % 4 == 1;
    public bool IsLilac => index % 4 == 2;
    public bool IsCream => index % 4 == 3;

    [RelayCommand]
    Task Buy() => Screen.BuyNowBtnPresser(index);

    [GeneratedRegex(@"^(\d[\d.,]*)\s*(\p{L}{1,3})$")]
    private static partial Regex FigureWithUnit();
}
