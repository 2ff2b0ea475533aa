/*
 * Sets the control up from its markup and nothing else.
 */
using Avalonia.Controls;

namespace Ovra.Games.Quiz;

public partial class StartView : UserControl
{
    public StartView() => InitializeComponent();
}
