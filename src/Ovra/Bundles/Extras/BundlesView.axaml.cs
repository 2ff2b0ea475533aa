/*
 * Loads the view's XAML and adds no behaviour of its own.
 */
using Avalonia.Controls;

namespace Ovra.Bundles.Extras;

public partial class BundlesView : UserControl
{
    public BundlesView() => InitializeComponent();
}
