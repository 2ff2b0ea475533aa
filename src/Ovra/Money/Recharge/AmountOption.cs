using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Foundation.Texts;
using Ovra.Values;

namespace Ovra.Money.Recharge;

/// <summary>One of the amounts that a top-up screen offers, or the way to type another.</summary>
public sealed partial class AmountOption(string label, Action<AmountOption> choose) : ObservableObject
{
    public string Label => label;
    public string Shown => TextHelperTools.getPriceInCommaSeparated(label);

    /// <summary>As it is sent.</summary>
    public string Amount => Figures.Read(label) is { } amount ? Figures.Written(amount) : label;
    public string Id => "Amount" + Amount;

    [ObservableProperty]
    public partial bool IsSelected { get; set; }

    [RelayCommand]
    void Choose() => choose(this);
}
