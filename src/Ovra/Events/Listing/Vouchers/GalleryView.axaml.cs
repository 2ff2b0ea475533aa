using Avalonia.Controls;

namespace Ovra.Events.Listing;

public partial class GalleryView : UserControl
{
    public GalleryView() => InitializeComponent();
}
