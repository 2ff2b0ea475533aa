/*
 * Only loads its markup; voting itself is handled elsewhere.
 */
using Avalonia.Controls;

namespace Ovra.Events.Listing.Catalogue;

public partial class VotingView : UserControl
{
    public VotingView() => InitializeComponent();
}
