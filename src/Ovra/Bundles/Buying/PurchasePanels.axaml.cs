/*
 * Loads the panels' XAML and adds no behaviour of its own.
 */
using Avalonia.Controls;

namespace Ovra.Bundles.Buying;

public partial class PurchasePanels : UserControl
{
    public PurchasePanels() => InitializeComponent();
}
