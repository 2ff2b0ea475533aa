/*
 * Loads the markup of the prices view, without further logic here.
 */
using Avalonia.Controls;

namespace Ovra.Marketplace.Selling;

public partial class PricesView : UserControl
{
    public PricesView() => InitializeComponent();
}
