/*
 * Loads this control's markup and holds no logic of its own.
 */
using Avalonia.Controls;

namespace Ovra.DataMarket.Giving;

public partial class TransferView : UserControl
{
    public TransferView() => InitializeComponent();
}
