/*
 * Builds the control from its markup and adds no logic.
 */
using Avalonia.Controls;

namespace Ovra.SignIn;

public partial class IdCardView : UserControl
{
    public IdCardView() => InitializeComponent();
}
