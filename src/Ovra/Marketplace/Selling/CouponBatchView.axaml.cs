using Avalonia.Controls;

namespace Ovra.Marketplace.Selling;

public partial class CouponBatchView : UserControl
{
    public CouponBatchView() => InitializeComponent();
}
