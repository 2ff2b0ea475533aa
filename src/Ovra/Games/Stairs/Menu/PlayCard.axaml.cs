using Avalonia.Controls;

namespace Ovra.Games.Stairs;

public partial class PlayCard : UserControl
{
    public PlayCard() => InitializeComponent();
}
