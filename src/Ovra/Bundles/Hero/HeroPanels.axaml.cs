/*
 * Loads the hero panels' markup through InitializeComponent, with no further logic.
 */
using Avalonia.Controls;

namespace Ovra.Bundles.Hero;

public partial class HeroPanels : UserControl
{
    public HeroPanels() => InitializeComponent();
}
