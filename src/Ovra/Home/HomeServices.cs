using Ovra.Backend;
using Ovra.Engine;
using Ovra.Foundation;
using Ovra.Foundation.Menu;
using Ovra.Foundation.Navigation;
using Ovra.Foundation.Requesting;
using Ovra.Foundation.Texts;
using Ovra.Loyalty;
using Ovra.Platform;

namespace Ovra.Home;

/// <summary>What the areas of the home screens share.</summary>
public sealed record HomeServices(
    Requests Requests,
    PreferenceStore Store,
    SplashReader Texts,
    SplashMenu Menu,
    MenuImages Images,
    GeneralFunctions General,
    SceneTransitioner Navigation,
    SceneList Scenes,
    Device Device,
    Analytics Analytics,
    DebugLog Log
)
{
    /// <summary>
    /// The power-ups that no home screen offers again in this run: those that the customer has put away or ordered, also when
    /// nobody knows whether the order went through.
    /// </summary>
    public HashSet<string> PastPowerUps { get; } = [];

    /// <summary>What the document says of the home screen: the last page of this name counts.</summary>
    public Json DashboardItems => Texts.ramSplash["pages"].LastOrDefault(p => p["page"] == "dashboard")?["items"] ?? Json.Missing;

    /// <summary>The menu's records of a kind in their order; none when that contradicts itself.</summary>
    public IReadOnlyList<SplashMenuItem> MenuOf(string type)
    {
        try
        {
            return Menu.Items.InOrder(type);
        }
        catch (InvalidDataException e)
        {
            Log.Write(nameof(SplashMenu), e.Message);
            return [];
        }
    }

    /// <summary>Whether the document switches something of the home screen on.</summary>
    public bool shouldShowBubbleFromSplash(string bubbleKey) =>
        DashboardItems.FirstOrDefault(i => i["key"] == bubbleKey) is { } item && item["type"] == "show";

    /// <summary>The menu of screens. One whose screen the app does not have is left out.</summary>
    public IReadOnlyList<MenuItem> SceneButtons() =>
        [
            .. MenuOf("dashboard")
                .Where(r => r.text is "" or "null" || Scenes.Has(r.text))
                .Select(r => new MenuItem(
                    r.value,
                    Images.Of(r),
                    r.text is "" or "null"
                        ? null
                        : () =>
                        {
                            Navigation.openScene(r.text);
                            Analytics.Track("MMbtn", "CollapseMenu", r.text);
                        }
                )),
        ];

    /// <summary>The bar at the foot of some screens.</summary>
    public bottomMenuHandler BottomMenu(Scene scene) => new(scene, Texts, Log, () => BottomButtons(scene));

    IReadOnlyList<MenuItem> BottomButtons(Scene scene) =>
        [
            .. MenuOf("bottom")
                .Where(r => Scenes.Has(r.text))
                .Select(r => new MenuItem(r.value, Images.Of(r), () => Navigation.openScene(r.text)) { IsCurrent = r.text == scene.Name }),
        ];

    /// <summary>What an opened box held. It is open whether or not the answer tells.</summary>
    public string PrizeOf(Scene scene, WebRequest request, WebReply reply)
    {
        var name = reply.Body["name"].Text;
        var description = reply.Body["desc"].Text;
        if (name != "" || description != "")
            return Texts.Page("LoveBox").Fill("lovebox_wontext", name, description);
        Requests.Report(scene, request, reply);
        return Texts.getStringFromSplash("RedBox", "redbox_prize_unread");
    }

    /// <summary>Finds out whether the customer may use coins. False when that is still open.</summary>
    public async Task<bool> ReadCoinEligibility(Scene scene, CancellationToken closed)
    {
        var request = Requests.Http.prepareGetDailyRate();
        var handling = Handling.QuietRenewing;
        if (await Requests.Try(scene, request, handling, closed) is not { } reply)
            return false;
        if (reply is { IsSuccess: true, Body.Exists: false })
        {
            Requests.Unreadable(scene, request, reply, handling);
            return false;
        }
        if (reply.IsSuccess)
            Store.Set(Cons.isUserEligibleForKcoins, CoinEligibility.Of(Store.Line, reply.Body[0]));
        else
            Requests.Report(scene, request, reply);
        return true;
    }
}
