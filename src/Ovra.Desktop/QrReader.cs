using Avalonia.Media.Imaging;
using Ovra.Platform;
using SkiaSharp;
using ZXing;
using ZXing.Common;

namespace Ovra.Desktop;

sealed class QrReader : IQrReader
{
    public Task<QrCode?> Read(Bitmap picture) => Task.Run(() =>
    {
        using var pixels = Pixels(picture);
        var reader = new BarcodeReaderGeneric { AutoRotate = true, Options = new DecodingOptions { TryHarder = true, TryInverted = true, PossibleFormats = [BarcodeFormat.QR_CODE] } };
        var found = reader.Decode(new RGBLuminanceSource(pixels.Bytes, pixels.Width, pixels.Height, RGBLuminanceSource.BitmapFormat.BGRA32));
        return found == null ? null : new QrCode(found.BarcodeFormat.ToString(), found.Text);
    });

    /// <summary>Four bytes for each, whatever the picture was read from: a bitmap hands out its own pixels in some formats only.</summary>
    static SKBitmap Pixels(Bitmap picture)
    {
        using var file = new MemoryStream();
        picture.Save(file, new PngBitmapEncoderOptions());
        file.Position = 0;
        using var codec = SKCodec.Create(file);
        return SKBitmap.Decode(codec, new SKImageInfo(codec.Info.Width, codec.Info.Height, SKColorType.Bgra8888, SKAlphaType.Unpremul));
    }
}
