using Avalonia;
using Avalonia.Controls;
using Ovra.Design.Controls;

namespace Ovra.Loyalty.Shop;

/// <summary>The chosen coupon and its price, before it is activated.</summary>
public partial class CouponOffer : UserControl
{
    public static readonly StyledProperty<string?> TitleProperty = TopBar.TitleProperty.AddOwner<CouponOffer>();

    public CouponOffer() => InitializeComponent();

    public string? Title
    {
        get => GetValue(TitleProperty);
        set => SetValue(TitleProperty, value);
    }
}
