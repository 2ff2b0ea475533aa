using Avalonia.Controls;

namespace Ovra.Money.Bubbles;

public partial class BoxPanels : UserControl
{
    public BoxPanels() => InitializeComponent();
}
