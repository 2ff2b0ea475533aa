using Avalonia.Controls;

namespace Ovra.Money.Balances;

public partial class GaugesView : UserControl
{
    public GaugesView() => InitializeComponent();
}
