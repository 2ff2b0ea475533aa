/*
 * Builds the view from its markup and adds no behaviour.
 */
using Avalonia.Controls;

namespace Ovra.DataMarket.Donating;

public partial class CauseView : UserControl
{
    public CauseView() => InitializeComponent();
}
