/*
 * Takes a customer from the shown event to a booking, a discount or an entrance code. Join either
 * asks before a redirect, opens the email panel or books at once; validoEmail carries on from the
 * email panel. The request methods branch on what the backend answers and fill one of the prompts.
 * The commands work on Details and selectedtEventId, which OpenDetails sets, so an event must have
 * been opened first.
 */
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Engine;
using Ovra.Events.Shared;
using Ovra.Foundation.Contacts;
using Ovra.Foundation.Panels;
using Ovra.Foundation.Requesting;

namespace Ovra.Events.Listing.Vouchers;

/// <summary>Booking an event, the guests' discount and the code for the entrance.</summary>
public sealed partial class EventsMainScript
{
    /// <summary>
    /// The refusal status that getDiscount answers with discountFailPanel and the backend's own
    /// message; other refusals go to Refused.
    /// </summary>
    const int NoDiscount = 421;

    /// <summary>
    /// Built on first read and then kept, because it needs Words from the instance, which a field
    /// initializer could not reach.
    /// </summary>
    public RedirectEventConfirmPanelManager redirectEventConfirmPanelManager => field ??= new(Words);
    public Prompt participationSuccessPanel { get; } = new();
    public Prompt emailErrorPanel { get; } = new();
    public Prompt noBundlePanel { get; } = new();
    public Prompt nonKorDiscountCasePanel { get; } = new();
    public Prompt discountSuccessPanel { get; } = new();
    public Prompt discountFailPanel { get; } = new();

    [ObservableProperty]
    public partial bool emailPanel { get; set; }

    [ObservableProperty]
    public partial string emailInputField { get; set; } = "";

    [ObservableProperty]
    public partial bool youthPassDetailsPanel { get; set; }

    /// <summary>Guests are offered a discount on what they could otherwise only book as subscribers.</summary>
    public bool nonKorvanetBTNs => Details is { CanJoin: true, Redirects: false } && !Services.General.isNumberKorvanet();

    /// <summary>
    /// Needs an opened event. A redirecting event is not booked here: type "REDIRECT" asks first
    /// and follows the link only on consent, while a redirect of another type does nothing.
    /// </summary>
    [RelayCommand]
    void Join()
    {
        var redirect = Details!.Event.Redirect;
        if (!Details.Redirects)
            BookTheEvent();
        else if (redirect["type"] == "REDIRECT")
            redirectEventConfirmPanelManager.setUpAndShow(
                redirect["description"],
                () => Services.General.openSceneForDeepLink(redirect["value"])
            );
    }

    /// <summary>
    /// An event that needs an email sends nothing yet: it only opens the panel, and validoEmail
    /// sends the request later.
    /// </summary>
    void BookTheEvent()
    {
        if (Details!.Event.NeedsEmail)
            emailPanel = true;
        else
            _ = Run(() => bookEventAction(selectedtEventId));
    }

    /// <summary>
    /// The result may be done, refused or neither. In the last case the method ends without a panel
    /// of its own.
    /// </summary>
    async Task bookEventAction(string eventId)
    {
        var request = Http.prepareBookEvent(eventId);
        var order = new Order("event " + eventId);
        var result = await TryPlace(request, order);
        if (result.IsDone)
            Booked(result.Body);
        if (result.Refusal is not { } reply)
            return;
        // An empty reason skips both the prompt and the custom message, so the customer sees only
        // what Refused shows.
        var why = reply.Body[0]["desc"].Text;
        if (why != "")
            emailErrorPanel.Tell(Words["events_refused_title"], why, Words["events_ok"]);
        Refused(request, reply, order);
        // The error panel lies on top, and closing it reads the screen again: below it nobody would read the reason.
        if (why != "")
            Requests.ErrorPanel.specificErrorCustomMessage(why);
    }

    [RelayCommand]
    void validoEmail()
    {
        emailInputField = emailInputField.Trim();
        if (emailInputField == "")
            return;
        if (EmailAddresses.IsValidEmailAddress(emailInputField))
            _ = Run(() => joinEventAction(selectedtEventId, emailInputField));
        else
            emailErrorPanel.Tell(Words["events_email_error_title"], Words["events_email_error"], Words["events_ok"]);
    }

    /// <summary>
    /// Names its order as bookEventAction does, so event "17" is "event 17" with or without an
    /// email. The email panel stays open on a refusal, since on this path only Booked closes it.
    /// </summary>
    async Task joinEventAction(string eventId, string userEmail)
    {
        var request = Http.prepareJoinEvent(eventId, userEmail);
        var result = await TryPlace(request, new("event " + eventId));
        if (result.IsDone)
            Booked(result.Body);
        if (result.Refusal is not { } reply)
            return;
        // A refusal here comes with a way on: the yes button leads to GoToDavUzEzed. The refusal
        // is reported as well.
        noBundlePanel.Ask(
            Words["events_refused_title"],
            Reason(reply),
            Texts["events_button_redirect_davuzezed"],
            GoToDavUzEzed,
            Words["events_not_now"]
        );
        Requests.Report(Scene, request, reply);
    }

    /// <summary>
    /// Ends both ways of booking; without an email the panel is already closed and closing it
    /// changes nothing. The reload is handed to the prompt as its action, so it does not happen
    /// here.
    /// </summary>
    void Booked(Json answer)
    {
        closeEmailPanel();
        participationSuccessPanel.Tell(Words["events_booked_title"], answer[0]["desc"], Words["events_great"], reloadScene);
    }

    [RelayCommand]
    void closeEmailPanel() => emailPanel = false;

    void GoToDavUzEzed() => Services.Navigation.openDavuzEzed();

    [RelayCommand]
    void openNonKorDiscountCase() =>
        nonKorDiscountCasePanel.Ask(
            Texts["events_15percent_button"],
            Texts["events_15percent_info"],
            Texts["events_15percent_code_button"],
            callDiscountService,
            Words["events_not_now"]
        );

    void callDiscountService() => _ = Run(() => getDiscount(selectedtEventId));

    /// <summary>
    /// Brings looks for a reason code in the reply, because that is the code ShowDiscount has to
    /// show. The NoDiscount case must stand before the general refusal, which would match it too.
    /// </summary>
    async Task getDiscount(string eventId)
    {
        var request = Http.prepareGetDiscount(eventId);
        var order = new Order("discount " + eventId) { Brings = static reply => reply[0]["details"]["reasonCode"] != "" };
        var result = await TryPlace(request, order);
        if (result.IsDone)
            ShowDiscount(result.Body[0]);
        else if (result.Refusal is { Status: NoDiscount } none)
            discountFailPanel.Tell(Words["events_refused_title"], none.Message, Words["events_ok"]);
        else if (result.Refusal is { } refusal)
            Refused(request, refusal, order);
    }

    /// <summary>
    /// Has one labelled button with no action behind it. The discount code is passed as the
    /// subject, apart from the description.
    /// </summary>
    void ShowDiscount(Json discount) =>
        discountSuccessPanel.Ask(
            Words["events_discount_title"],
            discount["desc"],
            Words["events_great"],
            yes: null,
            noText: "",
            subject: discount["details"]["reasonCode"]
        );

    /// <summary>
    /// Loads the pass for the event on show, both in the background from OpenDetails and on demand
    /// from ShowPass; isAwaited makes the request a blocking one.
    /// </summary>
    async Task GetUsersEventQRCode(string qrID, bool isAwaited = false)
    {
        // By the time the answer comes, another event may be on show.
        var details = Details!;
        // Without a successful reply Pass is left as it was; a reply without a readable picture
        // makes it null. Either way ShowPass can ask again.
        if (await Succeed(Http.prepareGetUsersEventQRCode(qrID), Handling.Renewing with { Blocks = isAwaited }) is { } reply)
            details.Pass = Pass.From(Pass.PictureIn(reply.Body), qrID);
    }

    /// <summary>A code that has not come is asked for again.</summary>
    [RelayCommand]
    Task ShowPass() =>
        Run(async () =>
        {
            // A pass that OpenDetails has already loaded is used again without a second request.
            if (Details!.Pass == null)
                await GetUsersEventQRCode(Details.Event.CouponCode, isAwaited: true);
            // Opens the panel only with a pass to show; after a failed request it stays closed.
            youthPassDetailsPanel = Details.Pass != null;
        });
}
