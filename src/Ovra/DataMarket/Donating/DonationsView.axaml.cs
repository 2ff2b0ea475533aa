/*
 * Builds the view from its markup and adds no behaviour.
 */
using Avalonia.Controls;

namespace Ovra.DataMarket.Donating;

public partial class DonationsView : UserControl
{
    public DonationsView() => InitializeComponent();
}
