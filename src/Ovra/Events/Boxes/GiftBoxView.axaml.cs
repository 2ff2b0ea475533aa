using Avalonia.Controls;

namespace Ovra.Events.Boxes;

public partial class GiftBoxView : UserControl
{
    public GiftBoxView() => InitializeComponent();
}
