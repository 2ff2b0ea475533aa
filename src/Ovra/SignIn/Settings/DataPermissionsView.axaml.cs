/*
 * Builds the control from its markup and keeps no state here.
 */
using Avalonia.Controls;

namespace Ovra.SignIn;

public partial class DataPermissionsView : UserControl
{
    public DataPermissionsView() => InitializeComponent();
}
