using Avalonia.Controls;

namespace Ovra.Events.Listing;

public partial class CatalogueEventsView : UserControl
{
    public CatalogueEventsView() => InitializeComponent();
}
