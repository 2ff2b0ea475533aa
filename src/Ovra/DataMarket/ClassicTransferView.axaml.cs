/*
 * Builds the view from its markup; its DataContext is a VidedEvizor.
 */
using Avalonia.Controls;

namespace Ovra.DataMarket;

public partial class ClassicTransferView : UserControl
{
    public ClassicTransferView() => InitializeComponent();
}
