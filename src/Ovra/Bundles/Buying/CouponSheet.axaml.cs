/*
 * Loads the sheet's XAML and adds no behaviour of its own.
 */
using Avalonia.Controls;

namespace Ovra.Bundles.Buying;

public partial class CouponSheet : UserControl
{
    public CouponSheet() => InitializeComponent();
}
