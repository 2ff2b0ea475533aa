/*
 * Turns one offer into the texts of the advertisement for a combination of packages. Fill groups
 * the offer's components by type and picks the entries to show from each group. The views bind to
 * the properties, which announce each change, so Fill may run after a view is bound.
 */
using CommunityToolkit.Mvvm.ComponentModel;
using Ovra.Foundation.Records;
using Ovra.Foundation.Texts;

namespace Ovra.Home.Teasers;

/// <summary>The combination of packages that most people buy, as an advertisement.</summary>
public sealed partial class DavuzEzedPromoPanelManager(SplashReader reader) : ObservableObject
{
    public string titleTxt => reader.getStringFromSplash("kuvo", "DavuzEzed_BestCombination");

    [ObservableProperty]
    public partial string internetTxt { get; private set; } = "";

    [ObservableProperty]
    public partial string minSmsTxt { get; private set; } = "";

    [ObservableProperty]
    public partial string passTxt { get; private set; } = "";

    [ObservableProperty]
    public partial string passImage { get; private set; } = "";

    [ObservableProperty]
    public partial string PriceTxt { get; private set; } = "";

    [ObservableProperty]
    public partial string PriceCurencyTxt { get; private set; } = "";

    public void Fill(OfferRecord offer)
    {
        // A lookup gives an empty group for a type the offer lacks, so the picks below need no
        // checks.
        var parts = offer.Components.ToLookup(p => p.Type, p => (Value: p.Desc, Unit: p.Name));
        static string Words((string Value, string Unit) part) => $"{part.Value} {part.Unit}".Trim();

        // Takes the last entry of each type, one to a line; a missing type leaves no empty line.
        minSmsTxt = string.Join('\n', parts["tmDec"].TakeLast(1).Concat(parts["i"].TakeLast(1)).Select(Words));
        // The first one with a value repeats the minutes; the data stands behind it.
        internetTxt = Words(parts["vmDeck"].SkipWhile(p => p.Value == "").Skip(1).FirstOrDefault());
        // Both pass properties are only written for an offer that contains a pass.
        if (offer.Characteristic("contains_pass") == "true")
        {
            passTxt = "+ " + offer.Characteristic("pass_short_text");
            passImage = offer.Characteristic("pass_image");
        }
        PriceTxt = TextHelperTools.getPriceInCommaSeparated(offer.FinalPrice);
        PriceCurencyTxt = offer.FinalCurrency;
    }
}
