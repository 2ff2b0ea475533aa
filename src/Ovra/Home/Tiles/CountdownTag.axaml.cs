/*
 * Loads the tag's markup and adds no logic to it.
 */
using Avalonia.Controls;

namespace Ovra.Home.Tiles;

public partial class CountdownTag : UserControl
{
    public CountdownTag() => InitializeComponent();
}
