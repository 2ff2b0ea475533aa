using Avalonia.Controls;

namespace Ovra.Home.Tiles;

/// <summary>What a tap on a tile can open over the home screen.</summary>
public partial class TilePanels : UserControl
{
    public TilePanels() => InitializeComponent();
}
