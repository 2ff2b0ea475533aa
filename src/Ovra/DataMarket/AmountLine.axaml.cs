/*
 * Builds the control from its markup and adds no behaviour.
 */
using Avalonia.Controls;

namespace Ovra.DataMarket;

public partial class AmountLine : UserControl
{
    public AmountLine() => InitializeComponent();
}
