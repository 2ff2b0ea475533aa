using System.Net;
using System.Web;
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Engine;
using Ovra.Foundation.Menu;
using Ovra.Home.Offers;
using Ovra.Loyalty;

namespace Ovra.Home.Tiles;

/// <summary>The tiles of a home screen: made from the remote menu, each with a link that a tap follows. They stand on pages with names.</summary>
public abstract partial class TilesBase(
    Scene scene,
    HomeServices home,
    Reward rewardController,
    NewDBPromotionsFromBalance promotionsFromBalanceController
) : Controller(scene), IHomeMenu
{
    const string FlowerBox = "ovra://FlowerBox",
        LoveBox = "ovra://LoveBox";

    string built = "";

    protected HomeServices Home => home;

    [ObservableProperty]
    public partial IReadOnlyList<TileCategory> Categories { get; protected set; } = [];

    /// <summary>The pages are shown once everything is built.</summary>
    [ObservableProperty]
    public partial bool tilesHorizontalScrollSnap { get; private set; }

    [ObservableProperty]
    public partial int CurrentPage { get; set; }

    public dashboardTilesInfoPopupPanelMngr dashboardTilesInfoPopup { get; } = new(home.Texts);

    /// <summary>Whose boxes some tiles open.</summary>
    public NewDBPromotionsFromBalance Promotions => promotionsFromBalanceController;

    /// <summary>Builds the tiles from the stored document, or builds them anew if their menu has changed.</summary>
    public void Initiate()
    {
        // The same menu again would only make its tiles blink.
        if (tilesHorizontalScrollSnap && built == home.Menu.Written)
            return;
        AddTiles();
        CurrentPage = Math.Clamp(CurrentPage, 0, Math.Max(0, Categories.Count - 1));
        OnCurrentPageChanged(CurrentPage);
        tilesHorizontalScrollSnap = true;
        built = home.Menu.Written;
        ComeBack();
    }

    /// <summary>Makes the pages.</summary>
    protected abstract void AddTiles();

    /// <summary>Shows again what the customer left the screen from.</summary>
    protected abstract void ComeBack();

    /// <summary>Closes what a tile has opened. False when there was nothing.</summary>
    public virtual bool GoBack() => false;

    partial void OnCurrentPageChanged(int value)
    {
        foreach (var category in Categories)
            category.IsSelected = category.Index == value;
        OnTilesHSSScrollChanged();
        changedSelectIndex();
    }

    void OnTilesHSSScrollChanged() => home.Log.Write(nameof(OnTilesHSSScrollChanged), $"Scroll changed {CurrentPage}");

    void changedSelectIndex() => home.Log.Write(nameof(changedSelectIndex), $"changed index {CurrentPage}");

    [RelayCommand]
    public void goToScreen(int screen) => CurrentPage = screen;

    protected TileCountdown Countdown(SplashMenuItem? record)
    {
        var countdown = new TileCountdown(Scene.Time, home.Texts.Page("dashboard"));
        if (record == null)
            return countdown;
        if (countdown.setCountDownTimer(record.text))
            _ = Run(() => Count(countdown));
        else
            home.Log.Write(nameof(TileCountdown), $"\"{record.text}\" is no end time.");
        return countdown;
    }

    async Task Count(TileCountdown countdown)
    {
        while (countdown.CalculateTimeLeft() is { } next)
            await Wait(next);
    }

    protected void Track(string kind, string name) => home.Analytics.Track("Dashboard", kind, ((Json)name).Write());

    /// <summary>A tap may open the day's box on the spot.</summary>
    protected static bool Orders(SplashMenuItem item) => item.value is FlowerBox or LoveBox;

    /// <summary>What a tap on a tile, a button or a pop-up entry does.</summary>
    public void OpenActionForDeepLinkFromSplash(string itemKey, string deepLinkValue)
    {
        if (deepLinkValue == "ovra://reward")
            rewardController.openReward();
        else if (deepLinkValue == FlowerBox)
            promotionsFromBalanceController.openFlowerBoxScene();
        else if (deepLinkValue == LoveBox)
            promotionsFromBalanceController.openLoveBoxScene();
        else if (itemKey == "mysterybox_key")
            return;
        else if (deepLinkValue.Contains("newMM/tiles/infoPopup"))
            OpenInfo(deepLinkValue);
        else
            home.General.openSceneForDeepLink(deepLinkValue);
    }

    void OpenInfo(string link)
    {
        if (!Uri.TryCreate(link, UriKind.Absolute, out var address))
        {
            home.Log.Write(nameof(OpenInfo), $"\"{link}\" is no address.");
            return;
        }
        var query = HttpUtility.ParseQueryString(address.Query);
        string? Value(string name) => WebUtility.HtmlDecode(query[name]);
        dashboardTilesInfoPopup.InitPanel(
            Value("title") ?? "",
            Value("desc") ?? "",
            Value("actionLink") is { } action ? () => home.General.openSceneForDeepLink(action) : null,
            Value("actionButtonText")
        );
    }
}

/// <summary>A page of the tile area, and its name on the bar above.</summary>
public abstract partial class TileCategory(string name, int index) : ObservableObject
{
    public string Name => name;
    public int Index => index;

    [ObservableProperty]
    public partial bool IsSelected { get; set; }
}
