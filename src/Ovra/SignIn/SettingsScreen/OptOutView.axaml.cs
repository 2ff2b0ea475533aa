/*
 * Builds the control from its markup; its constructor does nothing else.
 */
using Avalonia.Controls;

namespace Ovra.SignIn.SettingsScreen;

public partial class OptOutView : UserControl
{
    public OptOutView() => InitializeComponent();
}
