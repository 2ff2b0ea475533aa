/*
 * Loads the menu bar's markup and adds no behaviour here.
 */
using Avalonia.Controls;

namespace Ovra.Foundation.Menu;

public partial class BottomMenu : UserControl
{
    public BottomMenu() => InitializeComponent();
}
