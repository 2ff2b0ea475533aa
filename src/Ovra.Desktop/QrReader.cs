using System.Buffers;
using System.Runtime.InteropServices;
using Avalonia.Media.Imaging;
using Avalonia.Platform;
using Ovra.Platform;
using ZXing;
using ZXing.Common;

namespace Ovra.Desktop;

sealed class QrReader : IQrReader
{
    public Task<QrCode?> Read(Bitmap picture) =>
        Task.Run(() =>
        {
            // It finds a code however it is turned, so the library's own turning would only take time.
            var options = new DecodingOptions
            {
                TryHarder = true,
                TryInverted = true,
                PossibleFormats = [BarcodeFormat.QR_CODE],
            };
            var found = new BarcodeReaderGeneric { Options = options }.Decode(Pixels(picture));
            return found == null ? null : new QrCode(found.BarcodeFormat.ToString(), found.Text);
        });

    static RGBLuminanceSource Pixels(Bitmap picture)
    {
        var size = picture.PixelSize;
        // The camera's pictures are read several times a second.
        var pixels = ArrayPool<byte>.Shared.Rent(size.Width * size.Height * 4);
        var pinned = GCHandle.Alloc(pixels, GCHandleType.Pinned);
        try
        {
            // Without transparency nothing has to be converted, and the fourth byte may be anything.
            var (alpha, format) =
                picture.AlphaFormat == AlphaFormat.Opaque
                    ? (AlphaFormat.Opaque, RGBLuminanceSource.BitmapFormat.BGR32)
                    : (AlphaFormat.Unpremul, RGBLuminanceSource.BitmapFormat.BGRA32);
            picture.CopyPixels(
                new LockedFramebuffer(pinned.AddrOfPinnedObject(), size, size.Width * 4, picture.Dpi, PixelFormat.Bgra8888, alpha, null)
            );
            return new RGBLuminanceSource(pixels, size.Width, size.Height, format);
        }
        finally
        {
            pinned.Free();
            ArrayPool<byte>.Shared.Return(pixels);
        }
    }
}
