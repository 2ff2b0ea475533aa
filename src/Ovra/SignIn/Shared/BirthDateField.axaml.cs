using Avalonia.Controls;

namespace Ovra.SignIn;

public partial class BirthDateField : UserControl
{
    public BirthDateField() => InitializeComponent();
}
