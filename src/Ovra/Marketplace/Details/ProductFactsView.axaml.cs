/*
 * Loads its XAML and returns productDetailScrollSnap to page 0 whenever the DataContext changes.
 */
using Avalonia.Controls;

namespace Ovra.Marketplace.Details;

public partial class ProductFactsView : UserControl
{
    public ProductFactsView()
    {
        InitializeComponent();
        DataContextChanged += (_, _) => productDetailScrollSnap.Page = 0;
    }
}
