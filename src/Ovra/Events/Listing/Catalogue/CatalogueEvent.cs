using Ovra.Engine;
using Ovra.Values;

namespace Ovra.Events.Listing.Catalogue;

/// <summary>What the page of a catalogue event offers or tells.</summary>
[Flags]
public enum EventAction
{
    None = 0,
    Watch = 1,
    Vote = 2,
    EnterDraw = 4,
    BuyTicket = 8,
    Finished = 16,
    Won = 32,
    TakesPart = 64,
    SoldOut = 128,
    ShowQr = 256,
    NoWin = 512,
}

/// <summary>An offering of the product catalogue: an event, or a participant of a voting event.</summary>
public sealed class CatalogueEvent(Json record)
{
    public string Id => record["id"];
    public string Name => record["name"];
    public string CategoryAsReceived => record["category"][0]["name"];
    public string Category => CategoryAsReceived.ToLowerInvariant();
    public bool IsListed => Category is "draw" or "liveevent" or "popup" or "ticketevent" or "votingevent";

    public string Place => record["place"][0]["name"];
    public string Text => Characteristic("long_desc");

    /// <summary>As it came. An event that names no price is free.</summary>
    public Json Price => Characteristic("event_price") is { Text: not "" } price ? price : 0;
    public IReadOnlyList<string> Tags =>
        [
            .. Characteristic("tags")
                .Text.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries)
                .Select(tag => "#" + tag),
        ];

    public string Attachment(string type) => record["attachment"].LastOrDefault(a => a["attachmentType"] == type)?["url"] ?? "";

    Json Characteristic(string name) =>
        record["prodSpecCharValueUse"].LastOrDefault(c => c["name"] == name)?["productSpecCharacteristicValue"][0]["value"] ?? Json.Missing;

    public string Start(IReadOnlyList<string> months) => Day(record["validFor"]["startDateTime"], months);

    public string End(IReadOnlyList<string> months) => Day(record["validFor"]["endDateTime"], months);

    /// <summary>"09 MAJ": the day as it is written, whatever zone it names.</summary>
    static string Day(string moment, IReadOnlyList<string> months) =>
        Days.Day(moment) is { } day ? $"{day.Day:D2} {months[day.Month - 1].ToUpperInvariant()}" : moment;

    const EventAction Orders = EventAction.Vote | EventAction.EnterDraw | EventAction.BuyTicket | EventAction.ShowQr;

    /// <summary>Without its id nothing of an event can be ordered, and no ticket at a price that nobody can read.</summary>
    public EventAction Actions =>
        Id == "" ? Offered & ~Orders
        : Figures.Read(Price) == null ? Offered & ~EventAction.BuyTicket
        : Offered;

    EventAction Offered =>
        (Category, record["lifecycleStatus"].Text, record["statusReason"].Text.ToLowerInvariant()) switch
        {
            ("popup", _, _) => EventAction.None,
            ("draw", _, "winner") when record["description"].Text.Equals("qrcodewinner", StringComparison.OrdinalIgnoreCase) =>
                EventAction.Won | EventAction.ShowQr,
            ("draw", _, "nowinner") => EventAction.NoWin,
            ("draw", "presented", _) => EventAction.EnterDraw,
            ("draw", "finished", _) => EventAction.None,
            ("liveevent", "presented", _) => EventAction.Watch,
            ("votingevent", "presented", _) => EventAction.Vote,
            ("ticketevent", "presented", _) => EventAction.BuyTicket,
            ("ticketevent", "applied", "qrcodewinner") => EventAction.TakesPart | EventAction.ShowQr,
            ("ticketevent", "applied", "nowinner") => EventAction.TakesPart | EventAction.NoWin,
            (_, "finished", _) => EventAction.Finished,
            (_, "soldout", _) => EventAction.SoldOut,
            (_, "applied", _) => EventAction.TakesPart,
            _ => EventAction.None,
        };
}
