using System.Globalization;
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Engine;
using Ovra.Events.Shared;
using Ovra.Foundation.Panels;
using Ovra.Foundation.Requesting;
using Ovra.Platform;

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

    async Task bookTicket(string eventID, string eventCategory, string paymentMethod, string paymentValue)
    {
        if (!decimal.TryParse(paymentValue, NumberStyles.AllowDecimalPoint, CultureInfo.InvariantCulture, out _))
        {
            Requests.ErrorPanel.handleErrorMessagePanelWithoughtBackendResponseWithGeneralCallback();
            return;
        }
        var request = Http.preparebookTicket(eventID, eventCategory, paymentMethod, paymentValue);
        if (await Tell(request, Catalogue with { Order = "ticket " + eventID }))
            Succeeded("ticket");
    }

    async Task<Json?> VoteParticipantOrDraw(string eventID, string eventCategory, string participantOrEmailId, string action)
    {
        var request = Http.prepareVoteParticipantOrDraw(eventID, eventCategory, participantOrEmailId, action);
        var ordering = Catalogue with { Order = $"{action} {eventID} {participantOrEmailId}", Reports = false };
        // Only the orders for a QR code have an answer that is read.
        return action is "drawLuna" or "ticketLuna" ? await Ask(request, ordering) : (await Succeed(request, ordering))?.Body;
    }

    [RelayCommand]
    Task EnterDraw() =>
        Run(async () =>
        {
            if (await VoteParticipantOrDraw(selected.Id, selected.Category, Email, "draw") == null)
                return;
            enterEmailForDraw = false;
            Succeeded("draw");
        });

    // ---- voting

    async Task GetYouthVotingEventParticipants(string eventID, string eventCategory)
    {
        if (await Ask(Http.prepareGetYouthVotingEventParticipants(eventID), Catalogue) is not { } participants)
            return;
        Participants = [.. participants.Select(Participant)];
        pelkoPanel = true;

        PelkoElementManager Participant(Json record)
        {
            string Value(int index) => record["prodSpecCharValueUse"][index]["productSpecCharacteristicValue"][0]["value"];
            var offering = new CatalogueEvent(record);
            var hasVote = record["statusReason"] == "true";
            var day = record["validFor"]["startDateTime"].Text.Split('T')[0];
            return new(offering.Name, day, Value(0), Value(1), offering.Attachment("image_link"), offering.Attachment("thumbnail_link"))
            {
                VoteText = Words[hasVote ? "events_voted" : "events_vote"],
                voteButton = new AsyncRelayCommand(() => Run(() => Vote(offering.Id)), () => !hasVote),
                itemButton = new RelayCommand(() => Services.Webview.openWebviewWithUrl(offering.Attachment("video_link"))),
            };
        }

        async Task Vote(string participantId)
        {
            if (await VoteParticipantOrDraw(eventID, eventCategory, participantId, "vote") != null)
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
        _ = int.TryParse(pointsToDonate, NumberStyles.Integer, CultureInfo.InvariantCulture, out var points);
        currentPoints = points + step;
        pointsToDonate = currentPoints.ToString(CultureInfo.InvariantCulture);
    }

    // ---- the code for the entrance

    static (string Serial, string Picture) KeysOf(string eventCategory) =>
        eventCategory.Equals("ticketevent", StringComparison.OrdinalIgnoreCase)
            ? (Cons.TicketEventSerialCode, Cons.TicketEventQRBase64)
            : (Cons.DrawEventSerialCode, Cons.DrawtEventQRBase64);

    /// <summary>The store holds the last code of any event, so it is shown only once its serial is known to be this event's.</summary>
    async Task ShowQr()
    {
        var (@event, keys) = (selected, KeysOf(selected.Category));
        if (
            await VoteParticipantOrDraw(@event.Id, @event.Category, "", @event.Category == "draw" ? "drawLuna" : "ticketLuna")
            is not { } order
        )
            return;
        var serial = new ProductOrder(order).OfferId;
        if (serial != plainStore.Text(keys.Serial))
            plainStore.Delete(keys.Picture);
        plainStore.Set(keys.Serial, serial);
        await GenerateQR_forEvent(serial, @event.CategoryAsReceived);
        Pass = Pass.From(plainStore.Text(keys.Picture), serial);
        QR_Panel = Pass != null;
    }

    async Task GenerateQR_forEvent(string serial, string eventCategory)
    {
        var key = KeysOf(eventCategory).Picture;
        // With last time's picture at hand, a failure need not stand between the customer and the door.
        var handling = Catalogue with
        {
            Explains = !plainStore.Has(key),
        };
        if (await Ask(Http.prepareGenerateQR_TicketEvent(serial, eventCategory), handling) is not { } document)
            return;
        if (Pass.PictureIn(document) is { Length: > 0 } picture)
            plainStore.Set(key, picture);
        else if (handling.Explains)
            Requests.ErrorPanel.handleErrorMessagePanelWithoughtBackendResponseWithGeneralCallback();
    }
}
