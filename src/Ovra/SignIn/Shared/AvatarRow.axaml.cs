/*
 * Builds the avatar row from its markup and does nothing else.
 */
using Avalonia.Controls;

namespace Ovra.SignIn.Shared;

public partial class AvatarRow : UserControl
{
    public AvatarRow() => InitializeComponent();
}
