/*
 * Loads the balance row's XAML markup when the control is constructed.
 */
using Avalonia.Controls;

namespace Ovra.Marketplace.Browsing;

public partial class BalanceRow : UserControl
{
    public BalanceRow() => InitializeComponent();
}
