using Avalonia.Controls;

namespace Ovra.Foundation.Updates;

/// <summary>The panel that offers a newer app.</summary>
public partial class AppUpdateView : UserControl
{
    public AppUpdateView() => InitializeComponent();
}
