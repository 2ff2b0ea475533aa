/*
 * Builds the buying view from its markup and adds no behaviour.
 */
using Avalonia.Controls;

namespace Ovra.DataMarket.Buying;

public partial class BuyView : UserControl
{
    public BuyView() => InitializeComponent();
}
