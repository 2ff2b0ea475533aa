/*
 * Loads its markup when constructed and holds no other logic.
 */
using Avalonia.Controls;

namespace Ovra.Games.Planets;

public partial class LessonsView : UserControl
{
    public LessonsView() => InitializeComponent();
}
