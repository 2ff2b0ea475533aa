using Avalonia.Controls;

namespace Ovra.Money;

public partial class GaugeRow : UserControl
{
    public GaugeRow() => InitializeComponent();
}
