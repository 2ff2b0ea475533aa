using Avalonia.Controls;

namespace Ovra.Home.Stories;

/// <summary>The partners' circles on the home screen.</summary>
public partial class StoryStrip : UserControl
{
    public StoryStrip() => InitializeComponent();
}
