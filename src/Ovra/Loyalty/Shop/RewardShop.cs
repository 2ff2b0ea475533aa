using System.Collections.ObjectModel;
using System.Windows.Input;
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Backend;
using Ovra.Engine;
using Ovra.Foundation.Requesting;
using Ovra.Foundation.Texts;

namespace Ovra.Loyalty.Shop;

/// <summary>What the shops for subscribers and for others share: pages of coupons, their hearts, and what a tap on one opens.</summary>
public abstract partial class RewardShop(Scene scene, Requests requests, SplashReader reader) : Screen(scene, requests)
{
    const int productsRequestLimit = 5;

    protected bool shouldShowCoins = true;

    public PageTexts Texts { get; } = reader.Page("more");

    /// <summary>None for a shop with one list only.</summary>
    public ObservableCollection<rewardMenuButtonManager> categoryMenuItems { get; } = [];

    /// <summary>The list of the chosen category.</summary>
    [ObservableProperty]
    public partial Shelf? Shown { get; protected set; }

    /// <summary>Reads the categories once more; null unless they are missing.</summary>
    [ObservableProperty]
    public partial ICommand? ReadCategories { get; protected set; }

    /// <summary>Coins have been spent or earned during this visit.</summary>
    public event Action? CoinsMoved;

    public void TellCoinsMoved() => CoinsMoved?.Invoke();

    /// <summary>How this shop's requests end.</summary>
    protected virtual Handling Usual => Handling.Usual;

    protected virtual IEnumerable<rewardProductElementManager> TwinsOf(rewardProductElementManager cell) => [cell];

    /// <summary>A list of a category, with its first page asked for.</summary>
    protected Shelf NewShelf(string categoryId)
    {
        var shelf = new Shelf(
            Texts,
            "more_catalogue_empty",
            productsRequestLimit,
            Run,
            page => getProductsForCategory(categoryId, page, productsRequestLimit),
            CanBeHad
        );
        _ = shelf.StartOver();
        return shelf;
    }

    Task<IEnumerable<object>?> getProductsForCategory(string categoryId, int count, int limit) =>
        Cells(Http.prepareRewardGetProductsPerCategory(categoryId, count, limit));

    protected async Task<IEnumerable<object>?> Cells(WebRequest request) =>
        (await Ask(request, Usual with { Blocks = false }))?.Where(record => record.Kind == JsonKind.Object).Select(NewCell);

    /// <summary>Nobody can get what has no id.</summary>
    protected static bool CanBeHad(object cell) => ((rewardProductElementManager)cell).HasId;

    protected virtual rewardProductElementManager NewCell(Json record)
    {
        var cell = new rewardProductElementManager(Texts);
        cell.setJsonObject(record, shouldShowCoins);
        cell.favouriteBtn = new AsyncRelayCommand(() => Run(() => requestFavouriteObject(cell)));
        setListenerForCouponClick(cell);
        return cell;
    }

    async Task requestFavouriteObject(rewardProductElementManager cell)
    {
        var favourite = !cell.returnIsFavourite();
        var handling = Usual with { AfterRefusal = Handling.OnlyClose, Resends = true };
        if (!await Tell(Http.prepareRewardAddRemoveFavourites(cell.productAsJsonObject), handling))
            return;
        foreach (var twin in TwinsOf(cell))
            twin.setIsFavourite(favourite);
        if (favourite)
            _ = Run(() => cell.showFavoritedTxt(Texts["more_favourite_added"], Wait));
        FavouriteChanged(cell);
    }

    protected virtual void FavouriteChanged(rewardProductElementManager cell) { }
}

/// <summary>The shop for those who are no subscribers: one list, and only partners' codes to get.</summary>
public sealed class RewardNonKorvanetController(Scene scene, Requests requests, SplashReader reader) : RewardShop(scene, requests, reader)
{
    public override bool CanActivate => false;

    protected override Handling Usual { get; } = new() { TryAgain = Handling.OnlyClose };

    protected override void OnOpen() => Shown = NewShelf("All");

    protected override rewardProductElementManager NewCell(Json record)
    {
        var cell = base.NewCell(record);
        cell.IsGreyed = !cell.isCouponAvailableByTarrifPlanStatus();
        // They have no coins, so a partner's code may come without any price. A price that cannot be read is still one.
        if (cell is { IsTelco: false, IsPromotion: false, CoinsText: "" })
            cell.manageCoinsBadgeShowing(false);
        return cell;
    }
}

/// <summary>The button of a category, and the category's list.</summary>
public sealed partial class rewardMenuButtonManager(
    string name,
    string categoryId,
    bool hasIcon,
    Shelf shelf,
    Action<rewardMenuButtonManager> tapped
) : ObservableObject
{
    public string activeText => name;
    public string Id => "Category-" + categoryId;
    public bool HasIcon => hasIcon;
    public Shelf Shelf => shelf;

    [ObservableProperty]
    public partial bool isOn { get; private set; }

    public void setActive() => isOn = true;

    public void setInactive() => isOn = false;

    [RelayCommand]
    void Choose() => tapped(this);
}
