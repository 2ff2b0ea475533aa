using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Foundation.Records;
using Ovra.Foundation.Texts;

namespace Ovra.Bundles.Buying;

/// <summary>The customer's coupons and the one chosen, which holds for every bundle until another one is.</summary>
public sealed partial class CouponChooser(SplashReader reader, Action chosen) : ObservableObject
{
    public const int None = -1;

    public PageTexts Texts { get; } = reader.Page("kuvo");

    [ObservableProperty]
    public partial bool IsOpen { get; set; }

    [ObservableProperty, NotifyPropertyChangedFor(nameof(HasAny)), NotifyCanExecuteChangedFor(nameof(OpenCommand))]
    public partial IReadOnlyList<CouponRow> couponsCloned { get; private set; } = [];

    [ObservableProperty, NotifyPropertyChangedFor(nameof(IsChosen))]
    public partial int selectedDropdownCouponIndex { get; private set; } = None;

    public bool HasAny => couponsCloned.Count > 0;
    public bool IsChosen => selectedDropdownCouponIndex != None;
    public CouponRecord? Chosen => IsChosen ? this[selectedDropdownCouponIndex] : null;
    public CouponRecord this[int index] => couponsCloned[index].Coupon;

    public void showCouponItems(IEnumerable<CouponRecord> coupons)
    {
        var validity = reader.getStringFromSplash("coupons", "coupons_validity");
        couponsCloned = [.. coupons.Select((coupon, index) => new CouponRow(coupon, validity + coupon.ValidUntil, () => Choose(index)))];
    }

    [RelayCommand(CanExecute = nameof(HasAny))]
    void Open() => IsOpen = true;

    [RelayCommand]
    void ChooseNone() => Choose(None);

    void Choose(int index)
    {
        IsOpen = false;
        selectedDropdownCouponIndex = index;
        for (var i = 0; i < couponsCloned.Count; i++)
            couponsCloned[i].IsChosen = i == index;
        chosen();
    }
}

public sealed partial class CouponRow(CouponRecord coupon, string validity, Action choose) : ObservableObject
{
    public CouponRecord Coupon => coupon;
    public string Validity => validity;

    [ObservableProperty]
    public partial bool IsChosen { get; set; }

    [RelayCommand]
    void Choose() => choose();
}
