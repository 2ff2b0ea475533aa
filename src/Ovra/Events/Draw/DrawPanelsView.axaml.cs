/*
 * Loads the control's markup and adds no logic of its own.
 */
using Avalonia.Controls;

namespace Ovra.Events.Draw;

public partial class DrawPanelsView : UserControl
{
    public DrawPanelsView() => InitializeComponent();
}
