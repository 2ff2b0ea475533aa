/*
 * Pauses the story player in its data context when the left button goes down; with any other data
 * context a press does nothing.
 */
using Avalonia.Controls;
using Avalonia.Input;

namespace Ovra.Home.Stories;

/// <summary>What shows a story: a press pauses it.</summary>
public class DashboardStoryButton : Border
{
    protected StoryPlayer? storyController => DataContext as StoryPlayer;

    protected override void OnPointerPressed(PointerPressedEventArgs e)
    {
        base.OnPointerPressed(e);
        if (e.GetCurrentPoint(this).Properties.IsLeftButtonPressed)
            storyController?.PauseStory();
    }
}
