using Avalonia;
using Avalonia.Media.Imaging;
using Avalonia.Platform;
using Ovra.Backend;
using SkiaSharp;

namespace Ovra.Foundation.Pictures;

/// <summary>Fetches and decodes picture files beside the UI thread, a few at a time, so that a fast scroll floods neither network nor processor.</summary>
sealed class PictureFiles(Transport transport)
{
    /// <summary>Pixels of the largest picture that is read. A small file can claim to be of any size, and that is what reading it takes.</summary>
    const long Largest = 50_000_000;

    /// <summary>Pixels above which pictures are unpacked one after the other. Several of the largest at once would take a gigabyte.</summary>
    const long Large = 12_500_000;
    static readonly Lock Unpacking = new();

    readonly SemaphoreSlim downloads = new(6),
        decoders = new(Math.Clamp(Environment.ProcessorCount / 2, 1, 4));

    /// <param name="gone">Nobody waits for it any more: what has not begun never does.</param>
    public async Task<WebReply> Download(string url, int seconds, CancellationToken gone)
    {
        await downloads.WaitAsync(CancellationToken.None);
        try
        {
            if (gone.IsCancellationRequested)
                return WebReply.Failed("no longer wanted");
            var request = WebRequest.Fetch(url, TimeSpan.FromSeconds(seconds));
            request.Headers["Cache-Control"] = "public, max-age = 31536000";
            return await transport.Send(request, gone);
        }
        finally
        {
            downloads.Release();
        }
    }

    /// <summary>The picture, decoded large enough for its place; null for a file that is missing or no whole picture.</summary>
    public async Task<SharedPicture?> Decode(Func<byte[]?> read, PixelSize place, CancellationToken gone)
    {
        await decoders.WaitAsync(CancellationToken.None);
        try
        {
            return gone.IsCancellationRequested
                ? null
                : await Task.Run(() => read() is { } file ? GetTexture2DFromBytes(file, place) : null);
        }
        finally
        {
            decoders.Release();
        }
    }

    /// <summary>Writes a file whole or not at all: a failure leaves the old one.</summary>
    public static void Save(string path, byte[] file)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllBytes(path + ".new", file);
        File.Move(path + ".new", path, overwrite: true);
    }

    public static bool IsPicture(byte[] file)
    {
        var picture = GetTexture2DFromBytes(file, new(1, 1));
        picture?.GiveBack();
        return picture != null;
    }

    static SharedPicture? GetTexture2DFromBytes(byte[] file, PixelSize place)
    {
        using var codec = SKCodec.Create(new MemoryStream(file));
        if (codec == null || (long)codec.Info.Width * codec.Info.Height > Largest)
            return null;
        // The file holds a photo as the camera saw it, and says how that was held.
        var liesOnItsSide = codec.EncodedOrigin >= SKEncodedOrigin.LeftTop;
        PixelSize Turned(PixelSize size) => liesOnItsSide ? new(size.Height, size.Width) : size;
        var whole = Turned(new(codec.Info.Width, codec.Info.Height));
        var size = Turned(Covering(place, whole));
        // Large photos are read smaller at once, which takes a fraction of the time and memory.
        var read = codec.GetScaledDimensions((float)size.Width / codec.Info.Width);
        if (read.Width < size.Width || read.Height < size.Height)
            read = codec.Info.Size;

        using var alone = (long)read.Width * read.Height > Large ? Unpacking.EnterScope() : default;
        return Unpack(codec, read, size) is { } picture ? new(picture, whole) : null;
    }

    static Bitmap? Unpack(SKCodec codec, SKSizeI read, PixelSize size)
    {
        var alpha = codec.Info.AlphaType == SKAlphaType.Opaque ? SKAlphaType.Opaque : SKAlphaType.Premul;
        using var pixels = new SKBitmap(new SKImageInfo(read.Width, read.Height, SKColorType.Bgra8888, alpha));
        if (codec.GetPixels(pixels.Info, pixels.GetPixels()) != SKCodecResult.Success)
            return null;
        if (read.Width == size.Width && read.Height == size.Height)
            return Upright(pixels, codec.EncodedOrigin);
        using var scaled = pixels.Resize(
            new SKSizeI(size.Width, size.Height),
            new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear)
        );
        return Upright(scaled, codec.EncodedOrigin);
    }

    /// <param name="origin">Where the first line and column of the file belong.</param>
    static Bitmap Upright(SKBitmap pixels, SKEncodedOrigin origin)
    {
        if (origin == SKEncodedOrigin.TopLeft)
            return Copy(pixels);
        var (width, height) = (pixels.Width, pixels.Height);
        var turn = origin switch
        {
            SKEncodedOrigin.TopRight => new SKMatrix(-1, 0, width, 0, 1, 0, 0, 0, 1),
            SKEncodedOrigin.BottomRight => new SKMatrix(-1, 0, width, 0, -1, height, 0, 0, 1),
            SKEncodedOrigin.BottomLeft => new SKMatrix(1, 0, 0, 0, -1, height, 0, 0, 1),
            SKEncodedOrigin.LeftTop => new SKMatrix(0, 1, 0, 1, 0, 0, 0, 0, 1),
            SKEncodedOrigin.RightTop => new SKMatrix(0, -1, height, 1, 0, 0, 0, 0, 1),
            SKEncodedOrigin.RightBottom => new SKMatrix(0, -1, height, -1, 0, width, 0, 0, 1),
            _ => new SKMatrix(0, 1, 0, -1, 0, width, 0, 0, 1),
        };
        var info = pixels.Info;
        using var upright = new SKBitmap(origin < SKEncodedOrigin.LeftTop ? info : info.WithSize(height, width));
        using var canvas = new SKCanvas(upright);
        canvas.SetMatrix(turn);
        canvas.DrawBitmap(pixels, 0, 0);
        return Copy(upright);
    }

    /// <summary>The size at which a picture covers its place; never above its own. Without a place it is the whole picture.</summary>
    public static PixelSize Covering(PixelSize place, PixelSize whole)
    {
        var scale = Math.Max((double)place.Width / whole.Width, (double)place.Height / whole.Height);
        if (scale is 0 or >= 1)
            return whole;
        return new(Math.Max(1, (int)Math.Ceiling(whole.Width * scale)), Math.Max(1, (int)Math.Ceiling(whole.Height * scale)));
    }

    public static Bitmap Copy(SKBitmap pixels) =>
        new(
            PixelFormat.Bgra8888,
            pixels.AlphaType == SKAlphaType.Opaque ? AlphaFormat.Opaque : AlphaFormat.Premul,
            pixels.GetPixels(),
            new PixelSize(pixels.Width, pixels.Height),
            new Vector(96, 96),
            pixels.RowBytes
        );
}
