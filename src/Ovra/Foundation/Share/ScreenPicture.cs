using Avalonia;
using Avalonia.Controls;
using Avalonia.Media.Imaging;

namespace Ovra.Foundation.Share;

public static class ScreenPicture
{
    /// <summary>What a control shows now, as a PNG file.</summary>
    /// <param name="withoutBottom">The height of a strip at the bottom that is left out.</param>
    public static byte[] Take(Control view, double withoutBottom = 0)
    {
        var scale = TopLevel.GetTopLevel(view)?.RenderScaling ?? 1;
        var size = new PixelSize((int)(view.Bounds.Width * scale), (int)(Math.Max(1, view.Bounds.Height - withoutBottom) * scale));
        using var picture = new RenderTargetBitmap(size, new Vector(96 * scale, 96 * scale));
        picture.Render(view);
        var file = new MemoryStream();
        picture.Save(file, new PngBitmapEncoderOptions());
        return file.ToArray();
    }
}
