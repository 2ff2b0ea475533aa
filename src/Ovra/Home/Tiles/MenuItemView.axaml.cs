/*
 * Loads the entry's markup and adds no behaviour of its own.
 */
using Avalonia.Controls;

namespace Ovra.Home.Tiles;

public partial class MenuItemView : UserControl
{
    public MenuItemView() => InitializeComponent();
}
