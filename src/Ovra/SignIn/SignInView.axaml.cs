using Avalonia.Controls;

namespace Ovra.SignIn;

public partial class SignInView : UserControl
{
    public SignInView()
    {
        InitializeComponent();
        // A number that is too short can be typed on at once.
        hyrOTPButton.Click += (_, _) => inputiMSISDN.Focus();
    }
}
