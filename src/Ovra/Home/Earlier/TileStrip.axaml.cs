/*
 * Loads its markup first, because Bar and tilesHss are used right after.
 */
using Avalonia.Controls;

namespace Ovra.Home.Earlier;

public partial class TileStrip : UserControl
{
    public TileStrip()
    {
        InitializeComponent();
        Bar.Follow(tilesHss);
    }
}
