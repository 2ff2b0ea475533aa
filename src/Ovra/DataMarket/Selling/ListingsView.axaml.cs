/*
 * Constructs the control from its markup, with no further logic.
 */
using Avalonia.Controls;

namespace Ovra.DataMarket.Selling;

public partial class ListingsView : UserControl
{
    public ListingsView() => InitializeComponent();
}
