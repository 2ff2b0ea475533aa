/*
 * Animates a control's RenderTransform when one of its attached boolean properties changes to
 * true. The static constructor ties each property to a duration, an easing and a pose, and Play
 * turns these into a class handler that runs a Motion on the control. A pose takes the share of
 * the way still left, 1 at the start and 0 at the end. The handler overwrites any RenderTransform
 * the control had.
 */
using Avalonia;
using Avalonia.Animation.Easings;
using Avalonia.Controls;
using Avalonia.Media;
using Ovra.Design.Touch;

namespace Ovra.Games;

/// <summary>Ways for a control to come in. Each plays whenever its property turns true.</summary>
public static class Entrance
{
    public static readonly AttachedProperty<bool> PopsProperty = AvaloniaProperty.RegisterAttached<Control, bool>("Pops", typeof(Entrance));
    public static readonly AttachedProperty<bool> RisesProperty = AvaloniaProperty.RegisterAttached<Control, bool>(
        "Rises",
        typeof(Entrance)
    );
    public static readonly AttachedProperty<bool> WhirlsProperty = AvaloniaProperty.RegisterAttached<Control, bool>(
        "Whirls",
        typeof(Entrance)
    );

    static Entrance()
    {
        // Starts at scale 0.6. BackEaseOut passes 1 before it settles, so left turns negative for
        // a while and the control grows slightly beyond its full size.
        Play(PopsProperty, 0.36, new BackEaseOut(), left => Matrix.CreateScale(1 - 0.4 * left, 1 - 0.4 * left));
        Play(RisesProperty, 0.4, new CubicEaseOut(), left => Matrix.CreateTranslation(0, 320 * left));
        Play(
            WhirlsProperty,
            0.9,
            new BackEaseOut(),
            left => Matrix.CreateScale(1 - 0.7 * left, 1 - 0.7 * left) * Matrix.CreateRotation(-2 * left)
        );
    }

    /// <param name="pose">For the share of the way that is left.</param>
    static void Play(AttachedProperty<bool> property, double seconds, Easing easing, Func<double, Matrix> pose) =>
        property.Changed.AddClassHandler<Control>(
            (control, change) =>
            {
                // A change to false plays nothing, but it is needed before the entrance can play
                // again.
                if (!change.GetNewValue<bool>())
                    return;
                var place = new MatrixTransform(pose(1));
                var gone = 0.0;
                control.RenderTransform = place;
                new Motion(control).Run(time =>
                {
                    gone += time;
                    // A step that overshoots the duration lands exactly on the identity.
                    place.Matrix = gone < seconds ? pose(1 - easing.Ease(gone / seconds)) : Matrix.Identity;
                    return gone < seconds;
                });
            }
        );

    public static bool GetPops(Control control) => control.GetValue(PopsProperty);

    public static void SetPops(Control control, bool value) => control.SetValue(PopsProperty, value);

    public static bool GetRises(Control control) => control.GetValue(RisesProperty);

    public static void SetRises(Control control, bool value) => control.SetValue(RisesProperty, value);

    public static bool GetWhirls(Control control) => control.GetValue(WhirlsProperty);

    public static void SetWhirls(Control control, bool value) => control.SetValue(WhirlsProperty, value);
}
