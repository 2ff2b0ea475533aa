/*
 * Builds the control from its markup, with no handlers added here.
 */
using Avalonia.Controls;

namespace Ovra.SignIn.SettingsScreen;

public partial class EditProfileView : UserControl
{
    public EditProfileView() => InitializeComponent();
}
