/*
 * Creates the control from its markup, without logic of its own.
 */
using Avalonia.Controls;

namespace Ovra.Games.Quiz;

public partial class QuizView : UserControl
{
    public QuizView() => InitializeComponent();
}
