using Avalonia.Media;
using CommunityToolkit.Mvvm.ComponentModel;

namespace Ovra.Foundation.Pictures;

/// <summary>Shows pictures one by one over the whole screen. A view draws it with a <see cref="FullScreenGallery"/>.</summary>
public sealed partial class FullScreenGalleryMngr : ObservableObject
{
    [ObservableProperty]
    public partial bool IsOpen { get; set; }

    [ObservableProperty]
    public partial IReadOnlyList<GalleryPicture> Pictures { get; private set; } = [];

    [ObservableProperty]
    public partial int Page { get; set; }

    public IReadOnlyList<string> imageGalleryUrlList { get; private set; } = [];

    public void showGalleryForUrlsAtPosition(IReadOnlyList<string> imageGalleryUrlList, int position)
    {
        this.imageGalleryUrlList = imageGalleryUrlList;
        Show(imageGalleryUrlList.Select(address => new GalleryPicture(address, null)), position);
    }

    public void showGalleryForTextures(IEnumerable<IImage> texturesList, int position) =>
        Show(texturesList.Select(texture => new GalleryPicture(null, texture)), position);

    public void showGalleryForSingleSprite(IImage sprite) => showGalleryForTextures([sprite], 0);

    void Show(IEnumerable<GalleryPicture> pictures, int position)
    {
        Pictures = [.. pictures];
        Page = position;
        IsOpen = true;
    }
}

/// <summary>A picture of the gallery: an address or, at hand already, the picture itself.</summary>
public sealed record GalleryPicture(string? Address, IImage? Picture);
