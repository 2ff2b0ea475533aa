/*
 * Draws the player in the card's data context and turns its Pulled value into a shift, a scale and
 * rounded corners. Follow moves the subscription from one player to the next, Pull applies the
 * value, and Cover hides the screen below while the story fully hides it. Cover runs after every
 * change of player, pull or opening, since its answer depends on all of them.
 */
using System.ComponentModel;
using Avalonia;
using Avalonia.Controls;
using Avalonia.Interactivity;
using Avalonia.Media;
using Avalonia.Threading;
using Ovra.Design.Controls;

namespace Ovra.Home.Stories;

/// <summary>The story on show, over the whole screen. It shrinks and rounds its corners while it is pulled down.</summary>
public partial class StoryLayer : Layer
{
    public static readonly StyledProperty<Control?> BelowProperty = AvaloniaProperty.Register<StoryLayer, Control?>(nameof(Below));

    static readonly TimeSpan Arriving = TimeSpan.FromMilliseconds(300);

    readonly TranslateTransform place = new();
    readonly ScaleTransform size = new();
    StoryPlayer? player;
    bool hasArrived;

    public StoryLayer()
    {
        InitializeComponent();
        // Scaling comes before moving, so the shift is not scaled down with the card.
        Card.RenderTransform = new TransformGroup { Children = { size, place } };
        Card.DataContextChanged += (_, _) => Follow(Card.DataContext as StoryPlayer);
    }

    protected override Type StyleKeyOverride => typeof(Layer);

    /// <summary>The screen that it covers. That need not be drawn again for each picture of a video.</summary>
    public Control? Below
    {
        get => GetValue(BelowProperty);
        set => SetValue(BelowProperty, value);
    }

    public override void Dismiss() => (DataContext as StoryFeed)?.GoBack();

    void Close(object? sender, RoutedEventArgs e) => Dismiss();

    void Follow(StoryPlayer? next)
    {
        // The old player is let go first, so that only the current one can move the card.
        player?.PropertyChanged -= Pull;
        player = next;
        player?.PropertyChanged += Pull;
        // Called by hand, because a new player brings its own value without announcing a change;
        // no player counts as 0.
        Pull(null, new(nameof(StoryPlayer.Pulled)));
    }

    void Pull(object? sender, PropertyChangedEventArgs e)
    {
        if (e.PropertyName != nameof(StoryPlayer.Pulled))
            return;
        // Pulled is a fraction of the layer's height. At 0.04 the scale is 1 - 0.1 = 0.9 and the
        // corner radius 26; from 0.06 on the scale stays at 0.85, and the radius stops at 32
        // slightly earlier.
        var pulled = player?.Pulled ?? 0;
        place.Y = pulled * Bounds.Height;
        size.ScaleX = size.ScaleY = Math.Max(0.85, 1 - 2.5 * pulled);
        Card.CornerRadius = new(Math.Min(650 * pulled, 32));
        Cover();
    }

    protected override void OnPropertyChanged(AvaloniaPropertyChangedEventArgs change)
    {
        base.OnPropertyChanged(change);
        if (change.Property != IsOpenProperty)
            return;
        // Reset on opening and on closing, so the screen below is visible during both movements.
        hasArrived = false;
        Cover();
        if (IsOpen)
            DispatcherTimer.RunOnce(
                () =>
                {
                    // Read again after the 300 milliseconds, because the layer may have been
                    // closed in the meantime.
                    hasArrived = IsOpen;
                    Cover();
                },
                Arriving
            );
    }

    void Cover()
    {
        // The slightest pull uncovers the screen below, since the shrunken card no longer hides
        // its edges.
        var covers = hasArrived && player is { Pulled: 0 };
        Classes.Set("covers", covers);
        Below?.Opacity = covers ? 0 : 1;
    }

    protected override void OnDetachedFromVisualTree(VisualTreeAttachmentEventArgs e)
    {
        base.OnDetachedFromVisualTree(e);
        // Ends the subscription, so the player no longer refers to this layer, and gives the
        // screen below its opacity back.
        Follow(null);
    }
}
