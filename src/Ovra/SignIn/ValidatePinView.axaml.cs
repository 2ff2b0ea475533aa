using Avalonia.Controls;

namespace Ovra.SignIn;

public partial class ValidatePinView : UserControl
{
    public ValidatePinView()
    {
        InitializeComponent();
        Loaded += (_, _) => inputiPIN.Focus();
        // Emptied because only another code can help.
        inputiPIN.PropertyChanged += (_, change) =>
        {
            if (change.Property == TextBox.TextProperty && string.IsNullOrEmpty(inputiPIN.Text))
                inputiPIN.Focus();
        };
    }
}
