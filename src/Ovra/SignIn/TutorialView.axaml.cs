/*
 * Builds the tutorial view from its markup and does nothing else.
 */
using Avalonia.Controls;

namespace Ovra.SignIn;

public partial class TutorialView : UserControl
{
    public TutorialView() => InitializeComponent();
}
