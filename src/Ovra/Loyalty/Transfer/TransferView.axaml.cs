/*
 * Loads the transfer page's XAML markup when the control is constructed.
 */
using Avalonia.Controls;

namespace Ovra.Loyalty.Transfer;

public partial class TransferView : UserControl
{
    public TransferView() => InitializeComponent();
}
