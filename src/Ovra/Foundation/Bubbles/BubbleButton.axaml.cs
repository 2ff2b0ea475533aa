/*
 * Loads the bubble button's markup; the control adds no logic in code.
 */
using Avalonia.Controls;

namespace Ovra.Foundation.Bubbles;

public partial class BubbleButton : UserControl
{
    public BubbleButton() => InitializeComponent();
}
