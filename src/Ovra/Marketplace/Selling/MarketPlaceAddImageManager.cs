using System.Collections.ObjectModel;
using Avalonia.Media.Imaging;
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Foundation.Texts;

namespace Ovra.Marketplace.Selling;

/// <summary>The pictures of a product: those picked for a new one, newest first, or those that a listed one has.</summary>
public sealed partial class MarketPlaceAddImageManager(MarketServices market, PageTexts texts, bool canAdd) : ObservableObject
{
    public ObservableCollection<ProductImageManager> imagesContainer { get; } = [];
    public bool HasRoom => canAdd && imagesContainer.Count < Setting("max_image_number");
    public string Hint => canAdd ? texts.Fill("videdevizor_add_images_hint", imagesContainer.Count, Setting("max_image_number")) : "";

    public List<Bitmap> Textures => [.. imagesContainer.Select(image => image.texture).OfType<Bitmap>()];

    int Setting(string key) =>
        int.TryParse(market.Texts.getStringFromSplashConfigForScene("videdevizor", key), out var number) ? number : 0;

    public void Show(string address) => imagesContainer.Add(new(null, address, Remove));

    [RelayCommand]
    Task addProductImageBtnPresser() => requestUploadImage();

    async Task requestUploadImage()
    {
        if (!HasRoom || Setting("max_image_dimension") is not (> 0 and var longestSide))
            return;
        if (await market.Photos.FromGallery("Select a PNG image", longestSide) is not { } texture)
            return;
        imagesContainer.Insert(0, ProductImageManager.initProductImageManager(texture, Remove));
        OnPropertyChanged(string.Empty);
    }

    void Remove(ProductImageManager image)
    {
        imagesContainer.Remove(image);
        OnPropertyChanged(string.Empty);
    }
}

/// <summary>A picked picture, or the address of one that has been sent.</summary>
public sealed partial class ProductImageManager(Bitmap? picked, string address, Action<ProductImageManager> remove)
{
    public static ProductImageManager initProductImageManager(Bitmap texture, Action<ProductImageManager> remove) =>
        new(texture, "", remove);

    public Bitmap? texture => picked;
    public string Address => address;
    public bool IsPicked => picked != null;

    [RelayCommand]
    void destroyImage() => remove(this);
}
