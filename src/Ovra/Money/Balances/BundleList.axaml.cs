using Avalonia.Controls;

namespace Ovra.Money.Balances;

public partial class BundleList : UserControl
{
    public BundleList() => InitializeComponent();
}
