/*
 * Only loads the markup that makes up this control.
 */
using Avalonia.Controls;

namespace Ovra.DataMarket;

public partial class SlimTransferView : UserControl
{
    public SlimTransferView() => InitializeComponent();
}
