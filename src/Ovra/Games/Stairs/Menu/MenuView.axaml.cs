using Avalonia.Controls;

namespace Ovra.Games.Stairs;

public partial class MenuView : UserControl
{
    public MenuView() => InitializeComponent();
}
