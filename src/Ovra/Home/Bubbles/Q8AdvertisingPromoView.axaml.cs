/*
 * Shows the device promotion, built from the markup that belongs to it.
 */
using Avalonia.Controls;

namespace Ovra.Home.Bubbles;

public partial class Q8AdvertisingPromoView : UserControl
{
    public Q8AdvertisingPromoView() => InitializeComponent();
}
