/*
 * A control whose code does nothing but load its markup.
 */
using Avalonia.Controls;

namespace Ovra.DataMarket.Giving;

public partial class HistoryView : UserControl
{
    public HistoryView() => InitializeComponent();
}
