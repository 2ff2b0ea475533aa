using Avalonia.Controls;

namespace Ovra.SignIn;

public partial class ValidatePinView : UserControl
{
    public ValidatePinView()
    {
        InitializeComponent();
        Loaded += (_, _) => inputiPIN.Focus();
    }
}
