using Avalonia.Controls;

namespace Ovra.Events;

public partial class TimeLeftView : UserControl
{
    public TimeLeftView() => InitializeComponent();
}
