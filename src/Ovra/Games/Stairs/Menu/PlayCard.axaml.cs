/*
 * Creates its content from XAML and holds no logic here.
 */
using Avalonia.Controls;

namespace Ovra.Games.Stairs.Menu;

public partial class PlayCard : UserControl
{
    public PlayCard() => InitializeComponent();
}
