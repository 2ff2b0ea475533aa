/*
 * Loads the markup of the view that shows an OldestHome.
 */
using Avalonia.Controls;

namespace Ovra.Home.Earlier;

public partial class NewMMView : UserControl
{
    public NewMMView() => InitializeComponent();
}
