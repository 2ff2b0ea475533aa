/*
 * Runs the newer ticket draw on top of the shared screen, which reads the campaign and then calls
 * ShowCampaign with the calendar in place. From there it sets up the offer to double tickets, the
 * offer of extra tickets for a gift already taken, and the surprise panel. Orders go through the
 * base class's Order, and a completed one leads to a panel that reloads the scene when it is done
 * with. The surprise panel may be open before anything has been read, so each outcome of the
 * reading has to either arm it or close it.
 */
using System.ComponentModel;
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Engine;
using Ovra.Foundation.Navigation;
using Ovra.Foundation.Texts;
using Ovra.Values;
using static Ovra.Events.Draw.DailyGiftElementLogic;

namespace Ovra.Events.Draw;

/// <summary>The newer ticket draw: it can open on today's gift as a surprise, and sells doubled tickets.</summary>
public sealed partial class DervoMeKorvanet2023Controller : TicketDrawScreen
{
    public DervoMeKorvanet2023Controller(Scene scene, EventServices services)
        : base(scene, services) => revealSurprisePanel = new(Texts) { IsOpen = scene.OpenedWith<SurpriseOpening>() != null };

    public Promo23SurpriseScreenMngr revealSurprisePanel { get; }

    /// <summary>Null while the backend does not offer it.</summary>
    [ObservableProperty]
    public partial KN23DoubleTicketsPanelMngr? doubleTicketsPanel { get; private set; }

    /// <summary>Today's gift, once it is taken and more tickets can be bought for it.</summary>
    [ObservableProperty]
    public partial DailyGiftElementMngr? upliftBuyExtraTicketsContainer { get; private set; }

    [ObservableProperty]
    public partial string prizesDrawDate { get; private set; } = "";

    /// <summary>With a number missing there is no sum to tell.</summary>
    public string totalPricesAmount =>
        Prizes.Count == 0 || Prizes.Any(prize => prize.Count == null)
            ? Texts["promo_prizes_title"]
            : Texts.Fill("promo_draw_amount_prices", TextHelperTools.Grouped(Prizes.Sum(prize => (decimal)prize.Count!)));

    /// <summary>
    /// The base class sets Prizes and knows nothing of the sum drawn from it, so the change is
    /// passed on here. The nested call carries another name, which ends the recursion.
    /// </summary>
    protected override void OnPropertyChanged(PropertyChangedEventArgs e)
    {
        base.OnPropertyChanged(e);
        if (e.PropertyName == nameof(Prizes))
            OnPropertyChanged(nameof(totalPricesAmount));
    }

    protected override void ShowCampaign(Json campaign, DateTimeOffset? drawn)
    {
        prizesDrawDate = drawn is { } day ? Days.Shown(day.DateTime) : "";
        Multiplier = "x" + campaign["relatedParty"]["href"].Text;
        // Without the action the panel stays null and nothing is offered.
        if (ActionOf(campaign, "doubleTickets") is { } offer)
            OfferDoubling(offer);

        // The base class sets Calendar just before this call. Taken means today's gift with status
        // pendingTerminate.
        var taken = Calendar!.Cells.LastOrDefault(c => c.Gift.isDailyGiftForPaidActivation());
        if (taken is { Gift.HasUplift: true })
            upliftBuyExtraTicketsContainer = taken;
        // The surprise can be revealed only while today's gift is still free to take. If it is
        // taken, or no gift is today's, the panel closes and leaves the calendar in view. The id
        // is captured now, for the order placed later.
        if (taken == null && Calendar.Cells.LastOrDefault(c => c.Gift.isDailyGiftForFreeActivation()) is { Gift.Id: var today })
            revealSurprisePanel.setRevealFreeGiftButtonAction(
                campaign["description"],
                () => _ = Run(() => ActivateSurpriseDailyGiftPromo(today))
            );
        else
            revealSurprisePanel.IsOpen = false;
    }

    void OfferDoubling(DrawAction offer)
    {
        // The action's name carries three texts: "A|5|B" gives title A, amount 5 and description
        // B. With fewer than three parts no panel is made, and parts after the third are ignored.
        if (offer.Name.Split('|') is not [var title, var amount, var description, ..])
            return;
        var pay = Texts.Fill("promo_confirm_double_tickets_continue", amount);
        doubleTicketsPanel = new(
            title,
            description,
            pay,
            Words["events_not_now"],
            () => _ = Run(() => ActivateDoubleTicketsPromo(offer.Href))
        );
    }

    /// <summary>
    /// Without a campaign the surprise has no action to run, so it must not stay open over the
    /// screen.
    /// </summary>
    protected override void CampaignFailed() => revealSurprisePanel.IsOpen = false;

    /// <summary>
    /// Today's free gift is ordered at once, and a taken one leads to its extra tickets. Later and
    /// blocked gifts show the backend's own text. A past gift, or an active one that is not
    /// today's, gets no reaction.
    /// </summary>
    protected override void Press(DailyGiftElementMngr cell)
    {
        if (cell.Gift.isDailyGiftForFreeActivation())
            _ = Run(() => ActivateDailyGiftPromo(cell.Gift.Id));
        else if (cell.Gift.isDailyGiftForPaidActivation())
            OfferUplift(cell.Gift);
        else if (cell.getDailyGiftStatus() is DailyGiftStatus.pendingActive or DailyGiftStatus.suspended)
            Info.Tell(Texts["promo_not_active_title"], cell.getOnClickText(), Words["events_ok"]);
    }

    /// <summary>
    /// "2 years" becomes the number 2 with the unit "years"; a text without a space is kept whole,
    /// with an empty unit.
    /// </summary>
    protected override LoyaltyBenefit BenefitOf(string years, string multiplication) =>
        years.Split(' ') is [var number, var unit, ..] ? new(number, unit, multiplication) : new(years, "", multiplication);

    protected override string TextAfterPurchase(ProductOrder order) => order.OfferName;

    async Task ActivateSurpriseDailyGiftPromo(string productId)
    {
        // Without an order the panel stays unrevealed.
        if (await Order("gift " + productId, Http.prepareKN20PromoOrderHandling(productId)) is not { } order)
            return;
        // The texts and the button are filled in before the reveal, so that nothing empty shows
        // when IsRevealed changes.
        revealSurprisePanel.revealedSurpriseTitle = order.Description != "" ? order.Description : Texts["promo_congrats_title"];
        revealSurprisePanel.revealedPanelDesc = order.OfferName;
        if (order.HasOffer)
            revealSurprisePanel.configureBuyExtraTicketsButonText(order.PriceText, () => OfferFollowUp(order));
        revealSurprisePanel.RevealSurpriseGift(order.HasOffer);
    }

    /// <summary>Once the gift is taken, the calendar behind the surprise is out of date.</summary>
    [RelayCommand]
    void CloseSurprise()
    {
        if (revealSurprisePanel.IsRevealed)
            HandleActivationSuccesfully();
        else
            revealSurprisePanel.IsOpen = false;
    }

    /// <summary>
    /// The id is the href of the doubleTickets action, not the id of a gift.
    /// </summary>
    async Task ActivateDoubleTicketsPromo(string productId)
    {
        if (await Order("double tickets", Http.prepareKN20DoubleTicketsPromoOrderHandling(productId)) is { } order)
            congratsPanel.Show(order.Description, "", HandleActivationSuccesfully);
    }

    [RelayCommand]
    void openMoreInfo() => Services.Webview.openWebviewWithUrl(Texts["promo_more_info_url"]);
}
