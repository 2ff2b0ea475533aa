/*
 * Loads the markup of LadderView when an instance is created.
 */
using Avalonia.Controls;

namespace Ovra.Events.Boxes;

public partial class LadderView : UserControl
{
    public LadderView() => InitializeComponent();
}
