using CommunityToolkit.Mvvm.Input;
using Ovra.Engine;
using Ovra.Foundation.Texts;
using Ovra.Values;

namespace Ovra.Events.Boxes;

/// <summary>A rung of the ladder: a prize and the hearts it takes.</summary>
public sealed partial class HeartManager(Json voucher, int hearts, bool isLast, PageTexts labels, Action<HeartManager> choose)
{
    static Json OfferingOf(Json voucher) => voucher["parts"]["productOffering"][0];

    static Json PriceOf(Json voucher) => OfferingOf(voucher)["priceFinalPrice"]["value"];

    public static string NameOf(Json voucher) => OfferingOf(voucher)["name"];

    public Json Voucher => voucher;

    /// <summary>As it is shown.</summary>
    public string Price { get; } = TextHelperTools.getPriceInCommaSeparated(PriceOf(voucher));

    /// <summary>The hearts that it takes; null when nobody can read how many.</summary>
    public int? Needed { get; } = Figures.ReadWhole(PriceOf(voucher));
    public bool IsReached => hearts >= Needed;
    public bool HasLine => !isLast;

    public string gbBonus => NameOf(voucher);
    public string heartsCollected => $"{hearts}/{Price}";
    public string StatusText => labels[IsReached ? "lovebox_collected" : "lovebox_locked"];

    [RelayCommand]
    void Choose() => choose(this);
}
