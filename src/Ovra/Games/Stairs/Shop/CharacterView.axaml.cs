using Avalonia.Controls;

namespace Ovra.Games.Stairs;

public partial class CharacterView : UserControl
{
    public CharacterView() => InitializeComponent();
}
