/*
 * Builds the control from its markup, with no logic in code.
 */
using Avalonia.Controls;

namespace Ovra.SignIn;

public partial class PrivacyView : UserControl
{
    public PrivacyView() => InitializeComponent();
}
