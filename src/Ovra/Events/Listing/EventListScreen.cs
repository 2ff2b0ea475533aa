using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Backend;
using Ovra.Engine;
using Ovra.Events.Shared;
using Ovra.Foundation.Requesting;

namespace Ovra.Events.Listing;

/// <summary>What a list and a page of details show of any event.</summary>
public sealed record EventFacts(string Name, string Date, string Picture)
{
    public string Place { get; init; } = "";
    public string Text { get; init; } = "";
    public IReadOnlyList<string> Tags { get; init; } = [];
}

public sealed partial class EventRow(string id, EventFacts facts, Action open)
{
    public string Id => id;
    public EventFacts Facts => facts;

    [RelayCommand]
    void Open() => open();
}

/// <summary>Opens the events on one event's details, to show what has just become of it.</summary>
sealed record EventOpening(string Id);

/// <summary>A list of events with their details, as both generations have it.</summary>
public abstract partial class EventListScreen(Scene scene, EventServices services) : EventScreen(scene, services, "event")
{
    [ObservableProperty]
    public partial IReadOnlyList<EventRow>? Rows { get; private set; }

    [ObservableProperty]
    public partial bool eventDetailsPanel { get; set; }

    /// <summary>The event whose details were opened last.</summary>
    protected string selectedtEventId { get; set; } = "";

    protected abstract WebRequest ListRequest();

    protected abstract IEnumerable<EventRow> RowsOf(Json events);

    protected override void OnOpen() => _ = Run(getGetYouthEventsCategories);

    async Task getGetYouthEventsCategories()
    {
        try
        {
            if (await AskForList(ListRequest()) is not { } events)
                return;
            Rows = [.. RowsOf(events)];
            if (Scene.OpenedWith<EventOpening>() is { } opening)
                Rows.FirstOrDefault(row => row.Id == opening.Id)?.OpenCommand.Execute(null);
        }
        finally
        {
            HasFailed = Rows == null;
        }
    }

    /// <summary>An answer that is no list is no empty one either: something is wrong, and the customer is told.</summary>
    protected async Task<Json?> AskForList(WebRequest request) =>
        await Ask(request, Handling.Renewing) is not { } reply ? null
        : reply.Kind == JsonKind.Array ? reply
        : throw new InvalidDataException("The reply holds no list.");

    /// <summary>Whoever is looking at an event stays with it when the screen is read again.</summary>
    partial void OneventDetailsPanelChanged(bool value) => Scene.Bookmark = value ? new EventOpening(selectedtEventId) : null;
}
