/*
 * Loads the markup of this control and does nothing else.
 */
using Avalonia.Controls;

namespace Ovra.Offers.Portfolio;

public partial class PurchaseLayers : UserControl
{
    public PurchaseLayers() => InitializeComponent();
}
