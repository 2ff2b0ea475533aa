/*
 * Only loads its markup; the class adds no logic.
 */
using Avalonia.Controls;

namespace Ovra.Events.Listing;

public partial class EventListView : UserControl
{
    public EventListView() => InitializeComponent();
}
