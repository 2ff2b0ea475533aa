/*
 * Lists the catalogue's events and fills the details page of the one that is opened. The base
 * screen sends ListRequest and passes the reply to RowsOf, which drops unlisted categories and
 * gives each row an action that opens its details. Opening sets selected, and the buttons and the
 * price read it from then on. Which buttons appear follows from the event's Actions flags.
 */
using System.Windows.Input;
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Backend;
using Ovra.Engine;
using Ovra.Foundation.Texts;
using Ovra.Platform;

namespace Ovra.Events.Listing.Catalogue;

/// <summary>At the foot of an event's page: a button, or without a command a line that tells how things stand.</summary>
public sealed record ActionButton(EventAction Action, string Text, ICommand? Command)
{
    public bool IsGoodNews => Action is EventAction.Won or EventAction.TakesPart;
}

/// <summary>The events of the product catalogue: streams, draws, tickets and votes.</summary>
public sealed partial class EventsMainScriptNew(Scene scene, EventServices services, PreferenceStore plainStore)
    : EventListScreen(scene, services)
{
    /// <summary>
    /// Used when the texts give no full set of months. DaysIn picks a name by month number minus
    /// one, so there must be twelve in calendar order.
    /// </summary>
    static readonly string[] AlbanianMonths =
    [
        "janar",
        "shkurt",
        "mars",
        "prill",
        "maj",
        "qershor",
        "korrik",
        "gusht",
        "shtator",
        "tetor",
        "nëntor",
        "dhjetor",
    ];

    /// <summary>
    /// Starts on a missing record rather than null, so reading it before any event is opened needs
    /// no null check.
    /// </summary>
    CatalogueEvent selected = new(Json.Missing);

    [ObservableProperty]
    public partial EventFacts? Details { get; private set; }

    [ObservableProperty]
    public partial IReadOnlyList<ActionButton> eventDetailsAction_Btns { get; private set; } = [];

    /// <summary>
    /// Worked out once and then kept. A text that splits into 11 or 13 parts is dropped whole for
    /// the built-in names.
    /// </summary>
    IReadOnlyList<string> Months => field ??= Words["events_months"].Split(',') is { Length: 12 } months ? months : AlbanianMonths;

    protected override WebRequest ListRequest() => Http.prepareGetYouthEventsCategoriesNew();

    protected override IEnumerable<EventRow> RowsOf(Json events) =>
        events.Select(record => new CatalogueEvent(record)).Where(e => e.IsListed).Select(initializeEventMainViewCoreData);

    EventRow initializeEventMainViewCoreData(CatalogueEvent @event) =>
        new(
            @event.Id,
            new(@event.Name, @event.DaysIn(Months), @event.Attachment("image")) { Tags = @event.Tags },
            () => initializeEventDetailCoreData(@event)
        );

    void initializeEventDetailCoreData(CatalogueEvent @event)
    {
        selected = @event;
        // Must be set before eventDetailsPanel turns true, because that change bookmarks this id.
        selectedtEventId = @event.Id;
        Details = new(@event.Name, @event.DaysIn(Months), @event.Attachment("image"))
        {
            Place = @event.Place,
            Text = @event.Text,
            Tags = @event.Tags,
        };
        // None drops out, as its value is 0. False sorts before true and the sort is stable, so
        // lines without a command come first: TakesPart with ShowQr gives the line, then the
        // button.
        eventDetailsAction_Btns =
        [
            .. Enum.GetValues<EventAction>()
                .Where(action => (@event.Actions & action) != 0)
                .Select(ButtonOf)
                .OrderBy(button => button.Command != null),
        ];
        eventDetailsPanel = true;
    }

    /// <summary>
    /// Text and commands read selected, not an argument, so it must be set before the buttons are
    /// built. Watch can rely on a video because Actions removes that flag when there is none.
    /// </summary>
    ActionButton ButtonOf(EventAction action) =>
        new(
            action,
            Words.Fill("events_action_" + action, Price),
            action switch
            {
                EventAction.Watch => new RelayCommand(() => Services.Webview.openWebviewWithUrl(selected.Video!)),
                EventAction.Vote => new AsyncRelayCommand(() => Run(() => GetYouthVotingEventParticipants(selected.Id, selected.Category))),
                EventAction.EnterDraw => new RelayCommand(() => enterEmailForDraw = true),
                EventAction.BuyTicket => new RelayCommand(AskToBuy),
                EventAction.ShowQr => new AsyncRelayCommand(() => Run(ShowQr)),
                _ => null,
            }
        );

    string Price => TextHelperTools.getPriceInCommaSeparated(selected.Price);
}
