/*
 * Builds the view from its markup; Showing sets its DataContext.
 */
using Avalonia.Controls;

namespace Ovra.DataMarket;

public partial class DataMarketView : UserControl
{
    public DataMarketView() => InitializeComponent();
}
