/*
 * Fills in what the older ticket draw does differently from the shared screen. The base class
 * reads the campaign and calls ShowCampaign for the bonus texts, and calls Press for a gift in the
 * calendar. Orders and offers are left to the base class's methods.
 */
using CommunityToolkit.Mvvm.ComponentModel;
using Ovra.Engine;
using Ovra.Values;
using static Ovra.Events.Draw.DailyGiftElementLogic;

namespace Ovra.Events.Draw;

/// <summary>The older ticket draw. It leaves it to the backend whether a gift is today's.</summary>
public sealed partial class KN20PromoController(Scene scene, EventServices services) : TicketDrawScreen(scene, services)
{
    [ObservableProperty]
    public partial string bonusMultiplyAmountDescription { get; private set; } = "";

    protected override void ShowCampaign(Json campaign, DateTimeOffset? drawn)
    {
        var received = campaign["relatedParty"]["href"];
        // A subscriber with "3" sees 3 and the text counted for three, or for zero when the number
        // cannot be read. A guest with "1" sees 100 and the percent text; a guest with "2" sees 2
        // and the fixed text.
        var multiplier = received.Text;
        // A guest without a bonus is told that the tickets count in full.
        (Multiplier, bonusMultiplyAmountDescription) =
            IsSubscriber ? (multiplier, Texts.Counted("promo_bonus_times", Figures.ReadWhole(received) ?? 0))
            : multiplier == "1" ? ("100", Texts["promo_bonus_percent"])
            : (multiplier, Texts["promo_text_fix"]);
    }

    protected override void Press(DailyGiftElementMngr cell)
    {
        switch (cell.getDailyGiftStatus())
        {
            case DailyGiftStatus.active:
                _ = Run(() => ActivateDailyGiftPromo(cell.Gift.Id));
                break;
            // Does nothing when the gift has no extra tickets to sell.
            case DailyGiftStatus.pendingTerminate:
                OfferUplift(cell.Gift);
                break;
            // The text is a fixed one here, not the gift's own. Past and blocked gifts match no
            // case and get no reaction.
            case DailyGiftStatus.pendingActive:
                Info.Tell(Texts["promo_not_active_title"], Texts["promo_come_back_text"], Words["events_ok"]);
                break;
        }
    }

    protected override LoyaltyBenefit BenefitOf(string years, string multiplication) => new(years, "", multiplication);

    /// <summary>
    /// Empty, so the congratulations fall back on their general text.
    /// </summary>
    protected override string TextAfterPurchase(ProductOrder order) => "";
}
