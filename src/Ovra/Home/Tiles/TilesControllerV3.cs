/*
 * Turns the stored menu records into pages of tiles or of menu entries, and fills the bar at the
 * bottom from the same records. Initiate in the base class calls AddTiles before ComeBack, so the
 * pages exist when an earlier one is turned to. A tap on a tile or an entry goes through Tap,
 * which notes the page in the shared HomeVisits, follows the link and then tracks it. ComeBack
 * uses up that note; -1 there means that no page is noted.
 */
using CommunityToolkit.Mvvm.Input;
using Ovra.Engine;
using Ovra.Foundation.Menu;
using Ovra.Home.Offers;
using Ovra.Loyalty;

namespace Ovra.Home.Tiles;

/// <summary>Tiles by category: a bar of names above pages that turn sideways, and the bar at the bottom of the screen.</summary>
public sealed class TilesControllerV3(
    Scene scene,
    HomeServices home,
    HomeVisits visits,
    Reward rewardController,
    NewDBPromotionsFromBalance promotionsFromBalanceController
) : TilesBase(scene, home, rewardController, promotionsFromBalanceController)
{
    public DashboardBottomMenuPanelMngr dashboardBottomMenuPanelMngr { get; } = new();

    protected override void ComeBack()
    {
        if (visits.lastTilesHSSPosIndex == -1)
            return;
        RunTaskAfterDelay(
            0.5,
            () =>
            {
                // The pages are counted when the delay is over, and there may be fewer than
                // before: a noted 4 among three pages becomes 2.
                goToScreen(Math.Min(visits.lastTilesHSSPosIndex, Categories.Count - 1));
                // Used once: a later rebuild must not pull the customer back to this page.
                visits.lastTilesHSSPosIndex = -1;
            }
        );
    }

    protected override void AddTiles()
    {
        var records = Home.Menu.Items.ToList();
        var categories = records
            .InOrder("tiles", "menuItems")
            .Select(category =>
            {
                if (category.type == "menuItems")
                    return (category, tiles: category.subItems.InOrder("menuItem"), ends: []);
                // A countdown is a record of its own beside the tiles. The first one whose order
                // matches a tile belongs to it; a tile without one gets a countdown that stays
                // hidden.
                return (category, tiles: category.subItems.InOrder("tile"), ends: category.subItems.InOrder("countDown"));
            })
            .ToList();

        // The index given to each page is its place in this list, which the base class compares
        // with CurrentPage to mark the selected name.
        Categories =
        [
            .. categories.Select(
                (c, i) =>
                    c.category.type == "menuItems"
                        ? (TileCategory)
                            new MenuItemsPage(
                                c.category.name,
                                i,
                                [.. c.tiles.Select(t => new MenuItem(t.name, t.text, () => Tap(t, "Features")) { Orders = Orders(t) })]
                            )
                        : new TilesPage(
                            c.category.name,
                            i,
                            [
                                .. c.tiles.Select(t => new DashboardTileV3Mngr(
                                    t.name,
                                    t.text,
                                    Countdown(c.ends.FirstOrDefault(e => e.HasOrderOf(t))),
                                    () => Tap(t, "Tiles")
                                )
                                {
                                    // Four tiles are still large; a fifth makes all on the page
                                    // small.
                                    IsSmall = c.tiles.Count > 4,
                                    Orders = Orders(t),
                                }),
                            ]
                        )
            ),
        ];
        // There is one bar to fill, so of several such records the last one stands.
        foreach (var bar in records.Where(r => r.type == "bottomMenu"))
            FillBar(bar);
    }

    void FillBar(SplashMenuItem bar)
    {
        SplashMenuItem? Part(string type) => bar.subItems.LastOrDefault(i => i.type == type);
        // The link is looked up at the tap, and a missing part or an empty link makes the tap do
        // nothing. These taps bypass Tap, so they neither note the page nor get tracked.
        Action Follow(string type) =>
            () =>
            {
                if (Part(type)?.value is { Length: > 0 } link)
                    Home.General.openSceneForDeepLink(link);
            };
        dashboardBottomMenuPanelMngr.Initialise(
            Follow("bottomLeft"),
            Follow("bottomCenter"),
            Follow("bottomRight"),
            Part("bottomLeft")?.name ?? "",
            Part("bottomRight")?.name ?? ""
        );
        // Only the centre has a word to fall back on; the sides stay empty without a name.
        dashboardBottomMenuPanelMngr.CenterText = Part("bottomCenter")?.name is { Length: > 0 } name ? name : "Ovi";
        dashboardBottomMenuPanelMngr.CenterPicture = Part("bottomCenter")?.text ?? "";
    }

    void Tap(SplashMenuItem tile, string kind)
    {
        // Noted before the link is followed, since that may leave this screen.
        visits.lastTilesHSSPosIndex = CurrentPage;
        OpenActionForDeepLinkFromSplash(tile.key, tile.value);
        Track(kind, tile.name);
    }
}

public sealed class TilesPage(string name, int index, IReadOnlyList<DashboardTileV3Mngr> tiles) : TileCategory(name, index)
{
    public IReadOnlyList<DashboardTileV3Mngr> Tiles => tiles;
    /// <summary>
    /// Six tiles stand in two columns and three rows; seven take three columns and, rounded up, (7
    /// + 2) / 3 = 3 rows.
    /// </summary>
    public int Columns => tiles.Count > 6 ? 3 : 2;

    // One row would make giants of its tiles.
    public int Rows => Math.Max(2, (tiles.Count + Columns - 1) / Columns);
}

public sealed class MenuItemsPage(string name, int index, IReadOnlyList<MenuItem> items) : TileCategory(name, index)
{
    public IReadOnlyList<MenuItem> Items => items;
}

/// <summary>A tile: a picture with a caption and perhaps a countdown.</summary>
public sealed class DashboardTileV3Mngr(string caption, string picture, TileCountdown countdown, Action tap)
{
    /// <summary>
    /// The tile's own caption, not the name of its category.
    /// </summary>
    public string categoryText => caption;
    public string Picture => picture;
    public TileCountdown Countdown => countdown;

    /// <summary>One of many on its page.</summary>
    public bool IsSmall { get; init; }

    /// <summary>A tap orders something, and does not only lead somewhere.</summary>
    public bool Orders { get; init; }
    public IRelayCommand tileButton { get; } = new RelayCommand(tap);
}
