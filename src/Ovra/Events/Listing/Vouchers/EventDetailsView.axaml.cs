/*
 * Loads its markup when constructed and adds no logic itself.
 */
using Avalonia.Controls;

namespace Ovra.Events.Listing.Vouchers;

public partial class EventDetailsView : UserControl
{
    public EventDetailsView() => InitializeComponent();
}
