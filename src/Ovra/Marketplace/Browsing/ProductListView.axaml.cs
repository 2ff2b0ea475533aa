/*
 * Loads the product list's XAML markup when the control is constructed.
 */
using Avalonia.Controls;

namespace Ovra.Marketplace.Browsing;

public partial class ProductListView : UserControl
{
    public ProductListView() => InitializeComponent();
}
