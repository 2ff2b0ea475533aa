/*
 * Only loads its markup; no logic is added here.
 */
using Avalonia.Controls;

namespace Ovra.Events.Listing.Catalogue;

public partial class CatalogueDetailsView : UserControl
{
    public CatalogueDetailsView() => InitializeComponent();
}
