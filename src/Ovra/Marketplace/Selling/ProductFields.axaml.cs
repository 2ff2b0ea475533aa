/*
 * Loads the markup of the product fields and adds no behaviour.
 */
using Avalonia.Controls;

namespace Ovra.Marketplace.Selling;

public partial class ProductFields : UserControl
{
    public ProductFields() => InitializeComponent();
}
