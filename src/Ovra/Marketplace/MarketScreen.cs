using Ovra.Engine;
using Ovra.Foundation.Navigation;
using Ovra.Foundation.Photos;
using Ovra.Foundation.Pictures;
using Ovra.Foundation.Requesting;
using Ovra.Foundation.Share;
using Ovra.Foundation.Texts;
using Ovra.Marketplace.Products;
using Ovra.Marketplace.Profiles;
using Ovra.Platform;

namespace Ovra.Marketplace;

/// <summary>What the areas of the marketplace share during one visit.</summary>
public sealed record MarketServices(
    Scene Scene,
    Requests Requests,
    SplashReader Texts,
    PreferenceStore Store,
    SceneTransitioner Navigation,
    Analytics Analytics,
    IClipboard Clipboard,
    ShareSheet Share,
    PhotoPicker Photos,
    IFiles Files,
    Backend.Settings Settings,
    Backend.DebugLog Log
)
{
    public FullScreenGalleryMngr Gallery { get; } = new();
}

/// <summary>An area of the marketplace. It opens when it is first shown.</summary>
public abstract class MarketScreen(MarketServices market) : Screen(market.Scene, market.Requests)
{
    protected const int PageSize = 5;

    /// <summary>Looking around sends no error reports.</summary>
    protected static Handling Unreported { get; } = new() { Reports = false };

    /// <summary>A page of products: the list shows by itself that it waits.</summary>
    protected static Handling Browsing { get; } = Unreported with { Blocks = false };

    /// <summary>A page of a profile's products: offline only the list says so.</summary>
    protected Handling InProfile => Browsing with { Explains = Requests.IsOnline };

    protected MarketServices Market => market;

    public PageTexts Texts { get; } = market.Texts.Page("videdEvizor");

    protected override bool OpensWithScene => false;

    /// <summary>A list that grows as it is scrolled.</summary>
    /// <param name="read">The records of a page; null when they could not be had.</param>
    protected PagedList<T> Pages<T>(Func<int, Task<Json?>> read, Func<Json, T> row, Predicate<T>? shows = null) =>
        new(
            PageSize,
            async page =>
            {
                IReadOnlyList<T>? rows = null;
                await Run(async () => rows = await read(page) is { Kind: JsonKind.Array } records ? [.. records.Select(row)] : null);
                return rows;
            }
        )
        {
            More = new(Scene.Time, market.Analytics.Track),
            Shows = shows ?? (_ => true),
        };

    /// <param name="open">Gets the product's id when the card is tapped.</param>
    protected productModelMngr CardOf(Json record, Action<string> open) =>
        productModelMngr.instantiateProduct(record, Texts, Scene.Time) with
        {
            Opens = open,
        };

    /// <summary>Sends the customer's own profile, and stores it once it has been taken.</summary>
    protected async Task<bool> Save(MarketProfile own)
    {
        var request = Http.prepareUpdateUserProfile(own.Id, own.Name, own.BirthDate, own.Contact, own.Picture, own.Privacy, own.Town);
        var isTaken = await Tell(request, Handling.Stay);
        if (isTaken)
            MarketPlaceWelcomeManager.saveUserInformationLocaly(Market.Store, own);
        return isTaken;
    }

    protected void OpenOwnShop() => Scene.Stage.Load(SceneNames.VidedEvizor, new OwnProfileOpening());
}
