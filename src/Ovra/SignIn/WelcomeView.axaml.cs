using Avalonia.Controls;

namespace Ovra.SignIn;

public partial class WelcomeView : UserControl
{
    public WelcomeView() => InitializeComponent();
}
