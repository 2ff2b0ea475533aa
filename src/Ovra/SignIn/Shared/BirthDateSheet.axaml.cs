using Avalonia.Controls;

namespace Ovra.SignIn;

public partial class BirthDateSheet : UserControl
{
    public BirthDateSheet() => InitializeComponent();
}
