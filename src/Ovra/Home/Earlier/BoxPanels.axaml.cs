/*
 * Loads the panels' markup and adds no behaviour here.
 */
using Avalonia.Controls;

namespace Ovra.Home.Earlier;

public partial class BoxPanels : UserControl
{
    public BoxPanels() => InitializeComponent();
}
