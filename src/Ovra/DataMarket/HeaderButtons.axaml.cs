/*
 * A plain control that loads its markup when constructed.
 */
using Avalonia.Controls;

namespace Ovra.DataMarket;

public partial class HeaderButtons : UserControl
{
    public HeaderButtons() => InitializeComponent();
}
