/*
 * Loads its markup when constructed; ranking is done elsewhere.
 */
using Avalonia.Controls;

namespace Ovra.Events.Listing.Vouchers;

public partial class WinnersView : UserControl
{
    public WinnersView() => InitializeComponent();
}
