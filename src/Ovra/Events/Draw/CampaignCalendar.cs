using Ovra.Engine;
using Ovra.Foundation.Texts;
using static Ovra.Events.Draw.DailyGiftElementLogic;

namespace Ovra.Events.Draw;

/// <summary>The gifts of the draw: a row for each tier, a column for each day.</summary>
public sealed class CampaignCalendar
{
    public CampaignCalendar(Json recommendationItems, string dayText, Action<DailyGiftElementMngr> press)
    {
        var tiers = recommendationItems
            .GroupBy(t => t["priority"].Whole)
            .OrderBy(same => same.Key)
            .Select(same => same.Last()["product"])
            .ToList();
        Tiers = [.. tiers.Select(t => new TierMarker(t["status"] == "active"))];
        Days =
        [
            .. Enumerable
                .Range(1, tiers.Select(t => t["product"].Count).DefaultIfEmpty().Max())
                .Select(day => new GiftColumnElementMngr(
                    $"{dayText} {day}",
                    [.. tiers.Select(tier => new GiftPlace(Cell(tier, day, press)))]
                )),
        ];
        dailyGiftCurrentActiveDay =
            1 + Days.ToList().FindLastIndex(day => day.Cells.Any(c => c.getDailyGiftStatus() != DailyGiftStatus.pendingActive));
        if (dailyGiftCurrentActiveDay > 0)
            Days[dailyGiftCurrentActiveDay - 1].SetStatus(true);
    }

    public IReadOnlyList<TierMarker> Tiers { get; }
    public IReadOnlyList<GiftColumnElementMngr> Days { get; }

    /// <summary>The last day that has begun, counted from 1; 0 before the campaign.</summary>
    public int dailyGiftCurrentActiveDay { get; }

    public IEnumerable<DailyGiftElementMngr> Cells => Days.SelectMany(day => day.Cells);

    static DailyGiftElementMngr? Cell(Json tier, int day, Action<DailyGiftElementMngr> press)
    {
        if (tier["product"].LastOrDefault(p => p["description"].Whole == day) is not { } product)
            return null;
        var cell = new DailyGiftElementMngr(new(product), press);
        cell.setTierStatus(tier["status"]);
        return cell;
    }
}

/// <param name="IsOwn">The customer is in this tier.</param>
public sealed record TierMarker(bool IsOwn);

/// <param name="Cell">Null where a tier has no gift that day.</param>
public sealed record GiftPlace(DailyGiftElementMngr? Cell);

/// <summary>One day of the calendar.</summary>
public sealed class GiftColumnElementMngr(string title, IReadOnlyList<GiftPlace> places)
{
    public string dayNumber => title;

    /// <summary>This is the current day.</summary>
    public bool statusToggle { get; private set; }
    public IReadOnlyList<GiftPlace> Places => places;

    public IEnumerable<DailyGiftElementMngr> Cells => places.Select(p => p.Cell).OfType<DailyGiftElementMngr>();

    public void SetStatus(bool status) => statusToggle = status;
}

/// <param name="Count">How many of it there are; null when nobody can read it.</param>
public sealed record PrizeElementMngr(string Picture, string title, int? Count)
{
    public string ticketAmount => Count is { } count ? "X " + TextHelperTools.Grouped(count) : "";
}

/// <summary>How years with the operator multiply the tickets.</summary>
public sealed record LoyaltyBenefit(string Years, string Unit, string Multiplication);

/// <summary>A button that the backend offers, with the factor that it promises.</summary>
public sealed record DrawAction(string Name, string Version, string Href);
