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
    SceneMenu Screens,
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

    /// <summary>Whether the document switches something of the home screen on.</summary>
    public bool shouldShowBubbleFromSplash(string bubbleKey) =>
        DashboardItems.FirstOrDefault(i => i["key"] == bubbleKey) is { } item && item["type"] == "show";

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
