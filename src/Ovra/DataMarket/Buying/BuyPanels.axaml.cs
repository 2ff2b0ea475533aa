/*
 * Builds the buying panels from their markup and adds no behaviour.
 */
using Avalonia.Controls;

namespace Ovra.DataMarket.Buying;

public partial class BuyPanels : UserControl
{
    public BuyPanels() => InitializeComponent();
}
