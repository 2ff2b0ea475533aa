using Ovra.Platform;

namespace Ovra.Events.Listing.Catalogue;

/// <summary>The entry code that is kept on the device: one for the last ticket, and one for the last draw that was won.</summary>
sealed class EntryCode(PreferenceStore store, string eventCategory)
{
    readonly (string Event, string Serial, string Picture) keys =
        eventCategory == "ticketevent"
            ? (Cons.TicketEventId, Cons.TicketEventSerialCode, Cons.TicketEventQRBase64)
            : (Cons.DrawEventId, Cons.DrawEventSerialCode, Cons.DrawtEventQRBase64);

    /// <summary>The event that it lets in to.</summary>
    public string EventId => store.Text(keys.Event);
    public string Serial => store.Text(keys.Serial);

    /// <summary>As base64.</summary>
    public string Picture => store.Text(keys.Picture);

    public void Keep(string eventId, string serial, string picture) =>
        store.Change(values =>
        {
            values[keys.Event] = eventId;
            values[keys.Serial] = serial;
            values[keys.Picture] = picture;
        });
}
