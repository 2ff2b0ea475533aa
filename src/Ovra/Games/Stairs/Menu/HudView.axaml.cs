/*
 * Builds the controls from their XAML and adds no logic here.
 */
using Avalonia.Controls;

namespace Ovra.Games.Stairs.Menu;

public partial class HudView : UserControl
{
    public HudView() => InitializeComponent();
}
