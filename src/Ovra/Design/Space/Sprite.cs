using Avalonia;
using Avalonia.Media;
using Avalonia.Media.Imaging;
using Avalonia.Platform;
using SkiaSharp;

namespace Ovra.Design.Space;

/// <summary>A drawing turned into pixels once, so that a frame only has to copy them.</summary>
public sealed class Sprite
{
    /// <param name="draw">Draws into a box of 100 by 100, as stickers do.</param>
    /// <param name="pixels">How wide it is at its largest on the screen.</param>
    public Sprite(Action<DrawingContext> draw, int pixels)
    {
        using var drawn = new RenderTargetBitmap(new PixelSize(pixels, pixels));
        using (var context = drawn.CreateDrawingContext())
        using (context.PushTransform(Matrix.CreateScale(pixels / 100.0, pixels / 100.0)))
            draw(context);
        using var copy = new SKBitmap(
            pixels,
            pixels,
            drawn.Format == PixelFormat.Rgba8888 ? SKColorType.Rgba8888 : SKColorType.Bgra8888,
            SKAlphaType.Premul
        );
        drawn.CopyPixels(new PixelRect(drawn.PixelSize), copy.GetPixels(), copy.ByteCount, copy.RowBytes);
        Image = SKImage.FromBitmap(copy);
    }

    // Left to the collector: the render thread may still be drawing it when its view has gone.
    internal SKImage Image { get; }
}
