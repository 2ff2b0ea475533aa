/*
 * Code-behind that does nothing but load the control's XAML.
 */
using Avalonia.Controls;

namespace Ovra.Marketplace.Details;

public partial class EarlierMarketView : UserControl
{
    public EarlierMarketView() => InitializeComponent();
}
