/*
 * Shows the party, counts down to it and books places on its list. The start time comes from the
 * shared concert schedule, and the edition, its id and the number of places left all follow from
 * it. Booking adds the edition's id to the customer's entries, which is the only record of it:
 * both the free places and the drink coupon are derived from those entries at each call.
 */
using System.Text.Json.Nodes;
using Ovra.Operator.Home;
using static Ovra.Operator.Events.Vouchers;

namespace Ovra.Operator.Events.Featured;

/// <summary>
/// Saturday's party. Nobody stands at the door or the bar here, so the clock does their work: a pass counts as scanned once the
/// party has begun, and its drink as served three hours later.
/// </summary>
sealed class PartyDesk
{
    const int Places = 500;

    static readonly TimeSpan UntilServed = TimeSpan.FromHours(3);

    readonly LocalOperator local;

    public PartyDesk(LocalOperator local)
    {
        this.local = local;
        local.On("prepareGetYouthEvent", Party);
        local.On("prepareBookEventAction", Book);
        local.On("prepareGetEventQRCode", QrCodes.Draw);
    }

    /// <summary>Of the party that is on, or of the next one.</summary>
    DateTimeOffset Start => Menus.Concert(local.Time);

    /// <summary>
    /// Once the start moves on to the next party the id changes too, so bookings for the old one no
    /// longer count and all places are free again.
    /// </summary>
    Edition Edition => new("party", DateOnly.FromDateTime(Start.Date));

    int PlacesLeft => Places - local.State.Customers.Values.Count(c => c.EventEntries.Contains(Edition.Id));

    Answer Party(Call call)
    {
        var customer = call.Customer!;
        var now = local.Time.GetUtcNow();
        // Rounding up keeps the last fraction of a second from showing as zero, and the floor of 0
        // holds once the party has begun. With 90061 seconds left the countdown reads 1:1:1:1.
        var left = TimeSpan.FromSeconds(Math.Max(0, Math.Ceiling((Start - now).TotalSeconds)));
        // A birth date that is missing or in another format counts as under 18. The 18th birthday
        // itself already counts as adult.
        var isAdult = DateOnly.TryParseExact(customer.BirthDate, "MM/dd/yyyy", out var born) && born.AddYears(18) <= local.Today;
        // Without a booking there is no coupon. For a start at 20:00 its status is Generated
        // before then, Presented until just before 23:00 and Redeemed from 23:00 on.
        JsonObject? coupon = !customer.EventEntries.Contains(Edition.Id)
            ? null
            : new()
            {
                ["id"] = Records.Id(Edition.CodeOf(customer)),
                ["type"] = isAdult ? "18+" : "under18",
                ["priceText"] = call.Say("1 pije falas", "1 free drink"),
                ["status"] =
                    now < Start ? "Generated"
                    : now < Start + UntilServed ? "Presented"
                    : "Redeemed",
            };
        return Answer.Ok(
            new JsonArray(
                new JsonObject
                {
                    ["id"] = Records.Id(Edition.Id),
                    ["created"] = new JsonObject
                    {
                        ["value"] = $"{TimeZoneInfo.ConvertTime(Start, local.Time.LocalTimeZone):yyyy-MM-dd HH:mm:ss}",
                    },
                    ["validityPeriod"] = new JsonObject
                    {
                        ["toDate"] = new JsonObject { ["date"] = $"{left.Days}:{left.Hours}:{left.Minutes}:{left.Seconds}" },
                    },
                    ["parts"] = Parts(coupon, [Characteristic("tickets_available", $"{PlacesLeft}")]),
                }
            )
        );
    }

    Answer? Book(Call call)
    {
        // The id of a party that is over no longer equals the current one, so a late booking gets
        // null.
        if (call["eventId"] != Edition.Id)
            return null;
        if (PlacesLeft <= 0)
            return Answer.Refused(call.Say("Vendet mbaruan.", "There are no places left."));
        // Adding is both the check for a double booking and the booking itself.
        if (!call.Customer!.EventEntries.Add(Edition.Id))
            return Answer.Refused(call.Say("Je regjistruar tashmë.", "You are on the list already."));
        local.Keep();
        return Done(call.Say("Vendi yt është rezervuar. Shihemi në shesh!", "Your place is booked. See you on the square!"));
    }
}
