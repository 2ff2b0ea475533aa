using Avalonia;
using Avalonia.Controls;
using Avalonia.Media;
using Ovra.Platform;

namespace Ovra.Foundation.Video;

/// <summary>Shows a video or what the camera sees, whole and as large as fits. Before its first picture, and without a player, the still stays.</summary>
public sealed class VideoView : Control
{
    public static readonly StyledProperty<IMovingPicture?> VideoProperty = AvaloniaProperty.Register<VideoView, IMovingPicture?>(
        nameof(Video)
    );
    public static readonly StyledProperty<IImage?> StillProperty = AvaloniaProperty.Register<VideoView, IImage?>(nameof(Still));

    /// <summary>Of the picture, which may be narrower than its place.</summary>
    public static readonly StyledProperty<CornerRadius> CornerRadiusProperty = Border.CornerRadiusProperty.AddOwner<VideoView>();

    static VideoView() => AffectsRender<VideoView>(VideoProperty, StillProperty);

    public IMovingPicture? Video
    {
        get => GetValue(VideoProperty);
        set => SetValue(VideoProperty, value);
    }
    public IImage? Still
    {
        get => GetValue(StillProperty);
        set => SetValue(StillProperty, value);
    }

    public CornerRadius CornerRadius
    {
        get => GetValue(CornerRadiusProperty);
        set => SetValue(CornerRadiusProperty, value);
    }

    protected override void OnPropertyChanged(AvaloniaPropertyChangedEventArgs change)
    {
        base.OnPropertyChanged(change);
        if (change.Property != VideoProperty)
            return;
        if (change.OldValue is IMovingPicture old)
            old.Drawn -= InvalidateVisual;
        if (change.NewValue is IMovingPicture next)
            next.Drawn += InvalidateVisual;
    }

    public override void Render(DrawingContext context)
    {
        if ((Video?.Picture ?? Still) is not { Size: { Width: > 0, Height: > 0 } size } picture)
            return;
        var room = new Rect(Bounds.Size);
        var place = room.CenterRect(new Rect(Stretch.Uniform.CalculateSize(room.Size, size)));
        using (context.PushClip(new RoundedRect(place, CornerRadius)))
            context.DrawImage(picture, new Rect(size), place);
    }
}
