using Avalonia.Controls;

namespace Ovra.Money.Balances;

public partial class UsageView : UserControl
{
    public UsageView() => InitializeComponent();
}
