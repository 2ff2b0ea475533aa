using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Engine;
using Ovra.Home.Offers;
using Ovra.Loyalty;

namespace Ovra.Home.Tiles;

/// <summary>Tiles by category: a bar of names above pages that turn sideways, and the bar at the bottom of the screen.</summary>
public sealed partial class TilesControllerV3(
    Scene scene, HomeServices home, HomeVisits visits, Reward rewardController, NewDBPromotionsFromBalance promotionsFromBalanceController)
    : TilesBase(scene, home, rewardController, promotionsFromBalanceController)
{
    string built = "";

    /// <summary>One page each.</summary>
    [ObservableProperty] public partial IReadOnlyList<TileCategory> Categories { get; private set; } = [];
    /// <summary>The pages are shown once everything is built.</summary>
    [ObservableProperty] public partial bool tilesHorizontalScrollSnap { get; private set; }
    [ObservableProperty] public partial int CurrentPage { get; set; }

    public DashboardBottomMenuPanelMngr dashboardBottomMenuPanelMngr { get; } = new();

    public override void Initiate()
    {
        // The same menu again would only make its tiles blink.
        if (tilesHorizontalScrollSnap && built == Home.Menu.Written) return;
        Build(AddTiles);
        if (visits.lastTilesHSSPosIndex == -1) return;
        After(0.5, () =>
        {
            goToScreen(Math.Min(visits.lastTilesHSSPosIndex, Categories.Count - 1));
            visits.lastTilesHSSPosIndex = -1;
        });
    }

    void AddTiles()
    {
        var records = Home.Menu.Items.ToList();
        // All is read before anything is placed: a menu that contradicts itself shows nothing.
        var categories = records.InOrder("tiles", "menuItems").Select(category =>
        {
            if (category.type == "menuItems") return (category, tiles: category.subItems.InOrder("menuItem"), ends: []);
            return (category, tiles: category.subItems.InOrder("tile"), ends: category.subItems.InOrder("countDown"));
        }).ToList();

        Categories = [.. categories.Select((c, i) => c.category.type == "menuItems"
            ? (TileCategory)new MenuItemsPage(c.category.name, i, [.. c.tiles.Select(t => new MenuItem(t.name, t.text, () => Tap(t, "Features")))])
            : new TilesPage(c.category.name, i, [.. c.tiles.Select(t => new DashboardTileV3Mngr(t.name, t.text, Countdown(c.ends.FirstOrDefault(e => e.HasOrderOf(t))), () => Tap(t, "Tiles")) { IsSmall = c.tiles.Count > 4 })]))];
        CurrentPage = Math.Clamp(CurrentPage, 0, Math.Max(0, Categories.Count - 1));
        OnCurrentPageChanged(CurrentPage);
        tilesHorizontalScrollSnap = true;
        built = Home.Menu.Written;

        foreach (var bar in records.Where(r => r.type == "bottomMenu")) FillBar(bar);
    }

    void FillBar(SplashMenuItem bar)
    {
        SplashMenuItem? Part(string type) => bar.subItems.LastOrDefault(i => i.type == type);
        Action Follow(string type) => () => { if (Part(type)?.value is { Length: > 0 } link) Home.General.openSceneForDeepLink(link); };
        dashboardBottomMenuPanelMngr.Initialise(Follow("bottomLeft"), Follow("bottomCenter"), Follow("bottomRight"), Part("bottomLeft")?.name ?? "", Part("bottomRight")?.name ?? "");
        dashboardBottomMenuPanelMngr.CenterPicture = Part("bottomCenter")?.text ?? "";
    }

    void Tap(SplashMenuItem tile, string kind)
    {
        visits.lastTilesHSSPosIndex = CurrentPage;
        OpenActionForDeepLinkFromSplash(tile.key, tile.value);
        Track(kind, tile.name);
    }

    partial void OnCurrentPageChanged(int value)
    {
        foreach (var category in Categories) category.IsSelected = category.Index == value;
    }

    [RelayCommand]
    public void goToScreen(int screen) => CurrentPage = screen;
}

/// <summary>A page of the tile area, and its name on the bar above.</summary>
public abstract partial class TileCategory(string name, int index) : ObservableObject
{
    public string Name => name;
    public int Index => index;
    [ObservableProperty] public partial bool IsSelected { get; set; }
}

public sealed class TilesPage(string name, int index, IReadOnlyList<DashboardTileV3Mngr> tiles) : TileCategory(name, index)
{
    public IReadOnlyList<DashboardTileV3Mngr> Tiles => tiles;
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
    public string categoryText => caption;
    public string Picture => picture;
    public TileCountdown Countdown => countdown;
    /// <summary>One of many on its page.</summary>
    public bool IsSmall { get; init; }
    public IRelayCommand tileButton { get; } = new RelayCommand(tap);
}

/// <summary>A small button: an icon above a word.</summary>
public sealed class MenuItem(string label, string picture, Action tap)
{
    public string Label => label;
    public string Picture => picture;
    public IRelayCommand TapCommand { get; } = new RelayCommand(tap);
}
