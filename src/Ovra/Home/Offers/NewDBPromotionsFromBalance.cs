/*
 * Reads the customer's balances once, opens the day's surprise if one is due and remembers the box
 * that can be opened. Tapping a box tile either redeems that box at once, if it is still
 * "presented", or leads to its own screen. Both kinds of box share the remembered entry and the
 * redeem request, and differ in their screen, their panel flag and how a refusal is told. After a
 * success, Won is filled and Redeemed is raised before the panel flag is set.
 */
using System.Globalization;
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Backend;
using Ovra.Engine;
using Ovra.Foundation.Navigation;
using Ovra.Foundation.Requesting;
using Ovra.Foundation.Texts;
using Ovra.Platform;
using Ovra.Values;

namespace Ovra.Home.Offers;

/// <summary>What the operator promotes among a customer's balances: the day's surprise, and boxes to open.</summary>
public sealed partial class NewDBPromotionsFromBalance(Scene scene, HomeServices home) : Screen(scene, home.Requests)
{
    Json? flowerBoxObjectInfo;
    bool hasAsked;

    /// <summary>A box has been opened: the balances have grown.</summary>
    public event Action? Redeemed;

    [ObservableProperty]
    public partial bool flowerBoxActivatedSuccessfully { get; set; }

    [ObservableProperty]
    public partial bool loveBoxActivatedSuccessfully { get; set; }

    [ObservableProperty]
    public partial string Won { get; private set; } = "";

    public PageTexts Texts { get; } = home.Texts.Page("LoveBox");

    /// <summary>Reads the balances once in a visit, as soon as the document asks for it.</summary>
    public void initCheckPromotions()
    {
        string[] switches = ["dashboard_balance", "dashboard_lovebox_new", "dashboard_flowerbox"];
        // A call that comes while all three switches are off leaves hasAsked false, so a later
        // call can still start the reading.
        if (hasAsked || !switches.Any(home.shouldShowBubbleFromSplash))
            return;
        // Set before the request starts, so that a second call cannot send another one. It stays
        // set when the reading fails.
        hasAsked = true;
        _ = Run(getBalance);
    }

    async Task getBalance()
    {
        if (await Ask(Http.prepareGetBalanceCheck(), Handling.QuietRenewing) is not { } balances)
            return;
        var now = Scene.Time.GetLocalNow().Date;
        var today = now.ToString("dd'/'MM'/'yyyy", CultureInfo.InvariantCulture);
        // Entries are taken in their order, so of several "lovebox" entries the last is kept.
        foreach (var entry in balances)
        {
            if (entry["type"]["$"] == "lovebox")
                flowerBoxObjectInfo = entry;
            // A promotion opens the surprise only if it is active, had no activity today and no
            // surprise was opened today.
            if (
                entry["type"]["$"] != "promo"
                || entry["status"]["$"] != "active"
                || Days.Day(entry["last-activity-date"]) == DateOnly.FromDateTime(now)
                || home.Store.Text(Cons.DateDisplayedSurprisePromoPopup) == today
            )
                continue;
            // Stored before navigating and compared as text, so a second active promotion in the
            // same answer is passed over.
            home.Store.Set(Cons.DateDisplayedSurprisePromoPopup, today);
            home.Navigation.openWanzoMeKorvanetHomeLogo();
        }
    }

    public void openFlowerBoxScene() => OpenBox(SceneNames.FlowerBox, redeemFlowerBox);

    public void openLoveBoxScene() => OpenBox(SceneNames.LoveBox, redeemValentineRedBox);

    void OpenBox(string screen, Func<string, string, Task> redeem)
    {
        // The lambda below works with this local copy, because Redeem clears the field once the
        // box is open.
        var box = flowerBoxObjectInfo;
        // Without a known box the screen opens with null; a box in any other status is handed to
        // its screen.
        if (box != null && box["status"]["$"] == "presented")
            _ = Run(() => redeem(box["status"]["$"], box["categories"][0]["@list-name"]));
        else
            home.Navigation.openScene(screen, box == null ? null : new BoxOpening(box));
    }

    async Task redeemFlowerBox(string status, string id)
    {
        // One switch decides both whether a refusal is explained and whether the panel opens. With
        // it off, a box can still be redeemed, and a refusal is only reported.
        var shows = home.shouldShowBubbleFromSplash("dashboard_flowerbox");
        if (await Redeem(id, Http.prepareRedeemRedBox(status, id), shows))
            flowerBoxActivatedSuccessfully = shows;
    }

    async Task redeemValentineRedBox(string status, string id)
    {
        if (await Redeem(id, Http.prepareRedeemRedBox(status, id), explains: true))
            loveBoxActivatedSuccessfully = true;
    }

    async Task<bool> Redeem(string id, WebRequest request, bool explains)
    {
        // A refused box is still closed, and the customer taps the tile once more.
        var order = new Order("box " + id) { SeenAt = Whereabouts.Balance, AfterRefusal = Handling.OnlyClose };
        var result = await TryPlace(request, order);
        if (result.Refusal is { } refusal)
        {
            if (explains)
                Refused(request, refusal, order);
            else
                Requests.Report(Scene, request, refusal);
        }
        // A refusal ends here too. The box stays remembered, so the next tap tries to redeem it
        // again.
        if (!result.IsDone)
            return false;
        // It is open now: the next tap leads to its screen, which reads the balances itself.
        flowerBoxObjectInfo = null;
        // Filled before the callers set their flag, so the panel has its text when it opens.
        Won = home.PrizeOf(Scene, request, result.Reply);
        Redeemed?.Invoke();
        return true;
    }

    [RelayCommand]
    void ClosePanel() => flowerBoxActivatedSuccessfully = loveBoxActivatedSuccessfully = false;
}
