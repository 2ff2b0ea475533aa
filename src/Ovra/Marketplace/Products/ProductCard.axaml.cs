using Avalonia.Controls;

namespace Ovra.Marketplace.Products;

/// <summary>A product in a list of the market. The list puts it into a button of its own.</summary>
public partial class ProductCard : UserControl
{
    public ProductCard() => InitializeComponent();
}
