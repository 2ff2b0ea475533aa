/*
 * Shows the balance tile, built from the markup that belongs to it.
 */
using Avalonia.Controls;

namespace Ovra.Home;

public partial class BalanceTile : UserControl
{
    public BalanceTile() => InitializeComponent();
}
