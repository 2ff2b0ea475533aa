/*
 * Sets up the control from its markup and nothing more.
 */
using Avalonia.Controls;

namespace Ovra.DataMarket;

public partial class TransferMainView : UserControl
{
    public TransferMainView() => InitializeComponent();
}
