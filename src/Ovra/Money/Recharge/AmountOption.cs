using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Design;

namespace Ovra.Money.Recharge;

/// <summary>One of the amounts that a top-up screen offers.</summary>
public sealed partial class AmountOption(string label, Action<AmountOption> choose) : ObservableObject
{
    public string Label => label;
    public string Shown => Amounts.Grouped(label) ?? label;
    public string Id => "Amount" + label;

    [ObservableProperty]
    public partial bool IsSelected { get; set; }

    [RelayCommand]
    void Choose() => choose(this);
}
