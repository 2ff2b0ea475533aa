using Avalonia.Controls;
using Avalonia.Threading;

namespace Ovra.Money.Recharge;

public partial class RechargeView : UserControl
{
    public RechargeView()
    {
        InitializeComponent();
        // In a low window the field appears out of sight; the focus scrolls to it.
        otherAmount.PropertyChanged += (_, e) =>
        {
            if (e.Property == IsVisibleProperty && otherAmount.IsVisible)
                Dispatcher.UIThread.Post(() => otherAmount.Focus(), DispatcherPriority.Loaded);
        };
    }
}
