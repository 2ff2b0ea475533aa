using Avalonia.Controls;

namespace Ovra.Events.Listing;

public partial class EventDetailsView : UserControl
{
    public EventDetailsView() => InitializeComponent();
}
