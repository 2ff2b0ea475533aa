/*
 * Loads the markup of the control and does nothing more.
 */
using Avalonia.Controls;

namespace Ovra.Games.Quiz;

public partial class QuestionView : UserControl
{
    public QuestionView() => InitializeComponent();
}
