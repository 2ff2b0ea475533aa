/*
 * Loads the card's markup and adds no behaviour here.
 */
using Avalonia.Controls;

namespace Ovra.Home.Earlier;

public partial class MarketCard : UserControl
{
    public MarketCard() => InitializeComponent();
}
