using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Engine;
using Ovra.Foundation.Menu;
using Ovra.Foundation.Web;
using Ovra.Home.Offers;
using Ovra.Home.Tiles;
using Ovra.Loyalty;

namespace Ovra.Home.Earlier;

/// <summary>The second generation's tiles: one strip of large ones. A tile that leads to several places opens a pop-up with them.</summary>
public sealed partial class TilesController(
    Scene scene,
    HomeServices home,
    HomeVisits visits,
    Reward rewardController,
    NewDBPromotionsFromBalance promotionsFromBalanceController,
    UniWebviewController webview
) : TilesBase(scene, home, rewardController, promotionsFromBalanceController)
{
    [ObservableProperty]
    public partial IReadOnlyList<TilePopupMngr> tileMenuItemsPopupItemClones { get; private set; } = [];

    protected override void AddTiles()
    {
        var records = Home.Menu.Items.ToList();
        // Badges and countdowns name the place of their tile in the strip, counted from 1.
        var badges = ByPlace(records, "emoji");
        var ends = ByPlace(records, "countDown");
        var popups = new List<TilePopupMngr>();
        Categories =
        [
            .. records
                .Where(r => r.type is "main" or "webview")
                .OrderBy(r => r.order)
                .Select(
                    (record, i) =>
                    {
                        var place = (i + 1).ToString();
                        var badge = badges.GetValueOrDefault(place)?.text ?? "";
                        var popup = record.type == "main" ? PopupOf(record, badge, popups.Count) : null;
                        if (popup != null)
                            popups.Add(popup);
                        return new dashboardTileEelementMngr(
                            record.name,
                            i,
                            record.text,
                            badge,
                            Countdown(ends.GetValueOrDefault(place)),
                            () => Tap(record),
                            popup == null ? null : () => Open(popup)
                        )
                        {
                            Orders = Orders(record),
                        };
                    }
                ),
        ];
        expandLastTile();
        tileMenuItemsPopupItemClones = popups;
    }

    // So that it can stand at the start of the strip like the others.
    void expandLastTile()
    {
        if (Categories is [.., dashboardTileEelementMngr last])
            last.Width = 350;
    }

    static Dictionary<string, SplashMenuItem> ByPlace(IEnumerable<SplashMenuItem> records, string type) =>
        records.Where(r => r.type == type).DistinctBy(r => r.OrderText).ToDictionary(r => r.OrderText);

    TilePopupMngr? PopupOf(SplashMenuItem tile, string badge, int index)
    {
        var items = tile
            .subItems.OrderBy(i => i.order)
            .Select(i => new MenuItem(i.name, i.text, () => Follow(i, "Features")) { Orders = Orders(i) })
            .ToList();
        return items.Count == 0 ? null : new(tile.name, badge, items, index, closed: () => visits.lastOpenedPopupMenuIndex = -1);
    }

    void Tap(SplashMenuItem tile)
    {
        if (tile.type == "webview")
            webview.openWebviewWithUrl(tile.value);
        else
            Follow(tile, "Tiles");
    }

    void Follow(SplashMenuItem item, string kind)
    {
        OpenActionForDeepLinkFromSplash(item.key, item.value);
        Track(kind, item.name);
    }

    void Open(TilePopupMngr popup)
    {
        popup.isOpen = true;
        visits.lastOpenedPopupMenuIndex = popup.Index;
    }

    protected override void ComeBack()
    {
        if (tileMenuItemsPopupItemClones.ElementAtOrDefault(visits.lastOpenedPopupMenuIndex) is { } popup)
            popup.isOpen = true;
    }

    public override bool GoBack()
    {
        if (tileMenuItemsPopupItemClones.FirstOrDefault(p => p.isOpen) is not { } popup)
            return false;
        popup.ClosePopUp();
        return true;
    }
}

/// <summary>A tile of the strip. Below its picture stands its name or, when there are several places to go, a button that shows them.</summary>
/// <param name="badge">The address of the badge on its corner; "" for none.</param>
/// <param name="seeMore">Null for a tile that leads to one place only.</param>
public sealed class dashboardTileEelementMngr(
    string categoryText,
    int index,
    string picture,
    string badge,
    TileCountdown countdown,
    Action tap,
    Action? seeMore
) : TileCategory(categoryText, index)
{
    public string Picture => picture;
    public string emojiImage => badge;
    public TileCountdown Countdown => countdown;
    public double Width { get; set; } = 310;
    public bool HasItems => seeMore != null;

    /// <summary>A tap orders something, and does not only lead somewhere.</summary>
    public bool Orders { get; init; }
    public IRelayCommand tileButton { get; } = new RelayCommand(tap);
    public IRelayCommand seeMoreButton { get; } = new RelayCommand(() => seeMore?.Invoke());
}

/// <summary>Where a tile leads.</summary>
public sealed partial class TilePopupMngr(string title, string badge, IReadOnlyList<MenuItem> items, int index, Action closed)
    : ObservableObject
{
    public string Title => title;
    public string Badge => badge;
    public IReadOnlyList<MenuItem> Items => items;
    public int Index => index;

    [ObservableProperty]
    public partial bool isOpen { get; set; }

    [RelayCommand]
    public void ClosePopUp()
    {
        isOpen = false;
        closed();
    }
}
