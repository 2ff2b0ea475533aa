using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Foundation.Texts;
using Ovra.Money.Recharge;
using Ovra.Values;

namespace Ovra.Money.Cards;

/// <summary>The amounts to swipe through, and the one that may be typed in their place.</summary>
public sealed partial class rechargeAmounts : ObservableObject
{
    readonly PageTexts texts;

    public rechargeAmounts(PageTexts texts)
    {
        this.texts = texts;
        amountsArray = showRechargeAmounts(
            texts["recharge_ammount_list"].Split('|', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries)
        );
        // With a neighbour on each side, it shows that there are more.
        Page = amountsArray.Count > 2 ? 1 : 0;
        Mark();
    }

    public IReadOnlyList<AmountOption> amountsArray { get; }

    [ObservableProperty]
    public partial int Page { get; set; }

    [ObservableProperty]
    public partial string amountToRechargeInput { get; set; } = "";

    [ObservableProperty]
    public partial string Error { get; private set; } = "";

    string scrollRechargeAmount => amountsArray.ElementAtOrDefault(Page)?.Amount ?? "";
    public string Chosen => checkInputField() ? scrollRechargeAmount : amountToRechargeInput;
    public string PayLabel => texts.Fill("topup_pay", Chosen.TrimStart('0').PadLeft(1, '0'));
    public string Currency => texts["recharge_currency"];

    AmountOption[] showRechargeAmounts(string[] amounts) =>
        [.. amounts.Where(amount => Figures.Read(amount) > 0).Select((amount, i) => new AmountOption(amount, _ => Choose(i)))];

    void Choose(int page)
    {
        amountToRechargeInput = "";
        Page = page;
    }

    public bool checkInputField() => amountToRechargeInput == "";

    [RelayCommand]
    public void clearAmountInputFiledValue() => amountToRechargeInput = "";

    /// <summary>False, and the field says why, for an amount that cannot be paid.</summary>
    public bool Check()
    {
        var fits = checkInputField() ? Chosen != "" : OnlineRecharge.IsPayable(Chosen);
        Error = fits ? "" : texts["topup_amount_wrong"];
        return fits;
    }

    partial void OnPageChanged(int value) => Mark();

    partial void OnamountToRechargeInputChanged(string value) => Mark();

    void Mark()
    {
        foreach (var (i, option) in amountsArray.Index())
            option.IsSelected = i == Page && checkInputField();
        Error = "";
        OnPropertyChanged(nameof(PayLabel));
    }
}
