using System.Runtime.InteropServices;
using Avalonia;
using Avalonia.Media.Imaging;
using Ovra.Platform;
using ZXing;
using ZXing.Common;

namespace Ovra.Desktop;

sealed class QrReader : IQrReader
{
    public Task<QrCode?> Read(Bitmap picture) => Task.Run(() =>
    {
        var (width, height) = (picture.PixelSize.Width, picture.PixelSize.Height);
        var pixels = new byte[width * height * 4];
        var pin = GCHandle.Alloc(pixels, GCHandleType.Pinned);
        try { picture.CopyPixels(new PixelRect(picture.PixelSize), pin.AddrOfPinnedObject(), pixels.Length, width * 4); }
        finally { pin.Free(); }
        var reader = new BarcodeReaderGeneric { AutoRotate = true, Options = new DecodingOptions { TryHarder = true, TryInverted = true, PossibleFormats = [BarcodeFormat.QR_CODE] } };
        var found = reader.Decode(new RGBLuminanceSource(pixels, width, height, RGBLuminanceSource.BitmapFormat.BGRA32));
        return found == null ? null : new QrCode(found.BarcodeFormat.ToString(), found.Text);
    });
}
