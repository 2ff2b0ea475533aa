using System.Net;
using System.Web;
using Ovra.Engine;
using Ovra.Home.Offers;
using Ovra.Loyalty;

namespace Ovra.Home.Tiles;

/// <summary>The tiles of a home screen: made from the remote menu, each with a link that a tap follows.</summary>
public abstract class TilesBase(Scene scene, HomeServices home, Reward rewardController, NewDBPromotionsFromBalance promotionsFromBalanceController) : Controller(scene)
{
    protected HomeServices Home => home;

    public dashboardTilesInfoPopupPanelMngr dashboardTilesInfoPopup { get; } = new(home.Texts);

    /// <summary>Builds the tiles from the stored document, or builds them anew if their menu has changed.</summary>
    public abstract void Initiate();

    /// <summary>Closes what a tile has opened. False when there was nothing.</summary>
    public virtual bool GoBack() => false;

    /// <summary>Builds everything or, when the menu is ambiguous, nothing.</summary>
    protected void Build(Action build)
    {
        try { build(); }
        catch (InvalidDataException e) { home.Log.Write(nameof(Initiate), e.Message); }
    }

    protected TileCountdown Countdown(SplashMenuItem? record)
    {
        var countdown = new TileCountdown(Scene.Time);
        if (record == null) return countdown;
        if (countdown.setCountDownTimer(record.text)) _ = Run(() => Count(countdown));
        else home.Log.Write(nameof(TileCountdown), $"\"{record.text}\" is no end time.");
        return countdown;
    }

    async Task Count(TileCountdown countdown)
    {
        while (countdown.CalculateTimeLeft() is { } next) await Wait(next);
    }

    protected void Track(string kind, string name) => home.Analytics.Track("Dashboard", kind, ((Json)name).Write());

    /// <summary>What a tap on a tile, a button or a pop-up entry does.</summary>
    public void OpenActionForDeepLinkFromSplash(string itemKey, string deepLinkValue)
    {
        if (deepLinkValue == "ovra://reward") rewardController.openReward();
        else if (deepLinkValue == "ovra://FlowerBox") promotionsFromBalanceController.openFlowerBoxScene();
        else if (deepLinkValue == "ovra://LoveBox") promotionsFromBalanceController.openLoveBoxScene();
        else if (itemKey == "mysterybox_key") return;
        else if (deepLinkValue.Contains("newMM/tiles/infoPopup")) OpenInfo(deepLinkValue);
        else home.General.openSceneForDeepLink(deepLinkValue);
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
        dashboardTilesInfoPopup.InitPanel(Value("title") ?? "", Value("desc") ?? "",
            Value("actionLink") is { } action ? () => home.General.openSceneForDeepLink(action) : null, Value("actionButtonText"));
    }
}
