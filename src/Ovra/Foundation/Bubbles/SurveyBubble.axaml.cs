/*
 * Loads the markup of the survey bubble; no logic is added here.
 */
using Avalonia.Controls;

namespace Ovra.Foundation.Bubbles;

public partial class SurveyBubble : UserControl
{
    public SurveyBubble() => InitializeComponent();
}
