/*
 * Loads the hero screen's markup through InitializeComponent and nothing more.
 */
using Avalonia.Controls;

namespace Ovra.Bundles.Hero;

public partial class HeroView : UserControl
{
    public HeroView() => InitializeComponent();
}
