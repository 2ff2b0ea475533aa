using Avalonia.Controls;

namespace Ovra.Events;

public partial class PassView : UserControl
{
    public PassView() => InitializeComponent();
}
