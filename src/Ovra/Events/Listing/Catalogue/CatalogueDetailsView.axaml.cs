using Avalonia.Controls;

namespace Ovra.Events.Listing;

public partial class CatalogueDetailsView : UserControl
{
    public CatalogueDetailsView() => InitializeComponent();
}
