/*
 * Builds the control from its markup and adds nothing else.
 */
using Avalonia.Controls;

namespace Ovra.Home;

public partial class HomePanels : UserControl
{
    public HomePanels() => InitializeComponent();
}
