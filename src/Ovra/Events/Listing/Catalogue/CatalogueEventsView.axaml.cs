/*
 * Only loads its markup; no state is kept here.
 */
using Avalonia.Controls;

namespace Ovra.Events.Listing.Catalogue;

public partial class CatalogueEventsView : UserControl
{
    public CatalogueEventsView() => InitializeComponent();
}
