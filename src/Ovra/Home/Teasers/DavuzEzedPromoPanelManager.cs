using CommunityToolkit.Mvvm.ComponentModel;
using Ovra.Engine;
using Ovra.Foundation;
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

    public void Fill(Json offer)
    {
        var parts = offer["parts"]
            ["productOfferingCatalogue"]
            .ToLookup(p => p["type"].Text, p => (Value: p["desc"].Text, Unit: p["name"].Text));
        static string Words((string Value, string Unit) part) => $"{part.Value} {part.Unit}".Trim();

        minSmsTxt = string.Join('\n', parts["tmDec"].TakeLast(1).Concat(parts["i"].TakeLast(1)).Select(Words));
        // The first one with a value repeats the minutes; the data stands behind it.
        internetTxt = Words(parts["vmDeck"].SkipWhile(p => p.Value == "").Skip(1).FirstOrDefault());
        if (GeneralFunctions.getStringFromCharacteristicsValueForObject(offer, "contains_pass") == "true")
        {
            passTxt = "+ " + GeneralFunctions.getStringFromCharacteristicsValueForObject(offer, "pass_short_text");
            passImage = GeneralFunctions.getStringFromCharacteristicsValueForObject(offer, "pass_image");
        }
        var price = offer["parts"]["price"][0]["finalPrice"];
        PriceTxt = price["value"];
        PriceCurencyTxt = price["currencyId"];
    }
}
