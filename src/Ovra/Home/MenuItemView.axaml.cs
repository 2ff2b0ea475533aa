/*
 * Loads the markup of this control and adds no behaviour.
 */
using Avalonia.Controls;

namespace Ovra.Home;

public partial class MenuItemView : UserControl
{
    public MenuItemView() => InitializeComponent();
}
