/*
 * Reads the service balances for the oldest home screen and turns them into bubbles. Start runs at
 * opening and again when the texts change; it offers the balance bubble and calls getBalance. That
 * fills the three bars, passes on the mystery box entry, and offers the love box and flower box
 * from one shared entry. A tap on either box goes through OpenBox, which redeems it at once or
 * opens its own screen. After a successful redemption the entry is dropped and the balances are
 * read again.
 */
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Engine;
using Ovra.Foundation.Bubbles;
using Ovra.Foundation.Navigation;
using Ovra.Foundation.Panels;
using Ovra.Foundation.Records;
using Ovra.Foundation.Requesting;
using Ovra.Foundation.Texts;
using Ovra.Home.Bubbles;
using Ovra.Money;

namespace Ovra.Home.Earlier;

/// <summary>The oldest home screen's bubbles that live on the service balances: three bars, and boxes to open.</summary>
public sealed partial class Balance(Scene scene, HomeServices home, animController animController) : Screen(scene, home.Requests)
{
    /// <summary>
    /// The love box and the flower box share this entry, so redeeming one uses up the other as
    /// well.
    /// </summary>
    Json loveBoxObjectInfo = Json.Missing;

    public PageTexts Texts { get; } = home.Texts.Page("balance");

    [ObservableProperty]
    public partial Gauge dataBar { get; private set; } = Gauge.Empty(BundleItemType.DATA, home.Texts);

    [ObservableProperty]
    public partial Gauge smsBar { get; private set; } = Gauge.Empty(BundleItemType.SMS, home.Texts);

    [ObservableProperty]
    public partial Gauge minBar { get; private set; } = Gauge.Empty(BundleItemType.VOICE, home.Texts);

    /// <summary>The button can be tapped once the balances have come.</summary>
    [ObservableProperty]
    public partial bool BalancaBtn { get; private set; }

    public Prompt valentineActivatedSuccessfully { get; } = new();
    public Prompt flowerBoxActivatedSuccessfully { get; } = new();
    public Prompt valentineError { get; } = new();
    public Prompt flowerBoxError { get; } = new();

    protected override void OnOpen()
    {
        // Start runs again on a change so that the bubble's title is made from the new texts.
        // OnClose must take the handler off, or a closed screen would go on reading balances.
        home.Texts.Changed += Start;
        Start();
    }

    protected override void OnClose() => home.Texts.Changed -= Start;

    void Start()
    {
        string[] switches = ["dashboard_balance", "dashboard_lovebox_new", "dashboard_flowerbox", "dashboard_mystery_box"];
        // One switched-on bubble is enough, because a single request serves all four. With only
        // "dashboard_flowerbox" on, the balances are still read.
        if (!home.General.isNumberKorvanet() || !switches.Any(animController.shouldShowBubbleFromSplash))
            return;
        // Offered before the answer is there: on the first run its bars are empty gauges, which
        // getBalance replaces through the bound properties.
        animController.Offer(HomeBubble.balance, new BubblePanel(Texts["balance_title"], () => new BalanceBars { DataContext = this }));
        _ = Run(getBalance);
    }

    async Task getBalance()
    {
        // Without an answer the bars, the boxes and the button stay as they were.
        if (await Ask(Http.prepareGetBalanceCheck(), Handling.Quiet) is not { } entries)
            return;
        BalancaBtn = true;
        // A kind that is not in the answer keeps its earlier gauge. If only "data" comes, smsBar
        // and minBar do not change.
        Gauge Filled(Gauge bar, string kind) => BalanceRecords.Bucket(entries, kind) is { } bucket ? bar.Showing(bucket, home.Texts) : bar;
        dataBar = Filled(dataBar, "data");
        smsBar = Filled(smsBar, "sms");
        minBar = Filled(minBar, "voice");
        if (BalanceRecords.Entry(entries, "mysterybox") is { } mystery)
            TakeMysteryBox(mystery);
        // The mystery box has been dealt with before this point, so it does not depend on a love
        // box entry.
        if (BalanceRecords.Entry(entries, "lovebox") is not { } love)
            return;
        loveBoxObjectInfo = love;
        checkToActivateLoveValentinePromo();
        checkToActivateFlowerBoxPromo();
    }

    [RelayCommand]
    void OpenBalance() => home.Navigation.openBalanceCheck();

    // ---- the love box and the flower box: two faces of one entry

    void checkToActivateLoveValentinePromo() => animController.Offer(HomeBubble.ShenValentin, new BubbleAction(openShenVAlentineScene));

    void checkToActivateFlowerBoxPromo() => animController.Offer(HomeBubble.FlowerBox, new BubbleAction(openFlowerBoxScene));

    public void openShenVAlentineScene() => OpenBox(SceneNames.LoveBox);

    public void openFlowerBoxScene() => OpenBox(SceneNames.FlowerBox);

    void OpenBox(string screen)
    {
        var box = loveBoxObjectInfo;
        // A "presented" box is redeemed here under the list name of its first category. With
        // another status the box's screen opens and gets the entry, or null when there is none.
        if (box["status"]["$"] == "presented")
            _ = Run(() => redeemValentineRedBox(box["status"]["$"], box["categories"][0]["@list-name"]));
        else
            home.Navigation.openScene(screen, box.Exists ? new BoxOpening(box) : null);
    }

    async Task redeemValentineRedBox(string status, string id)
    {
        var request = Http.prepareRedeemRedBox(status, id);
        var result = await TryPlace(request, new("box " + id) { SeenAt = Whereabouts.Balance });
        // The "dashboard_flowerbox" switch picks the pair of prompts, not the bubble that was
        // tapped.
        var (success, error) = animController.shouldShowBubbleFromSplash("dashboard_flowerbox")
            ? (flowerBoxActivatedSuccessfully, flowerBoxError)
            : (valentineActivatedSuccessfully, valentineError);
        if (result.Refusal is { } refusal)
        {
            error.Tell(MysteryTexts["redbox_failed"], Reason(refusal), MysteryTexts["redbox_close"]);
            Requests.Report(Scene, request, refusal);
        }
        if (!result.IsDone)
            return;
        var texts = home.Texts.Page("LoveBox");
        success.Tell(texts["lovebox_wontitle"], home.PrizeOf(Scene, request, result.Reply), texts["lovebox_wonbutton"]);
        // Dropped before the new reading, so a tap meanwhile finds no "presented" status and
        // cannot redeem the same box twice.
        loveBoxObjectInfo = Json.Missing;
        await getBalance();
    }
}
