/*
 * Loads the markup of the catalogue and adds no behaviour.
 */
using Avalonia.Controls;

namespace Ovra.Loyalty.Shop;

public partial class CatalogueView : UserControl
{
    public CatalogueView() => InitializeComponent();
}
