using Avalonia.Controls;

namespace Ovra.SignIn;

public partial class SignInView : UserControl
{
    public SignInView() => InitializeComponent();
}
