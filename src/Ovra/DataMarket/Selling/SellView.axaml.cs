/*
 * Loads the markup of this control and does nothing else.
 */
using Avalonia.Controls;

namespace Ovra.DataMarket.Selling;

public partial class SellView : UserControl
{
    public SellView() => InitializeComponent();
}
