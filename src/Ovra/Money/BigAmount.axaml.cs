using Avalonia.Controls;

namespace Ovra.Money;

public partial class BigAmount : UserControl
{
    public BigAmount() => InitializeComponent();
}
