/*
 * Loads the markup; MainMenuVidedEvizorPanel is its DataContext and supplies the rates.
 */
using Avalonia.Controls;

namespace Ovra.Home.Teasers;

public partial class VidedEvizorView : UserControl
{
    public VidedEvizorView() => InitializeComponent();
}
