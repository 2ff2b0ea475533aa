using Avalonia.Controls;

namespace Ovra.Events.Listing;

public partial class WinnersView : UserControl
{
    public WinnersView() => InitializeComponent();
}
