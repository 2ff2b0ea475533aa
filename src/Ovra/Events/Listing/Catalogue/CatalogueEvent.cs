using Ovra.Engine;
using Ovra.Foundation.Web;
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
    public string Price => Characteristic("event_price") is { Length: > 0 } price ? price : "0";
    public IReadOnlyList<string> Tags =>
        [
            .. Characteristic("tags")
                .Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries)
                .Select(tag => "#" + tag),
        ];

    public string Attachment(string type) => record["attachment"].LastOrDefault(a => a["attachmentType"] == type)?["url"] ?? "";

    string Characteristic(string name) =>
        record["prodSpecCharValueUse"].LastOrDefault(c => c["name"] == name)?["productSpecCharacteristicValue"][0]["value"] ?? "";

    /// <summary>Its stream or video; null while there is no address that could be opened.</summary>
    public string? Video => Attachment("video_link") is var link && WebPages.AddressIn(link) != null ? link : null;

    /// <summary>"08 MAJ", or "08 MAJ - 09 MAJ" for what ends on another day.</summary>
    public string DaysIn(IReadOnlyList<string> months)
    {
        string[] days = [Day(record["validFor"]["startDateTime"], months), Day(record["validFor"]["endDateTime"], months)];
        return string.Join(" - ", days.Where(day => day != "").Distinct());
    }

    /// <summary>"09 MAJ": the day as it is written, whatever zone it names.</summary>
    static string Day(string moment, IReadOnlyList<string> months) =>
        Days.Day(moment) is { } day ? $"{day.Day:D2} {months[day.Month - 1].ToUpperInvariant()}" : moment;

    const EventAction Orders = EventAction.Vote | EventAction.EnterDraw | EventAction.BuyTicket | EventAction.ShowQr;

    /// <summary>
    /// Without its id nothing of an event can be ordered, no ticket at a price that nobody can read, and no stream be watched that has
    /// no address yet.
    /// </summary>
    public EventAction Actions =>
        Offered
        & ~(Id == "" ? Orders : EventAction.None)
        & ~(Figures.Read(Price) == null ? EventAction.BuyTicket : EventAction.None)
        & ~(Video == null ? EventAction.Watch : EventAction.None);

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
