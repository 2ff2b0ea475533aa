/*
 * Code-behind that does nothing but load the control's XAML.
 */
using Avalonia.Controls;

namespace Ovra.Marketplace.HomeTile;

public partial class MarketTile : UserControl
{
    public MarketTile() => InitializeComponent();
}
