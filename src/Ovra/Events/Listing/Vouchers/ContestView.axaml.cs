using Avalonia.Controls;

namespace Ovra.Events.Listing;

public partial class ContestView : UserControl
{
    public ContestView() => InitializeComponent();
}
