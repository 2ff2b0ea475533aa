using Avalonia.Controls;

namespace Ovra.Money.Balances;

public partial class TotalTile : UserControl
{
    public TotalTile() => InitializeComponent();
}
