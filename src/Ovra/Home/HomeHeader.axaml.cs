/*
 * Builds the control from its markup and adds no behaviour.
 */
using Avalonia.Controls;

namespace Ovra.Home;

public partial class HomeHeader : UserControl
{
    public HomeHeader() => InitializeComponent();
}
