/*
 * Loads the shop's markup; BundleScenes gives it a BundleShop as DataContext.
 */
using Avalonia.Controls;

namespace Ovra.Bundles;

public partial class BundleShopView : UserControl
{
    public BundleShopView() => InitializeComponent();
}
