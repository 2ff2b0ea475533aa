/*
 * Loads the markup of the amount control and adds no behaviour.
 */
using Avalonia.Controls;

namespace Ovra.Offers.Portfolio;

public partial class AmountFigure : UserControl
{
    public AmountFigure() => InitializeComponent();
}
