/*
 * Shows the featured event and carries the customer from booking to the entrance and on to the
 * bar. OnOpen reads the events and keeps the first in mainEventResponse, which the later steps
 * take their ids from. An event with a coupon counts as booked, and the coupon's status picks what
 * the pass says; one without a coupon is offered for booking. Booking, and a countdown that runs
 * out, both reload the scene, so the new status comes from the backend and is not worked out here.
 */
using System.Globalization;
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Engine;
using Ovra.Events.Shared;
using Ovra.Foundation;
using Ovra.Foundation.Navigation;
using Ovra.Foundation.Panels;
using Ovra.Foundation.Requesting;
using Ovra.Values;

namespace Ovra.Events.Featured;

/// <summary>The featured party: booking it, and the pass that is shown first at the entrance and then at the bar.</summary>
public sealed partial class MainEventController : EventScreen
{
    /// <summary>More days, hours, minutes or seconds than this are no countdown.</summary>
    const int MostOfAPart = 100_000;

    /// <summary>
    /// Reading is built from Asking, and static fields are initialised in the order they are
    /// written, so Asking must stay first. Asking serves what the customer has requested, Reading
    /// what loads by itself.
    /// </summary>
    static readonly Handling Asking = Handling.Usual with { Reports = false },
        Reading = Asking with { Blocks = false };

    readonly SceneFlowManager flow;
    /// <summary>
    /// Json.Missing until an event has been read, so there is no null to check for.
    /// </summary>
    Json mainEventResponse = Json.Missing;

    public MainEventController(Scene scene, EventServices services, SceneFlowManager flow)
        : base(scene, services, "event")
    {
        this.flow = flow;
        TimeLeft = new(new Countdown(scene.Time), Words, HasSeconds: true);
        // Set here and not at the property, because the texts come from the base class. ShowCoupon
        // replaces both messages for a later status.
        mainMessageText = Texts["event_title"];
        PassInstruction = Texts["event_Scan_Entrance"];
    }

    public TimeLeft TimeLeft { get; }

    [ObservableProperty]
    public partial string mainMessageText { get; private set; }

    [ObservableProperty]
    public partial string Date { get; private set; } = "";

    [ObservableProperty]
    public partial string Time { get; private set; } = "";

    [ObservableProperty]
    public partial bool IsReading { get; private set; } = true;

    [ObservableProperty]
    public partial bool IsNothingOn { get; private set; }

    /// <summary>The event is known, and the customer has no place yet.</summary>
    [ObservableProperty]
    public partial bool IsOffered { get; private set; }

    [ObservableProperty]
    public partial bool HasTickets { get; private set; }

    [ObservableProperty]
    public partial bool IsBooked { get; private set; }

    [ObservableProperty]
    public partial bool confirmPanel { get; set; }
    public Prompt bookedSuccessfullPanel { get; } = new();

    [ObservableProperty]
    public partial bool ovraPassPanel { get; private set; }

    [ObservableProperty]
    public partial Pass? Pass { get; private set; }

    [ObservableProperty]
    public partial string PassInstruction { get; private set; }

    [ObservableProperty]
    public partial bool qrCodePopup { get; set; }

    [ObservableProperty]
    public partial bool countDownContainer { get; private set; }

    [ObservableProperty]
    public partial bool alchoholTicket { get; private set; }

    [ObservableProperty]
    public partial bool nonAlchoholTicket { get; private set; }

    [ObservableProperty]
    public partial string DrinkPrice { get; private set; } = "";

    /// <summary>
    /// The first coupon's id, which is also the voucher id for the QR code.
    /// </summary>
    string CouponId => mainEventResponse["parts"]["productOffering"][0]["id"][0]["value"];

    protected override void OnOpen() => _ = Run(GetYouthEvent);

    async Task GetYouthEvent()
    {
        var events = await Ask(Http.prepareGetYouthEvent(), Reading);
        IsReading = false;
        // No answer is a failure, while an empty list is a proper answer that says nothing is on.
        // Either way the method ends below, without an offer.
        HasFailed = events == null;
        IsNothingOn = events is { Count: 0 };
        if (events is not { Count: > 0 })
            return;
        mainEventResponse = events[0];
        var hasId = mainEventResponse["id"][0]["value"] != "";
        // "12" gives tickets and "0" gives none; an empty text, or an event without an id, gives
        // none either.
        var tickets = GeneralFunctions.Characteristic(mainEventResponse, "tickets_available");
        // A word in place of the number does not say that there are none.
        HasTickets = hasId && tickets != "" && Figures.ReadWhole(tickets) is not <= 0;
        // A date that cannot be read leaves both texts empty, and the event is still shown.
        if (Days.Moment(mainEventResponse["created"]["value"], Scene.Time) is { } start)
        {
            Date = start.ToString("dd.MM.yy", CultureInfo.InvariantCulture);
            Time = start.ToString("HH:mm", CultureInfo.InvariantCulture);
        }
        if (mainEventResponse["parts"]["productOffering"] is { Count: > 0 } coupons)
            ShowCoupon(coupons[0]);
        else
            IsOffered = true;
    }

    /// <summary>From "days:hours:minutes:seconds"; null when it is something else.</summary>
    internal static TimeSpan? TimeUntilStart(string text)
    {
        var parts = text.Split(':').Select(part => Figures.ReadMeasure(part)).ToList();
        // Exactly four numbers are required. The limit is checked before the sum, so that a huge
        // part cannot overflow the arithmetic or TimeSpan, either of which would throw.
        if (parts is not [{ } days, { } hours, { } minutes, { } seconds] || parts.Any(part => Math.Abs(part!.Value) > MostOfAPart))
            return null;
        // "0:1:30:15" gives ((0 * 24 + 1) * 60 + 30) * 60 + 15 = 5415 seconds.
        return TimeSpan.FromSeconds((double)(((days * 24 + hours) * 60 + minutes) * 60 + seconds));
    }

    void ShowCoupon(Json coupon)
    {
        IsBooked = ovraPassPanel = true;
        // Fetched in the background while the rest is shown; if it does not come, ShowPass tries
        // again.
        _ = Run(() => GetYouthPassQRCode(CouponId, Reading));
        // With a status not listed here the pass is still shown, with the texts from the
        // constructor.
        switch (coupon["status"].Text)
        {
            // The pass opens the door also when nobody can tell how long it is until then.
            case "Generated" when TimeUntilStart(mainEventResponse["validityPeriod"]["toDate"]["date"]) is { } left:
                countDownContainer = true;
                _ = Run(() => updatePartyStartTimer(left));
                break;
            // The customer is past the entrance, so the pass now serves for the drink at the bar.
            case "Presented":
                PassInstruction = Texts["event_Scan_Bar"];
                mainMessageText = "";
                DrinkPrice = coupon["priceText"];
                // Just the exact type "18+" gets the alcoholic ticket; anything else, even an
                // empty type, gets the other one.
                alchoholTicket = coupon["type"] == "18+";
                nonAlchoholTicket = !alchoholTicket;
                break;
            case "Redeemed":
                mainMessageText = Texts["event_finalCase_noCoupons"];
                break;
        }
    }

    /// <summary>A party that has begun already is not read again: the screen would never come to rest.</summary>
    async Task updatePartyStartTimer(TimeSpan left)
    {
        // The remaining time is added to the scene's clock to get an end time. The scene is
        // reloaded only when RunUntil answers true, so that the coupon's new status is fetched.
        if (left > TimeSpan.Zero && await TimeLeft.Clock.RunUntil(Scene.Time.GetUtcNow() + left, Closed))
            reloadScene();
    }

    async Task GetYouthPassQRCode(string voucherId, Handling handling)
    {
        // Without an answer Pass keeps its value, which is how ShowPass can tell that the code is
        // still lacking.
        if (await Ask(Http.prepareGetEventQRCode(voucherId), handling) is { } document)
            Pass = Pass.From(Pass.PictureIn(document), voucherId);
    }

    /// <summary>A code that has not come is asked for again.</summary>
    [RelayCommand]
    Task ShowPass() =>
        Run(async () =>
        {
            // A code that is already there is shown without another request.
            if (Pass == null)
                await GetYouthPassQRCode(CouponId, Asking);
            qrCodePopup = Pass != null;
        });

    [RelayCommand]
    void AskToBook() => confirmPanel = true;

    [RelayCommand]
    void DoNotBook() => confirmPanel = false;

    [RelayCommand]
    Task bookAction() => Run(bookEventAction);

    async Task bookEventAction()
    {
        var id = mainEventResponse["id"][0]["value"].Text;
        // An empty list says that nothing has been booked, or nothing at all.
        var order = new Order("event " + id) { Brings = static reply => reply is not { Exists: true, Count: 0 }, IsRefusalUsual = true };
        // After a failed booking the confirmation stays open and the event stays on offer.
        if (await Place(Http.prepareBookEventAction(id), order) is not { } booking)
            return;
        // The flags are switched by hand, so that the booking shows at once and the offer is gone
        // before the reload.
        confirmPanel = false;
        IsOffered = false;
        IsBooked = true;
        bookedSuccessfullPanel.Tell(Words["events_booked_title"], booking[0]["desc"], "");
        // The reply is used for its message alone. The coupon and the pass arrive with the reload,
        // which waits a little so that the message can be read.
        reloadSceneForSeconds(2);
    }

    [RelayCommand]
    void goBack() => Services.Navigation.openMainMenu();

    /// <summary>
    /// False means the step back was not handled here, which is so when no earlier scene is known.
    /// </summary>
    protected override bool OnBack()
    {
        if (flow.lastScene == "")
            return false;
        flow.LoadLastScene();
        return true;
    }
}
