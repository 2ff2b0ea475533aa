using Avalonia.Controls;

namespace Ovra.Foundation.Errors;

/// <summary>What every screen shows while it asks a backend, and when that fails.</summary>
public partial class RequestPanels : UserControl
{
    public RequestPanels() => InitializeComponent();
}
