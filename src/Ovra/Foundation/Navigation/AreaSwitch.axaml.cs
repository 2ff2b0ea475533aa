using Avalonia.Controls;

namespace Ovra.Foundation.Navigation;

/// <summary>Leads from the marketplace to the data market and back. Both have it in their header.</summary>
public partial class AreaSwitch : UserControl
{
    public AreaSwitch() => InitializeComponent();
}
