/*
 * Loads the tile's markup and adds no behaviour here.
 */
using Avalonia.Controls;

namespace Ovra.Home.Earlier;

public partial class MarketTile : UserControl
{
    public MarketTile() => InitializeComponent();
}
