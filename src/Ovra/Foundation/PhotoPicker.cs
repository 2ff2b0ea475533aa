using Avalonia.Media.Imaging;
using Ovra.Foundation.Pictures;
using Ovra.Platform;
using SkiaSharp;

namespace Ovra.Foundation;

/// <summary>Photos from the camera or the gallery. What is no picture counts as nothing chosen, and the customer is told.</summary>
public sealed class PhotoPicker(Device device, DeviceNotices notices)
{
    /// <param name="maximum">No side gets longer than this, in pixels.</param>
    public async Task<Bitmap?> FromCamera(int maximum) => await Load(await device.Files.TakePhoto(), maximum);

    /// <summary>The first time the customer is asked for the camera instead, and chooses again after allowing it.</summary>
    public async Task<Bitmap?> FromGallery(string title, int maximum)
    {
        if (device.Permissions.Has(Permission.Camera)) return await Load(await device.Files.Pick(FileKind.Picture, title), maximum);
        await device.Permissions.Ask(Permission.Camera);
        return null;
    }

    async Task<Bitmap?> Load(PickedFile? file, int maximum)
    {
        if (file == null) return null;
        var photo = await Decode(file, maximum);
        if (photo == null) notices.TellNoPicture();
        return photo;
    }

    static Task<Bitmap?> Decode(PickedFile file, int maximum) => Task.Run(() =>
    {
        // Unlike a bitmap, an image is turned the way the camera was held.
        using var photo = file.Content.Length == 0 ? null : SKImage.FromEncodedData(file.Content);
        if (photo == null) return null;
        var scale = Math.Min(1, (double)maximum / Math.Max(photo.Width, photo.Height));
        int Side(int length) => Math.Max(1, (int)Math.Round(length * scale));
        using var pixels = new SKBitmap(Side(photo.Width), Side(photo.Height), SKColorType.Bgra8888, SKAlphaType.Premul);
        using var place = pixels.PeekPixels();
        return photo.ScalePixels(place, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear), SKImageCachingHint.Disallow) ? PictureFiles.Copy(pixels) : null;
    });
}
