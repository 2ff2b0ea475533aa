/*
 * Holds what both ticket draws share and leaves their differences to the abstract methods. OnOpen
 * starts two independent readings: the campaign, which fills the tickets, actions, countdown and
 * calendar, and the catalogue of prizes and loyalty benefits. Only the first decides whether the
 * screen has failed. After the common parts are set, ShowCampaign lets the subclass add its own,
 * and a short delay later the calendar moves to today.
 */
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Engine;
using Ovra.Events.Shared;
using Ovra.Foundation;
using Ovra.Foundation.Panels;
using Ovra.Foundation.Requesting;
using Ovra.Foundation.Texts;
using Ovra.Values;

namespace Ovra.Events.Draw;

/// <summary>The ticket draw as both generations have it: tickets, the calendar of gifts, the countdown and the prizes.</summary>
public abstract partial class TicketDrawScreen : EventScreen
{
    protected TicketDrawScreen(Scene scene, EventServices services)
        : base(scene, services, "20_Promo")
    {
        congratsPanel = new(Texts);
        TimeLeft = new(new Countdown(scene.Time), Words, HasSeconds: false);
    }

    public TimeLeft TimeLeft { get; }

    /// <summary>When the tickets are drawn is known.</summary>
    [ObservableProperty]
    public partial bool HasCountdown { get; private set; }

    /// <summary>Null until the campaign has been read.</summary>
    [ObservableProperty]
    public partial CampaignCalendar? Calendar { get; private set; }

    [ObservableProperty]
    public partial int CalendarPage { get; set; }

    [ObservableProperty]
    public partial string beforeBonusTicketsAmountText { get; private set; } = "";

    [ObservableProperty]
    public partial string afterBonusTicketsAmountText { get; private set; } = "";

    /// <summary>
    /// Set by the subclasses, as each writes the multiplier in its own way.
    /// </summary>
    [ObservableProperty]
    public partial string Multiplier { get; protected set; } = "";

    [ObservableProperty]
    public partial string currentTierTicketsText { get; private set; } = "";

    [ObservableProperty]
    public partial bool totalTicketsPanel { get; set; }

    /// <summary>
    /// This and the two actions below are null when the campaign does not list them.
    /// </summary>
    [ObservableProperty]
    public partial DrawAction? activateBundleBtn { get; private set; }

    [ObservableProperty]
    public partial DrawAction? beNextBtn { get; private set; }

    [ObservableProperty]
    public partial DrawAction? openLiveDrawBtn { get; private set; }

    /// <summary>Explains a gift that cannot be taken, or how to move up.</summary>
    public Prompt Info { get; } = new();

    [ObservableProperty]
    public partial string totalTickets { get; private set; } = "";

    [ObservableProperty]
    public partial IReadOnlyList<PrizeElementMngr> Prizes { get; private set; } = [];

    [ObservableProperty]
    public partial IReadOnlyList<LoyaltyBenefit> Benefits { get; private set; } = [];
    /// <summary>
    /// Any text other than exactly "true" leaves the badge off.
    /// </summary>
    public bool pricesSTWBadge => Texts["promo_stw_badge"] == "true";
    public bool IsSubscriber => Services.General.isNumberKorvanet();

    /// <summary>
    /// Neither reading waits for the other, so prizes may arrive before the campaign or after it.
    /// </summary>
    protected override void OnOpen()
    {
        _ = Run(GetKN20PromoDailyCatalog);
        _ = Run(GetKN20PricesCatalog);
    }

    /// <summary>What a generation makes of the campaign beyond the common parts.</summary>
    /// <param name="drawn">Null when nobody can tell when the tickets are drawn.</param>
    protected abstract void ShowCampaign(Json campaign, DateTimeOffset? drawn);

    protected virtual void CampaignFailed() { }

    /// <summary>
    /// Handed to the calendar as the callback for its cells; the subclass decides what each status
    /// leads to.
    /// </summary>
    protected abstract void Press(DailyGiftElementMngr cell);

    protected abstract LoyaltyBenefit BenefitOf(string years, string multiplication);

    async Task GetKN20PromoDailyCatalog()
    {
        try
        {
            if (await Ask(Http.prepareGetKN20PromoDailyCatalog(), Handling.RenewingUnreported) is { } response)
                AddDailyItems(response);
        }
        finally
        {
            // Calendar is still null after no answer, an empty answer or an exception before it
            // was built, so one test in the finally block covers them all.
            HasFailed = Calendar == null;
            if (HasFailed)
                CampaignFailed();
        }
    }

    void AddDailyItems(Json response)
    {
        // The campaign is the first entry; the rest of the answer is not looked at.
        var campaign = response[0];
        if (!campaign.Exists)
        {
            Requests.ErrorPanel.handleErrorMessagePanelWithoughtBackendResponseWithGeneralCallback();
            return;
        }
        // The Z is a mere letter here: the backend means the time on the customer's clock.
        var drawn = Days.Moment(campaign["place"]["href"].Text.TrimEnd('Z'), Scene.Time);
        HasCountdown = drawn != null;
        // Left running in the background, as awaiting it would hold back the rest of the screen
        // until the draw.
        if (drawn is { } end)
            _ = Run(() => TimeLeft.Clock.RunUntil(end, Closed));
        beforeBonusTicketsAmountText = TextHelperTools.getPriceInCommaSeparated(campaign["relatedParty"]["@baseType"]);
        afterBonusTicketsAmountText = TextHelperTools.getPriceInCommaSeparated(campaign["relatedParty"]["name"]);
        currentTierTicketsText = campaign["description"];
        activateBundleBtn = ActionOf(campaign, "activateBundle");
        beNextBtn = ActionOf(campaign, "goNext");
        openLiveDrawBtn = ActionOf(campaign, "openLiveDraw");
        // Must come before ShowCampaign, which in the newer draw searches Calendar for today's
        // gift.
        Calendar = new(campaign["recommendationItem"], Texts["promo_day_text"], Press);
        ShowCampaign(campaign, drawn);
        RunTaskAfterDelay(0.3, GoToTodaysDailyGifts);
    }

    /// <summary>
    /// Gives null when the campaign has no such action. If an id occurs twice, the last one counts.
    /// </summary>
    protected static DrawAction? ActionOf(Json campaign, string id) =>
        campaign["category"].LastOrDefault(c => c["id"] == id) is { } action
            ? new(action["name"], action["version"], action["href"])
            : null;

    /// <summary>Yesterday comes first, so that today has a neighbour on each side.</summary>
    void GoToTodaysDailyGifts()
    {
        // On day 5 the page becomes 3, and on day 2 it becomes 0. Day 1 has no yesterday, so the
        // page is left alone.
        if (Calendar!.dailyGiftCurrentActiveDay > 1)
            CalendarPage = Calendar.dailyGiftCurrentActiveDay - 2;
    }

    async Task GetKN20PricesCatalog()
    {
        // Read without blocking, as the screen is of use without the prizes. With no answer both
        // lists stay empty.
        if (await Ask(Http.prepareGetKN20PromoPricesCatalog(), Handling.RenewingUnreported with { Blocks = false }) is { } response)
            AddPriceItems(response);
    }

    void AddPriceItems(Json response)
    {
        // A benefit that lacks the characteristic gets an empty text instead of dropping out of
        // the list.
        static string Named(Json benefit, string id) => benefit["productCharacteristic"].LastOrDefault(c => c["id"] == id)?["name"] ?? "";
        // The answer is read by position: the first entry holds the prizes, the second the
        // benefits.
        var prizes = response[0]["recommendationItem"][0]["product"];
        var benefits = response[1]["recommendationItem"][0]["product"];
        totalTickets = TextHelperTools.getPriceInCommaSeparated(prizes["name"]);
        // A prize whose number cannot be read keeps a null count and stays in the list; the newer
        // draw then shows no sum.
        Prizes =
        [
            .. prizes["product"]
                .Select(p => new PrizeElementMngr(
                    p["href"],
                    p["name"],
                    Figures.ReadWhole(p["productPrice"][0]["price"]["dutyFreeAmount"]["value"])
                )),
        ];
        Benefits = [.. benefits["product"].Select(b => BenefitOf(Named(b, "years"), Named(b, "multiplication")))];
    }

    /// <summary>
    /// Before the campaign has been read there are no totals to show, so the panel stays shut.
    /// </summary>
    [RelayCommand]
    void ShowTotalTickets() => totalTicketsPanel = Calendar != null;

    [RelayCommand]
    void ActivateBundle() => Services.Navigation.openPortofolio(saveCurrentScene: true);

    /// <summary>
    /// Needs beNextBtn, whose name is the title, so it belongs to a campaign that lists goNext.
    /// </summary>
    [RelayCommand]
    void BeNext() =>
        Info.Ask(
            beNextBtn!.Name,
            Texts["promo_be_next_text"],
            Texts["promo_be_next_button"],
            Services.Navigation.openContactUs,
            Words["events_not_now"]
        );

    /// <summary>
    /// Needs openLiveDrawBtn, so it belongs to a campaign that lists openLiveDraw.
    /// </summary>
    [RelayCommand]
    void OpenLiveDraw() => Services.General.OpenUrlExternaly(openLiveDrawBtn!.Href);

    [RelayCommand]
    void OpenRules() => Services.General.OpenUrlExternaly(Texts["promo_more_info_2_link"]);

    [RelayCommand]
    void OpenWheel() => Services.Navigation.openSpinTheWheel();
}
