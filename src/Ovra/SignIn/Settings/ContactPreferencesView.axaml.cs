/*
 * Builds the control from its markup; no behaviour is added here.
 */
using Avalonia.Controls;

namespace Ovra.SignIn;

public partial class ContactPreferencesView : UserControl
{
    public ContactPreferencesView() => InitializeComponent();
}
