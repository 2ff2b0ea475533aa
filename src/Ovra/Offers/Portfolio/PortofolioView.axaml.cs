/*
 * Loads the control's markup and adds no behaviour of its own.
 */
using Avalonia.Controls;

namespace Ovra.Offers.Portfolio;

public partial class PortofolioView : UserControl
{
    public PortofolioView() => InitializeComponent();
}
