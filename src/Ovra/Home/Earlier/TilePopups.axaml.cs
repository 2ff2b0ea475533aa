/*
 * An items control that keeps the theme of ItemsControl, because Avalonia finds themes by style
 * key.
 */
using Avalonia.Controls;

namespace Ovra.Home.Earlier;

public partial class TilePopups : ItemsControl
{
    public TilePopups() => InitializeComponent();

    protected override Type StyleKeyOverride => typeof(ItemsControl);
}
