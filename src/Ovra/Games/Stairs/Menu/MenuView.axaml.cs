/*
 * Its constructor loads the XAML, and nothing more is done here.
 */
using Avalonia.Controls;

namespace Ovra.Games.Stairs.Menu;

public partial class MenuView : UserControl
{
    public MenuView() => InitializeComponent();
}
