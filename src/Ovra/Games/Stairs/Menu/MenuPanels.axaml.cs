/*
 * Only loads its XAML; no behaviour is added in this class.
 */
using Avalonia.Controls;

namespace Ovra.Games.Stairs.Menu;

public partial class MenuPanels : UserControl
{
    public MenuPanels() => InitializeComponent();
}
