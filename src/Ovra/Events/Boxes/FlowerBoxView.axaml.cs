using Avalonia.Controls;

namespace Ovra.Events.Boxes;

public partial class FlowerBoxView : UserControl
{
    public FlowerBoxView() => InitializeComponent();
}
