using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Engine;
using Ovra.Events.Shared;
using Ovra.Foundation.Navigation;
using Ovra.Foundation.Panels;
using Ovra.Foundation.Requesting;
using Ovra.Foundation.Texts;
using Ovra.Values;

namespace Ovra.Events.Boxes;

/// <summary>What sets the generations of the heart box apart, beyond their screens.</summary>
/// <param name="Page">Of the document; in lower case it begins every key.</param>
/// <param name="Event">What analytics call a tap on the box's button.</param>
public sealed record BoxKind(string Page, string Event, Renewal Renews, bool HasErrorTitle);

/// <summary>The texts of a box, by the part of their key that all boxes share.</summary>
public sealed class BoxTexts(PageTexts page, string prefix)
{
    public string this[string name] => page[prefix + name];

    public string Fill(string name, params ReadOnlySpan<object> values) => page.Fill(prefix + name, values);

    public string Counted(string name, long count) => page.Counted(prefix + name, count);
}

/// <summary>A box to open, and a ladder of prizes for the hearts collected.</summary>
public abstract partial class HeartBoxScreen(Scene scene, EventServices services, BoxKind kind) : EventScreen(scene, services, kind.Page)
{
    Json? heartProductList,
        selectedHeartObject;
    int boxReadings;

    protected Handling Asking { get; } = Handling.Usual with { Renews = kind.Renews };
    protected Handling Reading => Asking with { Blocks = false, Explains = !HasOrdered, Resends = HasOrdered };

    /// <summary>It opens with an order: what else it reads stays quiet, and what is missing says so in its place.</summary>
    protected bool HasOrdered { get; set; }

    public BoxTexts BoxTexts => field ??= new(Texts, kind.Page.ToLowerInvariant() + "_");

    /// <summary>The box as the balances tell it; null while it is not known.</summary>
    [ObservableProperty]
    public partial Json? Box { get; private set; }

    [ObservableProperty]
    public partial bool IsReady { get; private set; }

    [ObservableProperty]
    public partial bool IsWaiting { get; private set; }

    [ObservableProperty]
    public partial string WaitText { get; private set; } = "";

    [ObservableProperty, NotifyPropertyChangedFor(nameof(HeartsCaption))]
    public partial int? numberOfHeartsUserHas { get; private set; }
    public string HeartsCaption => BoxTexts.Counted("unit", numberOfHeartsUserHas ?? 0);

    [ObservableProperty]
    public partial string youHaveAmountOfHeartsText { get; private set; } = "";

    /// <summary>How far up the ladder the hearts reach, 0 to 1.</summary>
    [ObservableProperty]
    public partial double Climbed { get; private set; }

    /// <summary>Null until both the hearts and their prizes are known.</summary>
    [ObservableProperty]
    public partial IReadOnlyList<HeartManager>? Ladder { get; private set; }

    /// <summary>The hearts or their prizes could not be read.</summary>
    [ObservableProperty]
    public partial bool HasNoLadder { get; private set; }

    [ObservableProperty]
    public partial bool heartListPopup { get; set; }

    public Prompt areYouSureToActivatePopUp { get; } = new();
    public Prompt urraPopUp { get; } = new();
    public Prompt wowPopUp { get; } = new();
    public Prompt rechargePopUp { get; } = new();

    protected override void OnOpen()
    {
        if (kind.HasErrorTitle)
            Requests.ErrorPanel.CustomTitle = (kind.Page, kind.Page.ToLowerInvariant() + "_oops");
        startUpLogic(true);
    }

    protected virtual void startUpLogic(bool withloading)
    {
        if (Scene.OpenedWith<BoxOpening>() is { } opening)
            setupInitialLogicForObject(opening.Box);
        else
            _ = Run(() => getEnterpriceResources(withloading));
        _ = Run(getHeartProducts);
        _ = Run(getHeartsAmount);
    }

    // ---- the box

    protected async Task getEnterpriceResources(bool withLoading)
    {
        var reading = ++boxReadings;
        var balances = await Ask(Http.prepareServiceBalanceForValentine(), Reading with { Blocks = withLoading });
        if (reading != boxReadings)
            return;
        HasFailed = balances == null && Box == null;
        foreach (var entry in (balances ?? Json.Missing).Where(e => e["type"]["$"] == "lovebox"))
            setupInitialLogicForObject(entry);
    }

    void setupInitialLogicForObject(Json loveObject)
    {
        Box = loveObject;
        if (loveObject["status"]["$"].Text is "generated" or "presented")
        {
            IsReady = true;
            IsWaiting = false;
        }
        else if (loveObject["status"]["$"] == "inactive")
        {
            IsReady = false;
            IsWaiting = true;
            WaitText = WaitTextOf(loveObject);
        }
    }

    protected virtual string WaitTextOf(Json box) => BoxTexts["waittext"];

    [RelayCommand]
    void activateRedBoxPackage()
    {
        if (Box is not { } box)
            return;
        var category = box["categories"][0];
        if (category["$"] == "activate")
            _ = Run(() => redeemRedBox(box["status"]["$"], category["@list-name"]));
        else if (category["$"] == "recharge")
            rechargePopUp.Ask(
                Words["events_recharge_title"],
                BoxTexts["nobalancetext"],
                Words["events_recharge_button"],
                openRechargeLink,
                BoxTexts["cancelbutton"]
            );
        Services.Analytics.Track("EventsScene", "EventType", kind.Event);
    }

    async Task redeemRedBox(string status, string id)
    {
        if (await Place(Http.prepareRedeemRedBox(status, id), new("box " + id)) is not { } prize)
            return;
        var text = prize["name"] != "" ? BoxTexts.Fill("wontext", prize["name"], prize["desc"]) : Words["events_gift_unread"];
        wowPopUp.Tell(BoxTexts["wontitle"], text, BoxTexts["wonbutton"], callReloadScene);
        BoxWon();
    }

    protected virtual void BoxWon() { }

    /// <summary>The document may name a page outside or the app's own top-up.</summary>
    void openRechargeLink()
    {
        var link = BoxTexts["rechargelink"];
        if (link.StartsWith("ovra://", StringComparison.Ordinal))
            Services.General.openSceneForDeepLink(link);
        else
            Services.General.OpenUrlExternaly(link);
    }

    // ---- the hearts

    async Task getHeartsAmount()
    {
        var account = await Ask(Http.prepareGetHeartsAmount(), Reading);
        // Who has never collected any may have no balance yet.
        if (account?["details"]["loyaltyAccountBalance"]["value"] is { } hearts)
            numberOfHeartsUserHas = hearts == "" ? 0 : Figures.ReadWhole(hearts);
        HasNoLadder |= numberOfHeartsUserHas == null;
        checkToFillHeartList();
    }

    async Task getHeartProducts()
    {
        heartProductList = await Ask(Http.prepareGetHeartProducts(), Reading);
        HasNoLadder |= heartProductList == null;
        checkToFillHeartList();
    }

    void checkToFillHeartList()
    {
        if (numberOfHeartsUserHas is not { } hearts || heartProductList is not { } prizes)
            return;
        var labels = Services.Texts.Page("LoveBox");
        Ladder = [.. prizes.Select((prize, i) => new HeartManager(prize, hearts, isLast: i == prizes.Count - 1, labels, AskToRedeem))];
        var top = Ladder is [.., var last] ? last.Needed : null;
        youHaveAmountOfHeartsText = top > 0 ? BoxTexts.Fill("collectedhearttext", hearts, top) : $"{hearts} {HeartsCaption}";
        Climbed = top > 0 ? Math.Min(1, (double)hearts / top.Value) : 0;
    }

    [RelayCommand]
    void OpenLadder() => heartListPopup = true;

    void AskToRedeem(HeartManager row)
    {
        selectedHeartObject = row.Voucher;
        areYouSureToActivatePopUp.Ask(
            row.gbBonus,
            BoxTexts.Fill("activatequestion", row.gbBonus, row.Price),
            BoxTexts["confirmbutton"],
            activateSelectedHeartProduct,
            BoxTexts["cancelbutton"]
        );
    }

    void activateSelectedHeartProduct() => _ = Run(() => redeemHearts(selectedHeartObject!));

    async Task redeemHearts(Json heartsProduct)
    {
        var name = HeartManager.NameOf(heartsProduct);
        var order = new Order("hearts " + name) { AfterRefusal = Handling.OnlyClose };
        if (await Place(Http.prepareRedeemHearts(heartsProduct), order) != null)
            urraPopUp.Tell(name, BoxTexts.Fill("activatetext", name), BoxTexts["wonbutton"], callReloadScene);
    }

    protected void callReloadScene() => reloadScene();
}
