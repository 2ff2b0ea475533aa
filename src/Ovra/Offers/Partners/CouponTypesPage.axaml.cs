/*
 * Loads the markup of the coupon types page, without further logic.
 */
using Avalonia.Controls;

namespace Ovra.Offers.Partners;

public partial class CouponTypesPage : UserControl
{
    public CouponTypesPage() => InitializeComponent();
}
