/*
 * Loads the markup of the history control and adds no behaviour.
 */
using Avalonia.Controls;

namespace Ovra.Money.Recharge;

public partial class RechargeHistory : UserControl
{
    public RechargeHistory() => InitializeComponent();
}
