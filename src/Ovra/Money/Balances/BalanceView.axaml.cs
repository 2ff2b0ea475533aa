using Avalonia.Controls;

namespace Ovra.Money.Balances;

public partial class BalanceView : UserControl
{
    public BalanceView() => InitializeComponent();
}
