/*
 * Code-behind that only loads the markup of this control.
 */
using Avalonia.Controls;

namespace Ovra.DataMarket.Giving;

public partial class TransferPanels : UserControl
{
    public TransferPanels() => InitializeComponent();
}
