/*
 * Only loads the control's markup; no logic is added here.
 */
using Avalonia.Controls;

namespace Ovra.Games.Quiz;

public partial class LevelsView : UserControl
{
    public LevelsView() => InitializeComponent();
}
