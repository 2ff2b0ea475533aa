using Avalonia.Controls;

namespace Ovra.Home;

/// <summary>The ink below a home screen, with the background picture.</summary>
public partial class HomeGround : UserControl
{
    public HomeGround() => InitializeComponent();
}
