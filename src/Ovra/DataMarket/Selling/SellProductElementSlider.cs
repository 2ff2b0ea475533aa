/*
 * Moves its child sideways with a horizontal drag and runs a command once it has gone far enough.
 * Drag steps add up in one translation, and when the drag ends or IsHeld changes, an animation
 * takes the row to its resting place: open while held, otherwise closed. The row never sets IsHeld
 * itself, so whoever handles the command has to set and clear it.
 */
using System.Windows.Input;
using Avalonia;
using Avalonia.Controls;
using Avalonia.Layout;
using Avalonia.Media;
using Ovra.Design.Touch;

namespace Ovra.DataMarket.Selling;

/// <summary>A row that slides to the left. A fifth of the way it runs its command, and stays open for as long as it is held.</summary>
public sealed class SellProductElementSlider : Decorator
{
    /// <summary>
    /// Shares of the row's width: at 300 wide the command runs from 60 to the left, and a held row
    /// rests at 66.
    /// </summary>
    const double Threshold = 0.2,
        Open = 0.22;

    public static readonly StyledProperty<ICommand?> CommandProperty = Button.CommandProperty.AddOwner<SellProductElementSlider>();
    public static readonly StyledProperty<bool> IsHeldProperty = AvaloniaProperty.Register<SellProductElementSlider, bool>(nameof(IsHeld));

    readonly TranslateTransform place = new();
    readonly Motion motion;

    public SellProductElementSlider()
    {
        // Must exist before the Drag is built, which binds motion.Stop to it.
        motion = new(this);
        RenderTransform = place;
        GestureRecognizers.Add(
            new Drag
            {
                Axis = Orientation.Horizontal,
                Wants = way => way < 0 && !IsHeld,
                Began = motion.Stop,
                Moved = ActivateProductCancel,
                Ended = _ => ResetSlider(),
            }
        );
    }

    public ICommand? Command
    {
        get => GetValue(CommandProperty);
        set => SetValue(CommandProperty, value);
    }
    public bool IsHeld
    {
        get => GetValue(IsHeldProperty);
        set => SetValue(IsHeldProperty, value);
    }

    void ActivateProductCancel(double by)
    {
        // Once the row is held, the rest of the same drag neither moves it nor runs the command
        // again.
        if (IsHeld)
            return;
        // Capped at 0, so a drag back cannot push the row to the right of its place.
        place.X = Math.Min(0, place.X + by);
        if (-place.X >= Threshold * Bounds.Width)
            Command?.Execute(null);
    }

    void ResetSlider()
    {
        if (IsHeld)
            Slide(-Open * Bounds.Width);
        else
            ResetSliderin();
    }

    void ResetSliderin() => Slide(0);

    void Slide(double to) => motion.Go(place.X, to, 0.18, x => place.X = x);

    protected override void OnPropertyChanged(AvaloniaPropertyChangedEventArgs change)
    {
        base.OnPropertyChanged(change);
        if (change.Property == IsHeldProperty)
            ResetSlider();
    }
}
