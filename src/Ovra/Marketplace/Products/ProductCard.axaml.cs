using Avalonia.Controls;

namespace Ovra.Marketplace.Products;

/// <summary>A product in a list of the market.</summary>
public partial class ProductCard : UserControl
{
    public ProductCard() => InitializeComponent();
}
