/*
 * Turns the choices on an event's page into product orders and requests: tickets, draws, votes and
 * the entrance code. Each command goes through Run to a method that builds a request and awaits
 * the answer, where null means that it did not succeed. Tickets, draws and votes then end in
 * Success, which is given reloadScene as its follow-up. Tickets, draws and the entrance code read
 * the event from selected, so its details have to be opened first.
 */
using System.Globalization;
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Engine;
using Ovra.Events.Shared;
using Ovra.Foundation.Panels;
using Ovra.Foundation.Requesting;
using Ovra.Values;

namespace Ovra.Events.Listing.Catalogue;

/// <summary>Taking part: tickets, draws and votes are all product orders, and so is the serial of a QR code.</summary>
public sealed partial class EventsMainScriptNew
{
    public Prompt bookTicketConfirmation { get; } = new();

    /// <summary>Tells that a ticket is bought, a draw entered or a vote given.</summary>
    public Prompt Success { get; } = new();

    [ObservableProperty]
    public partial bool enterEmailForDraw { get; set; }

    [ObservableProperty]
    public partial string Email { get; set; } = "";

    [ObservableProperty]
    public partial bool pelkoPanel { get; set; }

    [ObservableProperty]
    public partial IReadOnlyList<PelkoElementManager> Participants { get; private set; } = [];

    [ObservableProperty]
    public partial bool QR_Panel { get; set; }

    [ObservableProperty]
    public partial Pass? Pass { get; private set; }

    /// <summary>
    /// The word picks the texts: "draw" reads events_draw_title and events_draw_text.
    /// </summary>
    void Succeeded(string what) =>
        Success.Tell(Words[$"events_{what}_title"], Words[$"events_{what}_text"], Words["events_great"], reloadScene);

    // ---- tickets and draws

    void AskToBuy() =>
        bookTicketConfirmation.Ask(
            selected.Name,
            Words.Fill("events_ticket_question", Price),
            Words.Fill("events_ticket_pay", Price),
            () => _ = Run(() => bookTicket(selected.Id, selected.Category, "", selected.Price)),
            Words["events_not_now"]
        );

    /// <summary>
    /// The value paid is the price as it was received, while the question before it shows the
    /// comma-separated form.
    /// </summary>
    async Task bookTicket(string eventID, string eventCategory, string paymentMethod, Json paymentValue)
    {
        if (await Place(Http.preparebookTicket(eventID, eventCategory, paymentMethod, paymentValue), new("ticket " + eventID)) != null)
            Succeeded("ticket");
    }

    /// <summary>
    /// The third argument is a participant's id for "vote" and the customer's email for "draw".
    /// False means that no order came back.
    /// </summary>
    async Task<bool> VoteParticipantOrDraw(string eventID, string eventCategory, string participantOrEmailId, string action)
    {
        // The text names action, event and participant, as in "vote 12 7", so votes for two
        // participants of one event differ.
        var order = new Order($"{action} {eventID} {participantOrEmailId}") { IsRefusalUsual = true };
        return await Place(Http.prepareVoteParticipantOrDraw(eventID, eventCategory, participantOrEmailId, action), order) != null;
    }

    [RelayCommand]
    Task EnterDraw() =>
        Run(async () =>
        {
            // Written back to the property, so the field shows exactly the address that is sent.
            Email = Email.Trim();
            // On failure the email panel stays open with what was typed, ready for another try.
            if (!await VoteParticipantOrDraw(selected.Id, selected.Category, Email, "draw"))
                return;
            enterEmailForDraw = false;
            Succeeded("draw");
        });

    // ---- voting

    async Task GetYouthVotingEventParticipants(string eventID, string eventCategory)
    {
        // A null answer leaves the panel as it was, and a reply that is no list throws inside
        // AskForList. An empty list does open the panel.
        if (await AskForList(Http.prepareGetYouthVotingEventParticipants(eventID)) is not { } participants)
            return;
        Participants = [.. participants.Select(Participant)];
        pelkoPanel = true;

        PelkoElementManager Participant(Json record)
        {
            // Reads by position, not by name: 0 is the video's text and 1 the votes, so the order
            // of the characteristics in the record matters.
            string Value(int index) => record["prodSpecCharValueUse"][index]["productSpecCharacteristicValue"][0]["value"];
            var offering = new CatalogueEvent(record);
            var video = offering.Video;
            // The field holds the text "true" once a vote is given; that changes the wording and
            // disables the button.
            var hasVote = record["statusReason"] == "true";
            var day = Days.Shown(record["validFor"]["startDateTime"]);
            return new(offering.Name, day, Value(0), Value(1), offering.Attachment("image_link"), offering.Attachment("thumbnail_link"))
            {
                VoteText = Words[hasVote ? "events_voted" : "events_vote"],
                voteButton = new AsyncRelayCommand(() => Run(() => Vote(offering.Id)), () => !hasVote),
                itemButton = video != null ? new RelayCommand(() => Services.Webview.openWebviewWithUrl(video)) : null,
            };
        }

        // Uses the event that the participants were fetched for, not selected, so a vote belongs
        // to the list on show.
        async Task Vote(string participantId)
        {
            if (await VoteParticipantOrDraw(eventID, eventCategory, participantId, "vote"))
                Succeeded("voted");
        }
    }

    // ---- points to donate

    const int PointStep = 10;

    /// <summary>As it is shown and typed.</summary>
    [ObservableProperty]
    public partial string pointsToDonate { get; set; } = "0";
    public int currentPoints { get; private set; }

    [RelayCommand]
    void addPoints() => StepPoints(PointStep);

    [RelayCommand]
    void removePoints() => StepPoints(-PointStep);

    void StepPoints(int step)
    {
        // Text that is no whole number leaves points at 0, so one step up from "25" gives 35 and
        // from "abc" gives 10.
        _ = int.TryParse(pointsToDonate, NumberStyles.Integer, CultureInfo.InvariantCulture, out var points);
        currentPoints = points + step;
        pointsToDonate = currentPoints.ToString(CultureInfo.InvariantCulture);
    }

    // ---- the code for the entrance

    /// <summary>
    /// The code on the device opens the door without any backend. Beside it a new one is asked for, and takes its place once all of it
    /// has come.
    /// </summary>
    async Task ShowQr()
    {
        // Held locally because selected may change during the awaits; the code must be stored
        // under the event it was asked for.
        var @event = selected;
        var stored = new EntryCode(plainStore, @event.Category);
        // The store keeps one code per kind of event, so it is used only if its event id matches
        // this one.
        Pass = stored.EventId == @event.Id ? Pass.From(stored.Picture, stored.Serial) : null;
        QR_Panel = Pass != null;
        // With a stored pass already on show, the renewal runs quietly: it neither blocks,
        // explains nor reports. Without one, the customer is waiting and all three are on.
        var asking = Handling.BeforeOrder with { Blocks = Pass == null, Explains = Pass == null, Reports = Pass == null };

        // An order by its form only: it costs nothing and names its event, so it is asked for as often as the code is shown.
        var ask = Http.prepareVoteParticipantOrDraw(@event.Id, @event.Category, "", @event.Category == "draw" ? "drawLuna" : "ticketLuna");
        // A refusal goes unreported here even when no pass is on show.
        if (await Ask(ask, asking with { ReportsRefusal = false }) is not { } order)
            return;
        var serial = new ProductOrder(order).OfferId;
        // Without a serial no picture is asked for and "" goes on to the check below; null means
        // that the customer has been told already and ends the method.
        var picture = serial != "" ? await GenerateQR_forEvent(serial, @event.CategoryAsReceived, asking) : "";
        if (picture == null)
            return;
        // Stored only after picture and serial have made a pass, so an incomplete answer leaves
        // the earlier code in place.
        if (Pass.From(picture, serial) is { } pass)
        {
            stored.Keep(@event.Id, serial, picture);
            Pass = pass;
            QR_Panel = true;
        }
        else if (asking.Explains)
            Requests.ErrorPanel.handleErrorMessagePanelWithoughtBackendResponseWithGeneralCallback();
    }

    /// <summary>Null when the customer knows already why there is none.</summary>
    async Task<string?> GenerateQR_forEvent(string serial, string eventCategory, Handling asking) =>
        await Ask(Http.prepareGenerateQR_TicketEvent(serial, eventCategory), asking) is { } document ? Pass.PictureIn(document) : null;
}
