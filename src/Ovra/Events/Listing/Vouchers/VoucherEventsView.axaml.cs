using Avalonia.Controls;

namespace Ovra.Events.Listing;

public partial class VoucherEventsView : UserControl
{
    public VoucherEventsView() => InitializeComponent();
}
