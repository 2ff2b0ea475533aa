/*
 * Loads its markup when constructed and holds no list logic.
 */
using Avalonia.Controls;

namespace Ovra.Events.Listing.Vouchers;

public partial class VoucherEventsView : UserControl
{
    public VoucherEventsView() => InitializeComponent();
}
