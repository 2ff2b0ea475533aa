/*
 * Loads the wheel screen's markup; the view has no logic of its own.
 */
using Avalonia.Controls;

namespace Ovra.Events.Wheel;

public partial class SpinTheWheelView : UserControl
{
    public SpinTheWheelView() => InitializeComponent();
}
