using Avalonia;
using Avalonia.Media.Imaging;
using Avalonia.Platform;

namespace Ovra.Backend;

/// <summary>Turns the QR pictures that backends send as base64 into pictures to show.</summary>
public static class TextureToBase64Tool
{
    const int HeaderLength = 24;

    /// <summary>The picture, or a blank one when the data is no picture.</summary>
    public static Bitmap Base64ToTexture2D(string encodedData)
    {
        var file = Convert.FromBase64String(encodedData);
        if (file.Length < HeaderLength)
#pragma warning disable CA2201 // Callers tell a code that is too short by it.
            throw new IndexOutOfRangeException("The data is too short for a picture.");
#pragma warning restore CA2201
        try
        {
            return new Bitmap(new MemoryStream(file));
        }
        catch (Exception) // the decoder has no exception of its own
        {
            return new WriteableBitmap(new PixelSize(1, 1), new Vector(96, 96), PixelFormat.Rgba8888, AlphaFormat.Unpremul);
        }
    }

    /// <summary>A 16-bit number, the high byte first.</summary>
    public static int ReadInt(byte[] imageData, int offset) => imageData[offset] << 8 | imageData[offset + 1];
}
