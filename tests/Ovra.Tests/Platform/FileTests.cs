using Avalonia;
using Avalonia.Headless.XUnit;
using Avalonia.Media.Imaging;
using Ovra.Platform;
using SkiaSharp;
using Xunit;

namespace Ovra.Tests.Platform;

public class FileTests
{
    /// <summary>80 x 40 with a black left half, and the camera's note on how it was held.</summary>
    static byte[] CameraPhoto(byte orientation)
    {
        using var pixels = new SKBitmap(80, 40);
        pixels.Erase(SKColors.White);
        pixels.Erase(SKColors.Black, new SKRectI(0, 0, 40, 40));
        using var jpeg = pixels.Encode(SKEncodedImageFormat.Jpeg, 100);
        var file = jpeg.ToArray();
        return
        [
            .. file[..2],
            0xff,
            0xe1,
            0,
            34,
            .. "Exif\0\0MM\0*"u8,
            0,
            0,
            0,
            8,
            0,
            1,
            1,
            0x12,
            0,
            3,
            0,
            0,
            0,
            1,
            0,
            orientation,
            0,
            0,
            0,
            0,
            0,
            0,
            .. file[2..],
        ];
    }

    [AvaloniaTheory]
    [InlineData(1, 100, 80, 40, true)]
    [InlineData(3, 40, 40, 20, false)]
    [InlineData(6, 100, 40, 80, true)]
    [InlineData(8, 40, 20, 40, false)]
    public async Task A_photo_stands_as_the_camera_was_held(byte orientation, int maximum, int width, int height, bool beginsBlack)
    {
        await using var app = await TestApp.SignedIn();
        app.Phone.Picks = new PickedFile("photo.jpg", CameraPhoto(orientation));

        using var photo = await app.App.Photos.FromGallery("Photo", maximum);

        Assert.Equal(new PixelSize(width, height), photo!.PixelSize);
        var file = new MemoryStream();
        photo.Save(file, new PngBitmapEncoderOptions());
        using var pixels = SKBitmap.Decode(file.ToArray());
        Assert.Equal(beginsBlack, pixels.GetPixel(2, 2).Red < 128);
    }

    [AvaloniaFact]
    public async Task What_is_no_picture_counts_as_nothing_chosen_and_says_so()
    {
        await using var app = await TestApp.SignedIn();
        foreach (
            var content in (byte[][])
                [
                    [],
                    [.. "a letter"u8],
                    CameraPhoto(1)[..60],
                ]
        )
        {
            app.Phone.Picks = new PickedFile("photo.jpg", content);
            Assert.Null(await app.App.Photos.FromGallery("Photo", 100));
            await app.Sees("DeviceNotice", "That is not a picture");
            await app.Use("DeviceNoticeUnderstood");
            await app.Until(() => !app.Shows("DeviceNotice"), "the notice to go");
        }

        app.Phone.Picks = null;
        Assert.Null(await app.App.Photos.FromGallery("Photo", 100));
        app.Settle();
        Assert.False(app.Shows("DeviceNotice"));
    }

    [AvaloniaFact]
    public async Task A_picture_that_cannot_be_saved_says_so_and_can_be_saved_elsewhere()
    {
        await using var app = await TestApp.SignedIn();
        app.App.Share.SharePicture("pass.png", TestPhone.Photo(40, 40).Content);
        app.Phone.IsDiskFull = true;
        await app.Use("ShareSave");
        await app.Sees("ShareDone", "Not saved");
        await app.Until(() => !app.Shows("ShareDone"), "the notice to go");

        app.Phone.IsDiskFull = false;
        await app.Use("ShareSave");

        await app.Sees("ShareDone", "Saved");
        Assert.Contains("pass.png", app.Phone.Saved.Keys);
    }
}
