using Avalonia.Media.Imaging;
using Ovra.Platform;

namespace Ovra.Foundation;

/// <summary>Photos from the camera or the gallery. What is no picture counts as nothing chosen.</summary>
public sealed class PhotoPicker(Device device)
{
    /// <param name="maximum">No side gets longer than this, in pixels.</param>
    public async Task<Bitmap?> FromCamera(int maximum) => await Load(await device.Files.TakePhoto(), maximum);

    public async Task<Bitmap?> FromGallery(string title, int maximum) => await Load(await device.Files.Pick(FileKind.Picture, title), maximum);

    static Task<Bitmap?> Load(PickedFile? file, int maximum) => file == null ? Task.FromResult<Bitmap?>(null) : Task.Run(() =>
    {
        try
        {
            var picture = new Bitmap(new MemoryStream(file.Content));
            var (width, height) = (picture.PixelSize.Width, picture.PixelSize.Height);
            if (Math.Max(width, height) <= maximum) return picture;
            using (picture)
                return width >= height ? Bitmap.DecodeToWidth(new MemoryStream(file.Content), maximum) : Bitmap.DecodeToHeight(new MemoryStream(file.Content), maximum);
        }
        catch (Exception e) when (e is ArgumentException or InvalidOperationException) { return null; }
    });
}
