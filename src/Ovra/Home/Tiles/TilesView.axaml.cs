/*
 * Loads the markup, then makes the bar of names follow the pages.
 */
using Avalonia.Controls;

namespace Ovra.Home.Tiles;

public partial class TilesView : UserControl
{
    public TilesView()
    {
        InitializeComponent();
        Bar.Follow(HSSContent);
    }
}
