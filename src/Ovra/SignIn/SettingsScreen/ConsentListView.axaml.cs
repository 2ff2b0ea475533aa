/*
 * Builds the list control from its markup and adds no logic.
 */
using Avalonia.Controls;

namespace Ovra.SignIn.SettingsScreen;

public partial class ConsentListView : UserControl
{
    public ConsentListView() => InitializeComponent();
}
