/*
 * Loads the markup for the bars, with Balance as data context.
 */
using Avalonia.Controls;

namespace Ovra.Home.Earlier;

public partial class BalanceBars : UserControl
{
    public BalanceBars() => InitializeComponent();
}
