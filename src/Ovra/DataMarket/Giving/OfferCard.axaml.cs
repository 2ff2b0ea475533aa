/*
 * Loads the markup of one control and adds no behaviour.
 */
using Avalonia.Controls;

namespace Ovra.DataMarket.Giving;

public partial class OfferCard : UserControl
{
    public OfferCard() => InitializeComponent();
}
