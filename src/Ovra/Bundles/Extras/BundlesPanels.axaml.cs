/*
 * Loads the panels' XAML and adds no behaviour of its own.
 */
using Avalonia.Controls;

namespace Ovra.Bundles.Extras;

public partial class BundlesPanels : UserControl
{
    public BundlesPanels() => InitializeComponent();
}
