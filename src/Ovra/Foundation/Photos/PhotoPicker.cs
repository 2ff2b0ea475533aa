using Avalonia.Media.Imaging;
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Engine;
using Ovra.Foundation.Errors;
using Ovra.Foundation.Panels;
using Ovra.Foundation.Pictures;
using Ovra.Foundation.Texts;
using Ovra.Platform;
using SkiaSharp;

namespace Ovra.Foundation.Photos;

/// <summary>Photos from the camera or the gallery. What is no picture counts as nothing chosen, and the customer is told.</summary>
public sealed partial class PhotoPicker : ObservableObject
{
    readonly Device device;
    readonly DeviceNotices notices;
    readonly Overlays overlays;
    TaskCompletionSource<Bitmap?>? answer;
    int longestSide;

    /// <summary>The camera's sheet goes with the screen that asked.</summary>
    public PhotoPicker(Device device, DeviceNotices notices, Overlays overlays, PageTexts texts, Stage stage, Viewfinder viewfinder)
    {
        this.device = device;
        this.notices = notices;
        this.overlays = overlays;
        Texts = texts;
        Viewfinder = viewfinder;
        stage.Left += (_, _) => IsShown = false;
    }

    public PageTexts Texts { get; }
    public Viewfinder Viewfinder { get; }

    /// <summary>The camera's sheet is open, and the camera on.</summary>
    [ObservableProperty]
    public partial bool IsShown { get; set; }

    /// <param name="maximum">No side gets longer than this, in pixels.</param>
    public Task<Bitmap?> FromCamera(int maximum)
    {
        IsShown = false;
        var mine = answer = new TaskCompletionSource<Bitmap?>();
        Viewfinder.Open(longestSide = maximum);
        overlays.Show(this);
        IsShown = true;
        return mine.Task;
    }

    partial void OnIsShownChanged(bool value)
    {
        if (value)
            return;
        Viewfinder.Close();
        answer?.TrySetResult(null);
    }

    [RelayCommand]
    async Task PressShutter() => Hand(await Viewfinder.Take());

    /// <summary>Where there is no camera.</summary>
    [RelayCommand]
    async Task ChooseFile() => Hand(await Load(await device.Files.Pick(FileKind.Picture, Texts["camera_file"]), longestSide));

    void Hand(Bitmap? photo)
    {
        if (photo == null)
            return;
        answer?.TrySetResult(photo);
        IsShown = false;
    }

    /// <summary>The first time the customer is asked for the camera instead, and chooses again after allowing it.</summary>
    public async Task<Bitmap?> FromGallery(string title, int maximum)
    {
        if (device.Permissions.Has(Permission.Camera))
            return await Load(await device.Files.Pick(FileKind.Picture, title), maximum);
        await device.Permissions.Ask(Permission.Camera);
        return null;
    }

    async Task<Bitmap?> Load(PickedFile? file, int maximum)
    {
        if (file == null)
            return null;
        var photo = await Decode(file, maximum);
        if (photo == null)
            notices.TellNoPicture();
        return photo;
    }

    static Task<Bitmap?> Decode(PickedFile file, int maximum) =>
        Task.Run(() =>
        {
            // Unlike a bitmap, an image is turned the way the camera was held.
            using var photo = file.Content.Length == 0 ? null : SKImage.FromEncodedData(file.Content);
            if (photo == null)
                return null;
            var scale = Math.Min(1, (double)maximum / Math.Max(photo.Width, photo.Height));
            int Side(int length) => Math.Max(1, (int)Math.Round(length * scale));
            using var pixels = new SKBitmap(Side(photo.Width), Side(photo.Height), SKColorType.Bgra8888, SKAlphaType.Premul);
            using var place = pixels.PeekPixels();
            var smooth = new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear);
            return photo.ScalePixels(place, smooth, SKImageCachingHint.Disallow) ? PictureFiles.Copy(pixels) : null;
        });
}
