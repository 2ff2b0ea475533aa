/*
 * Keeps the coupon rows and the index of the chosen one for the view to bind to. showCouponItems
 * turns records into rows, and each row calls Choose with its own index. Choose updates the state
 * and then tells the owner through the chosen callback.
 */
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Foundation.Records;
using Ovra.Foundation.Texts;
using Ovra.Values;

namespace Ovra.Bundles.Buying;

/// <summary>The customer's coupons and the one chosen, which holds for every bundle until another one is.</summary>
/// <param name="read">Reads the coupons again.</param>
public sealed partial class CouponChooser(SplashReader reader, Action chosen, Action read) : ObservableObject
{
    /// <summary>
    /// No list position is negative, so this cannot be mistaken for a coupon.
    /// </summary>
    public const int None = -1;

    public PageTexts Texts { get; } = reader.Page("kuvo");

    [ObservableProperty]
    public partial bool IsOpen { get; set; }

    [ObservableProperty, NotifyPropertyChangedFor(nameof(HasAny)), NotifyCanExecuteChangedFor(nameof(OpenCommand))]
    public partial IReadOnlyList<CouponRow> couponsCloned { get; private set; } = [];

    /// <summary>Nobody knows whether there are any: the button says so, and reads them again.</summary>
    [ObservableProperty, NotifyCanExecuteChangedFor(nameof(OpenCommand))]
    public partial bool AreUnread { get; private set; }

    [ObservableProperty, NotifyPropertyChangedFor(nameof(IsChosen))]
    public partial int selectedDropdownCouponIndex { get; private set; } = None;

    public bool HasAny => couponsCloned.Count > 0;
    public bool IsChosen => selectedDropdownCouponIndex != None;
    public CouponRecord? Chosen => IsChosen ? this[selectedDropdownCouponIndex] : null;
    /// <summary>
    /// Throws for None or an index beyond the rows, so callers test for None first.
    /// </summary>
    public CouponRecord this[int index] => couponsCloned[index].Coupon;

    /// <param name="coupons">Null when they could not be read.</param>
    public void showCouponItems(IReadOnlyList<CouponRecord>? coupons)
    {
        // Null and empty both leave no rows, but only null keeps the button usable, for another
        // reading. An empty list disables it.
        AreUnread = coupons == null;
        var validity = reader.getStringFromSplash("coupons", "coupons_validity");
        couponsCloned =
        [
            .. (coupons ?? []).Select(
                (coupon, index) => new CouponRow(coupon, validity + Days.Shown(coupon.ValidUntil), () => Choose(index))
            ),
        ];
    }

    bool CanOpen => HasAny || AreUnread;

    [RelayCommand(CanExecute = nameof(CanOpen))]
    void Open()
    {
        if (AreUnread)
            read();
        else
            IsOpen = true;
    }

    [RelayCommand]
    void ChooseNone() => Choose(None);

    void Choose(int index)
    {
        IsOpen = false;
        // Index and marks are set before the callback, which therefore sees the new choice. With
        // None, which is -1, no row matches and all marks are cleared. Choosing the same row again
        // still calls back.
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

    /// <summary>What it takes off the price, and in what.</summary>
    public Quantity Discount { get; } = Quantity.Price(coupon.Discount, coupon.DiscountUnit);

    [ObservableProperty]
    public partial bool IsChosen { get; set; }

    [RelayCommand]
    void Choose() => choose();
}
