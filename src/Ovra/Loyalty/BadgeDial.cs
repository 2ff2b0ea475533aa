/*
 * Shows the badge of the chosen tab and a small coin on a circle round it. Two stickers share the
 * middle, so that the old picture can fade out while the new one fades in. On attaching to the
 * visual tree, pictures and coin are set at once, without movement; after that a change of Tab
 * starts the fade and a change of Angle starts the turn, each with its own Motion.
 */
using Avalonia;
using Avalonia.Controls;
using Avalonia.Media;
using Ovra.Design.Controls;
using Ovra.Design.Touch;

namespace Ovra.Loyalty;

/// <summary>The badge of the tab that is on. It takes the place of the one before, while a small coin travels round it to the tab's angle.</summary>
public sealed class BadgeDial : Panel
{
    public static readonly StyledProperty<RewardTab> TabProperty = AvaloniaProperty.Register<BadgeDial, RewardTab>(nameof(Tab));

    /// <summary>In degrees against the clock; at 0 the coin is at the upper left.</summary>
    public static readonly StyledProperty<double> AngleProperty = AvaloniaProperty.Register<BadgeDial, double>(nameof(Angle));

    const double activeBadgeAnimation = 0.3,
        Orbit = 62;

    readonly Sticker badge = new() { Size = 112, Tilt = 10 },
        previousBadge =
            new()
            {
                Size = 112,
                Tilt = 10,
                Opacity = 0,
            },
        coin = new() { Size = 60, Tilt = -16 };
    readonly TranslateTransform place = new();
    readonly Motion turning,
        fading;
    /// <summary>
    /// The angle at which the coin stands now, also halfway through a turn, so a new turn starts
    /// from there. It is not reduced to one circle and may pass 360.
    /// </summary>
    double shownAngle;

    public BadgeDial()
    {
        turning = new(this);
        fading = new(this);
        coin.RenderTransform = place;
        Children.AddRange([previousBadge, badge, coin]);
    }

    public RewardTab Tab
    {
        get => GetValue(TabProperty);
        set => SetValue(TabProperty, value);
    }
    public double Angle
    {
        get => GetValue(AngleProperty);
        set => SetValue(AngleProperty, value);
    }

    DrawingGroup? Badge =>
        (DrawingGroup?)
            this.FindResource(
                Tab switch
                {
                    RewardTab.Tasks => "S.Star",
                    RewardTab.Favourites => "S.Heart",
                    RewardTab.History => "S.Book",
                    _ => "S.Coin",
                }
            );

    protected override void OnAttachedToVisualTree(VisualTreeAttachmentEventArgs e)
    {
        base.OnAttachedToVisualTree(e);
        badge.Art = Badge;
        coin.Art = (DrawingGroup?)this.FindResource("S.Coin");
        Turn(Angle);
    }

    protected override void OnPropertyChanged(AvaloniaPropertyChangedEventArgs change)
    {
        base.OnPropertyChanged(change);
        // Before attaching there is nothing to animate: OnAttachedToVisualTree takes up the values
        // set until then.
        if (VisualRoot == null)
            return;
        // The remainder picks the shorter way round: from 270 to 0 it gives 90, so the coin goes
        // on to 360 instead of back through 180.
        if (change.Property == AngleProperty)
            turning.Go(shownAngle, shownAngle + Math.IEEERemainder(Angle - shownAngle, 360), activeBadgeAnimation, Turn);
        if (change.Property != TabProperty)
            return;
        // The old picture must be handed over before the next line replaces it.
        previousBadge.Art = badge.Art;
        badge.Art = Badge;
        fading.Go(0, 1, activeBadgeAnimation, part => (badge.Opacity, previousBadge.Opacity) = (part, 1 - part));
    }

    void Turn(double angle)
    {
        // At angle 0 the sum is 135 degrees, which puts the coin about 44 left and 44 up; y is
        // negated because it grows downwards on screen.
        var (sin, cos) = Math.SinCos(double.DegreesToRadians((shownAngle = angle) + 135));
        place.X = Orbit * cos;
        place.Y = -Orbit * sin;
    }
}
