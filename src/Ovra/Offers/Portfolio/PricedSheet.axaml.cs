using Avalonia.Controls;

namespace Ovra.Offers.Portfolio;

public partial class PricedSheet : UserControl
{
    public PricedSheet() => InitializeComponent();
}
