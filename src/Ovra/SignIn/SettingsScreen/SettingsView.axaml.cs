/*
 * Builds the settings control from its markup, and bundles the controllers of the screen in one
 * record.
 */
using Avalonia.Controls;

namespace Ovra.SignIn.SettingsScreen;

public partial class SettingsView : UserControl
{
    public SettingsView() => InitializeComponent();
}

/// <summary>The areas of the settings screen.</summary>
public sealed record SettingsScene(navManager Nav, MyAccountController Account, EditAccountController Edit, AppUpdateChecker Update);
