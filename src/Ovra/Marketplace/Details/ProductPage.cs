/*
 * Holds what the product pages have in common. A subclass gets facts from FactsOf, adjusts them
 * using with, and passes them to Show; GoBack hides the page again. Facts outlive the hiding, so
 * Product keeps answering with the last one.
 */
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Marketplace.Products;
using Ovra.Values;

namespace Ovra.Marketplace.Details;

/// <summary>A page that shows one product.</summary>
public abstract partial class ProductPage(MarketServices market) : MarketScreen(market)
{
    [ObservableProperty]
    public partial bool IsShown { get; protected set; }

    /// <summary>The product shown last.</summary>
    [ObservableProperty]
    public partial ProductFacts? Facts { get; private set; }

    /// <summary>
    /// Throws when nothing has been shown yet, as Facts is null until the first Show.
    /// </summary>
    protected Product Product => Facts!.Product;

    protected ProductFacts FactsOf(Product product)
    {
        // Product.Pictures reads the record anew at each call. One list is taken for the cards and
        // the gallery, so place fits both: the third picture opens the gallery at 2.
        var pictures = product.Pictures;
        return new(product)
        {
            Pictures =
            [
                .. pictures.Select(
                    (address, place) =>
                        new GalleryPage(address, new RelayCommand(() => Market.Gallery.showGalleryForUrlsAtPosition(pictures, place)))
                ),
            ],
            Payments = [.. ProductPrice.instantiatePriceClones(product.Prices).Select(price => new Payment(price.Method(Texts), price))],
            Town = product.Town,
            Age = ListingAge.Of(product.Created, Texts, Scene.Time),
        };
    }

    protected void Show(ProductFacts facts)
    {
        // Set before IsShown, so the page never becomes visible with the previous product.
        Facts = facts;
        IsShown = true;
    }

    [RelayCommand]
    void ShareProduct() => Market.Share.ShareText(Product.Link(Market.Settings, Product.Id));

    /// <summary>True when there was something to close.</summary>
    public virtual bool GoBack()
    {
        // False tells the caller that this step back was not used up here.
        if (!IsShown)
            return false;
        IsShown = false;
        return true;
    }
}

/// <summary>What a page tells of its product; "" is not told.</summary>
public sealed record ProductFacts(Product Product)
{
    public IReadOnlyList<GalleryPage> Pictures { get; init; } = [];
    public IReadOnlyList<Payment> Payments { get; init; } = [];
    public string Town { get; init; } = "";

    /// <summary>The seller's number as people read it.</summary>
    public string Contact => PhoneNumbers.Readable(Product.Contact);
    public string Age { get; init; } = "";
    public string Remaining { get; init; } = "";
}

public sealed record GalleryPage(string Address, IRelayCommand Enlarge);

/// <summary>
/// Method is the readable name of the way of paying, looked up once when the facts are made.
/// </summary>
public sealed record Payment(string Method, ProductPrice Price);
