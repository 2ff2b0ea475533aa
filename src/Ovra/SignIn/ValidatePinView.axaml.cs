using Avalonia.Controls;

namespace Ovra.SignIn;

public partial class ValidatePinView : UserControl
{
    public ValidatePinView()
    {
        InitializeComponent();
        Loaded += (_, _) => inputiPIN.Focus();
        // Whatever comes of it, the next thing to do is to type a code.
        validatePinBtn.Click += (_, _) => inputiPIN.Focus();
        resendPinBtn.Click += (_, _) => inputiPIN.Focus();
    }
}
