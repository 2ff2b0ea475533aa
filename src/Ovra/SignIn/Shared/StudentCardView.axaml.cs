using Avalonia.Controls;

namespace Ovra.SignIn;

public partial class StudentCardView : UserControl
{
    public StudentCardView() => InitializeComponent();
}
