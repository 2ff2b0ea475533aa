using Avalonia.Controls;

namespace Ovra.Events.Listing;

public partial class VotingView : UserControl
{
    public VotingView() => InitializeComponent();
}
