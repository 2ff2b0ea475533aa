/*
 * Loads its markup when constructed; the tiles come from elsewhere.
 */
using Avalonia.Controls;

namespace Ovra.Events.Listing.Vouchers;

public partial class GalleryView : UserControl
{
    public GalleryView() => InitializeComponent();
}
