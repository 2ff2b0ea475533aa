using Avalonia.Controls;

namespace Ovra.Money.Bills;

public partial class BillingView : UserControl
{
    public BillingView() => InitializeComponent();
}
