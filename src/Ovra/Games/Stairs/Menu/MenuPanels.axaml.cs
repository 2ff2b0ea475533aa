using Avalonia.Controls;

namespace Ovra.Games.Stairs;

public partial class MenuPanels : UserControl
{
    public MenuPanels() => InitializeComponent();
}
