using System.ComponentModel;
using Avalonia;
using Avalonia.Interactivity;
using Avalonia.Media;
using Ovra.Design.Controls;

namespace Ovra.Home.Stories;

/// <summary>The story on show, over the whole screen. It shrinks and rounds its corners while it is pulled down.</summary>
public partial class StoryLayer : Layer
{
    readonly TranslateTransform place = new();
    readonly ScaleTransform size = new();
    StoryPlayer? player;

    public StoryLayer()
    {
        InitializeComponent();
        Card.RenderTransform = new TransformGroup { Children = { size, place } };
        Card.DataContextChanged += (_, _) => Follow(Card.DataContext as StoryPlayer);
    }

    protected override Type StyleKeyOverride => typeof(Layer);

    public override void Dismiss() => (DataContext as StoryFeed)?.GoBack();

    void Close(object? sender, RoutedEventArgs e) => Dismiss();

    void Follow(StoryPlayer? next)
    {
        player?.PropertyChanged -= Pull;
        player = next;
        player?.PropertyChanged += Pull;
        Pull(null, new(nameof(StoryPlayer.Pulled)));
    }

    void Pull(object? sender, PropertyChangedEventArgs e)
    {
        if (e.PropertyName != nameof(StoryPlayer.Pulled)) return;
        var pulled = player?.Pulled ?? 0;
        place.Y = pulled * Bounds.Height;
        size.ScaleX = size.ScaleY = Math.Max(0.85, 1 - 2.5 * pulled);
        Card.CornerRadius = new(Math.Min(650 * pulled, 32));
    }

    protected override void OnDetachedFromVisualTree(VisualTreeAttachmentEventArgs e)
    {
        base.OnDetachedFromVisualTree(e);
        Follow(null);
    }
}
