/*
 * Builds the control from its markup; its constructor does nothing else.
 */
using Avalonia.Controls;

namespace Ovra.SignIn;

public partial class OptOutView : UserControl
{
    public OptOutView() => InitializeComponent();
}
