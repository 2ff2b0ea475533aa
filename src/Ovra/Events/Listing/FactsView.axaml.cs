/*
 * Only loads its markup and keeps no state.
 */
using Avalonia.Controls;

namespace Ovra.Events.Listing;

public partial class FactsView : UserControl
{
    public FactsView() => InitializeComponent();
}
