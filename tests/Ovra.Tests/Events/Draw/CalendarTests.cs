/*
 * Checks how CampaignCalendar turns the catalogue's tiers into days, without an app or a screen.
 * Gift, Tier and Calendar build the nested JSON that the tests read back through Tiers, Days and
 * Cells.
 */
using Ovra.Engine;
using Ovra.Events.Draw;
using Xunit;

namespace Ovra.Tests.Events.Draw;

public class CalendarTests
{
    static Json Gift(int day, string status, string id = "") => Json.Object(("id", id), ("description", $"{day}"), ("status", status));

    static Json Tier(int priority, string status, params Json[] gifts) =>
        Json.Object(("priority", priority), ("product", Json.Object(("status", status), ("product", Json.Array(gifts.AsEnumerable())))));

    static CampaignCalendar Calendar(params Json[] tiers) => new(Json.Array(tiers.AsEnumerable()), "Day", _ => { });

    /// <summary>
    /// Both tiers of priority 1 claim the same place and the later one wins, so the id "replaced"
    /// shows up nowhere. The tiers are given as 2, 1, 1 but come out with 1 first. That tier has no
    /// gift for day 3, which gives "-" there instead of moving a4 up.
    /// </summary>
    [Fact]
    public void Tiers_stand_by_priority_and_a_missing_day_leaves_its_place_empty()
    {
        var calendar = Calendar(
            Tier(
                2,
                "active",
                Gift(1, "terminated", "b1"),
                Gift(2, "active", "b2"),
                Gift(3, "pendingActive", "b3"),
                Gift(4, "pendingActive", "b4")
            ),
            Tier(1, "active", Gift(1, "active", "replaced")),
            Tier(1, "inactive", Gift(1, "terminated", "a1"), Gift(2, "suspended", "a2"), Gift(4, "pendingActive", "a4"))
        );

        Assert.Equal([false, true], calendar.Tiers.Select(t => t.IsOwn));
        Assert.Equal(
            ["a1 b1", "a2 b2", "- b3", "a4 b4"],
            calendar.Days.Select(d => string.Join(' ', d.Places.Select(p => p.Cell?.Gift.Id ?? "-")))
        );
        // Day 2 is current because its gift b2 is "active" in the own tier.
        Assert.Equal("Day 2", calendar.Days.Single(d => d.statusToggle).dayNumber);
    }

    [Fact]
    public void Before_the_campaign_no_day_is_the_current_one() =>
        Assert.DoesNotContain(Calendar(Tier(1, "active", Gift(1, "pendingActive"), Gift(2, "pendingActive"))).Days, d => d.statusToggle);

    /// <summary>
    /// Pressing is wider than ordering: a gift that is still pending can be pressed too. Statuses
    /// are compared by case, so "Active" counts as unknown, and on a tier that is not the
    /// customer's own "suspended" can be pressed while "active" cannot.
    /// </summary>
    [Theory]
    [InlineData("active", "active", true)]
    [InlineData("active", "pendingTerminate", true)]
    [InlineData("active", "pendingActive", true)]
    [InlineData("active", "terminated", false)]
    [InlineData("active", "Active", false)]
    [InlineData("inactive", "active", false)]
    [InlineData("inactive", "suspended", true)]
    public void Only_the_own_tier_can_order(string tier, string gift, bool canPress) =>
        Assert.Equal(canPress, Calendar(Tier(1, tier, Gift(1, gift))).Cells.Single().CanPress);
}
