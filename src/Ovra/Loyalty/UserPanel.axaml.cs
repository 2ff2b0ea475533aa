/*
 * Loads the user panel's XAML markup when the control is constructed.
 */
using Avalonia.Controls;

namespace Ovra.Loyalty;

public partial class UserPanel : UserControl
{
    public UserPanel() => InitializeComponent();
}
