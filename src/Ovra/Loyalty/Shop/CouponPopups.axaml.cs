/*
 * Loads the markup for the coupon popups and nothing more.
 */
using Avalonia.Controls;

namespace Ovra.Loyalty.Shop;

public partial class CouponPopups : UserControl
{
    public CouponPopups() => InitializeComponent();
}
