/*
 * Loads the markup of the bundles page, without further logic.
 */
using Avalonia.Controls;

namespace Ovra.Offers.Portfolio;

public partial class BundlesPage : UserControl
{
    public BundlesPage() => InitializeComponent();
}
