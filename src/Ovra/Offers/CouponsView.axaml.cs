/*
 * Loads the coupons screen's markup; its behaviour comes from couponsController.
 */
using Avalonia.Controls;

namespace Ovra.Offers;

public partial class CouponsView : UserControl
{
    public CouponsView() => InitializeComponent();
}
