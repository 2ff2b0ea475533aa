/*
 * Builds the MyShopView control from its XAML and adds no behaviour.
 */
using Avalonia.Controls;

namespace Ovra.Marketplace.Profiles;

public partial class MyShopView : UserControl
{
    public MyShopView() => InitializeComponent();
}
