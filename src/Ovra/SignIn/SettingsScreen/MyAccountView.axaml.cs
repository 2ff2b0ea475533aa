/*
 * Builds the control from its markup and adds nothing to it.
 */
using Avalonia.Controls;

namespace Ovra.SignIn.SettingsScreen;

public partial class MyAccountView : UserControl
{
    public MyAccountView() => InitializeComponent();
}
