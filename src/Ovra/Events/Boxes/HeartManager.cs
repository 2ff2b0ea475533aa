using CommunityToolkit.Mvvm.Input;
using Ovra.Engine;
using Ovra.Foundation.Texts;

namespace Ovra.Events.Boxes;

/// <summary>A rung of the ladder: a prize and the hearts it takes.</summary>
public sealed partial class HeartManager(Json voucher, int hearts, bool isLast, PageTexts labels, Action<HeartManager> choose)
{
    public static string NameOf(Json voucher) => voucher["parts"]["productOffering"][0]["name"];

    public Json Voucher => voucher;
    public Json Needed => voucher["parts"]["productOffering"][0]["priceFinalPrice"]["value"];
    public bool IsReached => hearts >= Needed.Whole;
    public bool HasLine => !isLast;

    public string gbBonus => NameOf(voucher);
    public string heartsCollected => $"{hearts}/{Needed}";
    public string StatusText => labels[IsReached ? "lovebox_collected" : "lovebox_locked"];

    [RelayCommand]
    void Choose() => choose(this);
}
