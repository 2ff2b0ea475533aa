using Avalonia.Controls;
using Avalonia.Input;
using Avalonia.Interactivity;

namespace Ovra.Loyalty.Shop;

public partial class CouponCard : UserControl
{
    public CouponCard()
    {
        InitializeComponent();
        Coupon.AddHandler(PointerPressedEvent, IgnoreSecondTap, RoutingStrategies.Tunnel);
    }

    // The second half of a double tap was meant for what stood here a moment ago: "show more", or the button of a panel.
    void IgnoreSecondTap(object? sender, PointerPressedEventArgs e) =>
        e.Handled = e.ClickCount > 1 && DataContext is rewardProductElementManager { PaysAtOnce: true };
}
