/*
 * Builds one coupon's card from its markup, without further logic.
 */
using Avalonia.Controls;

namespace Ovra.Loyalty.Shop;

public partial class CouponCard : UserControl
{
    public CouponCard() => InitializeComponent();
}
