/*
 * Loads the markup; MainMenuDavuzEzedPanel creates it and supplies the DataContext.
 */
using Avalonia.Controls;

namespace Ovra.Home.Teasers;

public partial class MostSoldView : UserControl
{
    public MostSoldView() => InitializeComponent();
}
