using Avalonia.Input;
using Avalonia.Layout;
using Ovra.Design.Touch;

namespace Ovra.Home.Stories;

/// <summary>
/// The surface of a story. Let go after a press, it goes on to the next story, or back on the left third; dragged down, it
/// pulls the story with it.
/// </summary>
public sealed class DashboardStoryV3Button : DashboardStoryButton
{
    readonly Drag drag;
    double pressedAt = -1,
        pulled;

    public DashboardStoryV3Button() =>
        GestureRecognizers.Add(
            drag = new Drag
            {
                Axis = Orientation.Vertical,
                Began = () =>
                {
                    pressedAt = -1;
                    pulled = 0;
                },
                Moved = by =>
                {
                    pulled += by;
                    // It resists, so that a story does not go by accident.
                    storyController?.OnStoryScrolled(Math.Max(0, pulled) * 0.5 / Bounds.Height);
                },
                Ended = _ => storyController?.OnEndDrag(),
            }
        );

    protected override void OnPointerPressed(PointerPressedEventArgs e)
    {
        base.OnPointerPressed(e);
        if (e.GetCurrentPoint(this).Properties.IsLeftButtonPressed)
            pressedAt = e.GetPosition(this).X;
    }

    protected override void OnPointerReleased(PointerReleasedEventArgs e)
    {
        base.OnPointerReleased(e);
        if (pressedAt < 0)
            return;
        var back = pressedAt < Bounds.Width / 3;
        pressedAt = -1;
        if (back)
            storyController?.OpenPreviousStory();
        else
            storyController?.OpenNextStory(openedByUser: true);
    }

    protected override void OnPointerCaptureLost(PointerCaptureLostEventArgs e)
    {
        base.OnPointerCaptureLost(e);
        if (pressedAt < 0)
            return;
        pressedAt = -1;
        // The drag lets the story go on when it ends. If something else has taken the finger, it must not stand still for ever.
        if (!drag.IsUnderWay)
            storyController?.PlayStory();
    }
}
