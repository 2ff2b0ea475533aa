/*
 * Loads its markup; the scene factory supplies its DataContext.
 */
using Avalonia.Controls;

namespace Ovra.Games.Planets;

public partial class PlanetGameView : UserControl
{
    public PlanetGameView() => InitializeComponent();
}
