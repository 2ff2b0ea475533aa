/*
 * Loads the history tab's markup; it adds no behaviour of its own.
 */
using Avalonia.Controls;

namespace Ovra.Loyalty.History;

public partial class HistoryView : UserControl
{
    public HistoryView() => InitializeComponent();
}
