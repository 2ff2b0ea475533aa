/*
 * Shows the bottom menu, built from the markup that belongs to it.
 */
using Avalonia.Controls;

namespace Ovra.Home;

public partial class BottomMenu : UserControl
{
    public BottomMenu() => InitializeComponent();
}
