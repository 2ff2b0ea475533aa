/*
 * Loads the receipt's XAML and adds no behaviour of its own.
 */
using Avalonia.Controls;

namespace Ovra.Bundles.Buying;

public partial class ReceiptView : UserControl
{
    public ReceiptView() => InitializeComponent();
}
