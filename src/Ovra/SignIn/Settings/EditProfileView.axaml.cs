/*
 * Builds the control from its markup, with no handlers added here.
 */
using Avalonia.Controls;

namespace Ovra.SignIn;

public partial class EditProfileView : UserControl
{
    public EditProfileView() => InitializeComponent();
}
