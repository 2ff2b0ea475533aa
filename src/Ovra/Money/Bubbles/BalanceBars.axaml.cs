using Avalonia.Controls;

namespace Ovra.Money.Bubbles;

public partial class BalanceBars : UserControl
{
    public BalanceBars() => InitializeComponent();
}
