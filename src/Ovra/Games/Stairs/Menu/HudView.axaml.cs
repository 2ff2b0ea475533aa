using Avalonia.Controls;

namespace Ovra.Games.Stairs;

public partial class HudView : UserControl
{
    public HudView() => InitializeComponent();
}
