/*
 * A control with no code beyond loading its markup.
 */
using Avalonia.Controls;

namespace Ovra.DataMarket.Selling;

public partial class SellPanels : UserControl
{
    public SellPanels() => InitializeComponent();
}
