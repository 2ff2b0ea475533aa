/*
 * Builds the control from its markup and adds no behaviour.
 */
using Avalonia.Controls;

namespace Ovra.Games.Quiz;

public partial class FinishedView : UserControl
{
    public FinishedView() => InitializeComponent();
}
