using Avalonia.Controls;

namespace Ovra.SignIn;

public partial class AvatarRow : UserControl
{
    public AvatarRow() => InitializeComponent();
}
