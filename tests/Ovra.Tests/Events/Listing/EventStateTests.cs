/*
 * Checks which buttons and sections an event offers for a given mix of type, state and customer
 * result. The first theory builds the JSON of a voucher event, wraps it in EventDetails and turns
 * its status and yes/no properties into one line of words. The second does the same for a
 * CatalogueEvent, whose answer is a single EventAction flags value. Both work on JSON built in
 * memory and need no running app, so a new rule can be covered by adding a row.
 */
using Ovra.Engine;
using Ovra.Events.Listing.Catalogue;
using Ovra.Events.Listing.Vouchers;
using Xunit;

namespace Ovra.Tests.Events.Listing;

public class EventStateTests
{
    /// <summary>
    /// The columns are type, state, coupon status, whether there is a photo, and the words
    /// expected. Rows in mixed case, such as KNE with Active or PRESENTED, must be recognised like
    /// the lower-case ones. Photos do not count alike everywhere: an expired open event without a
    /// coupon gives "Expired winners", with a photo just "photos", while a completed nokne_cg event
    /// without a coupon stays "Expired" even with one.
    /// </summary>
    [Theory]
    [InlineData("KNE", "Active", null, false, "Join")]
    [InlineData("kne", "expired", null, true, "photos")]
    [InlineData("kne", "completed", null, false, "Expired")]
    [InlineData("kne", "active", "PRESENTED", true, "pass")]
    [InlineData("kne", "active", "redeemed", false, "ar")]
    [InlineData("kne", "active", "expired", false, "Expired")]
    [InlineData("kne", "active", "generated", false, "")]
    [InlineData("nokne_cg", "active", null, false, "Join")]
    [InlineData("nokne_cg", "active", "presented", false, "Applied")]
    [InlineData("nokne_cg", "expired", null, true, "photos")]
    [InlineData("nokne_cg", "expired", "redeemed", true, "won winners photos")]
    [InlineData("nokne_cg", "expired", "presented", false, "won winners pass")]
    [InlineData("nokne_cg", "expired", "dissabled", false, "Expired lost winners")]
    [InlineData("nokne_cg", "expired", "lost", true, "")]
    [InlineData("nokne_cg", "completed", null, true, "Expired")]
    [InlineData("nokne_cg", "completed", "presented", true, "won winners pass")]
    [InlineData("nokne_cg", "completed", "generated", true, "Expired lost winners")]
    [InlineData("nokne_cg", "paused", null, true, "")]
    [InlineData("open", "active", "generated", false, "Applied")]
    [InlineData("open", "expired", null, false, "Expired winners")]
    [InlineData("open", "expired", null, true, "photos")]
    [InlineData("open", "completed", "presented", true, "won winners photos")]
    [InlineData("open", "expired", "redeemed", false, "Expired lost winners")]
    public void A_voucher_event_offers_what_its_states_allow(string type, string state, string? coupon, bool photos, string shown)
    {
        // A null coupon becomes an empty productOffering array, not an entry with a null status,
        // and an event without photos gets a specification with no characteristics at all.
        var details = new EventDetails(
            new(
                Json.Object(
                    ("type", type),
                    ("status", state),
                    (
                        "parts",
                        Json.Object(
                            ("productOffering", coupon == null ? Json.Array() : Json.Array(Json.Object(("status", coupon)))),
                            (
                                "specification",
                                Json.Read(
                                    photos ? """{"characteristicsValue":[{"characteristicName":"postEventImage","value":"a.png"}]}""" : "{}"
                                )
                            )
                        )
                    )
                )
            )
        );

        (bool Is, string Word)[] parts =
        [
            (details.Status != StatusButton.None, $"{details.Status}"),
            (details.HasWon, "won"),
            (details.HasLost, "lost"),
            (details.HasWinners, "winners"),
            (details.HasPhotos, "photos"),
            (details.NeedsPass, "pass"),
            (details.HasAr, "ar"),
        ];
        // The order of parts fixes the order of the expected words. For nokne_cg, expired,
        // redeemed and a photo, the status is None and drops out, which leaves "won winners
        // photos".
        Assert.Equal(shown, string.Join(' ', parts.Where(p => p.Is).Select(p => p.Word)));
    }

    /// <summary>
    /// The flags are compared as a whole, so one action too many fails as surely as a missing one.
    /// The same video link is in the JSON of all rows, yet Watch is expected just for the presented
    /// liveevent. Likewise soldout means SoldOut for a draw but None for a popup.
    /// </summary>
    [Theory]
    [InlineData("Draw", "finished", "Winner", "QRcodeWinner", EventAction.Won | EventAction.ShowQr)]
    [InlineData("draw", "finished", "winner", "", EventAction.None)]
    [InlineData("draw", "presented", "nowinner", "", EventAction.NoWin)]
    [InlineData("draw", "Presented", "", "", EventAction.None)]
    [InlineData("draw", "soldout", "", "", EventAction.SoldOut)]
    [InlineData("liveevent", "presented", "", "", EventAction.Watch)]
    [InlineData("votingevent", "finished", "", "", EventAction.Finished)]
    [InlineData("popup", "soldout", "", "", EventAction.None)]
    [InlineData("ticketevent", "applied", "", "", EventAction.TakesPart)]
    [InlineData("ticketevent", "applied", "NoWinner", "", EventAction.TakesPart | EventAction.NoWin)]
    public void A_catalogue_event_offers_what_its_states_allow(
        string category,
        string state,
        string winner,
        string result,
        EventAction actions
    ) =>
        Assert.Equal(
            actions,
            new CatalogueEvent(
                Json.Object(
                    ("id", "EV"),
                    ("category", Json.Array(Json.Object(("name", category)))),
                    ("lifecycleStatus", state),
                    ("statusReason", winner),
                    ("description", result),
                    ("attachment", Json.Array(Json.Object(("attachmentType", "video_link"), ("url", "https://ovra.test/live"))))
                )
            ).Actions
        );
}
