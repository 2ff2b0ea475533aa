/*
 * Loads the markup of LoveBoxView when an instance is created.
 */
using Avalonia.Controls;

namespace Ovra.Events.Boxes;

public partial class LoveBoxView : UserControl
{
    public LoveBoxView() => InitializeComponent();
}
