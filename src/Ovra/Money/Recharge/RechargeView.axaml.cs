using Avalonia.Controls;

namespace Ovra.Money.Recharge;

public partial class RechargeView : UserControl
{
    public RechargeView() => InitializeComponent();
}
