/*
 * Sets up its content from the markup and nothing else.
 */
using Avalonia.Controls;

namespace Ovra.Games.Planets;

public partial class PrizePanels : UserControl
{
    public PrizePanels() => InitializeComponent();
}
