/*
 * Only loads its markup; no behaviour is added here.
 */
using Avalonia.Controls;

namespace Ovra.Events.Listing;

public partial class ParticipantView : UserControl
{
    public ParticipantView() => InitializeComponent();
}
