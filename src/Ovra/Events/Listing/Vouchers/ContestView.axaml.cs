/*
 * Only loads its markup and adds nothing else.
 */
using Avalonia.Controls;

namespace Ovra.Events.Listing.Vouchers;

public partial class ContestView : UserControl
{
    public ContestView() => InitializeComponent();
}
