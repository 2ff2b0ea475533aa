/*
 * Checks how base64 text becomes a picture: a real PNG keeps its size, and other data gives one
 * blank pixel or an exception, depending on what is wrong with it.
 */
using Avalonia;
using Avalonia.Headless.XUnit;
using Avalonia.Media.Imaging;
using Avalonia.Platform;
using Ovra.Backend;
using Xunit;

namespace Ovra.Tests.Backend;

public class QrPictureTests
{
    [AvaloniaFact]
    public void A_picture_has_the_size_of_its_file()
    {
        // The sides differ, so that swapping width and height would show.
        using var drawn = new WriteableBitmap(new PixelSize(300, 200), new Vector(96, 96), PixelFormat.Rgba8888, AlphaFormat.Unpremul);
        var file = new MemoryStream();
        drawn.Save(file, new PngBitmapEncoderOptions());

        Assert.Equal(new PixelSize(300, 200), TextureToBase64Tool.Base64ToTexture2D(Convert.ToBase64String(file.ToArray())).PixelSize);
    }

    [AvaloniaFact]
    public void Data_that_is_no_picture_gives_a_small_blank_one()
    {
        var data = Enumerable.Repeat((byte)255, 40).ToArray(); // read as a size: 65535 x 65535

        Assert.Equal(new PixelSize(1, 1), TextureToBase64Tool.Base64ToTexture2D(Convert.ToBase64String(data)).PixelSize);
        // A PNG's height ends at index 23, so 23 bytes are one too few to read a size from.
        Assert.Throws<IndexOutOfRangeException>(() => TextureToBase64Tool.Base64ToTexture2D(Convert.ToBase64String(data[..23])));
        Assert.Throws<FormatException>(() => TextureToBase64Tool.Base64ToTexture2D("no base64!"));
    }
}
