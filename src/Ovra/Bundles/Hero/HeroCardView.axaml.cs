/*
 * Loads the bundle card's markup through InitializeComponent and adds no logic.
 */
using Avalonia.Controls;

namespace Ovra.Bundles.Hero;

public partial class HeroCardView : UserControl
{
    public HeroCardView() => InitializeComponent();
}
