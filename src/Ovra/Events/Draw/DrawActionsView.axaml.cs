/*
 * Loads the control's markup and adds no logic of its own.
 */
using Avalonia.Controls;

namespace Ovra.Events.Draw;

public partial class DrawActionsView : UserControl
{
    public DrawActionsView() => InitializeComponent();
}
