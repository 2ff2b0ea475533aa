/*
 * Loads the markup of this control and adds no behaviour.
 */
using Avalonia.Controls;

namespace Ovra.Home.Stories;

public partial class SingleStoryView : UserControl
{
    public SingleStoryView() => InitializeComponent();
}
