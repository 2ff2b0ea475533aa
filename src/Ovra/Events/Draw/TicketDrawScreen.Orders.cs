/*
 * Places the draw's orders and leads from one panel to the next. Order sends a request and gives
 * null when it brought nothing, at which point its callers stop. A gift taken leads to the
 * congratulations and, for a subscriber with an offer, on to the panel for extra tickets. A
 * purchase closes that panel and congratulates again. These paths end in a reload of the scene, so
 * that the calendar shows what was taken.
 */
using Ovra.Backend;
using Ovra.Foundation.Records;
using Ovra.Foundation.Requesting;

namespace Ovra.Events.Draw;

/// <summary>Taking the day's gift, and buying more tickets after it.</summary>
public abstract partial class TicketDrawScreen
{
    public KN20PomoCongratsMngr congratsPanel { get; }
    public BuyMoreTicketsAfterActivateDailyGiftPanelMngr buyMoreTicketsAfterActivateDailyGiftPanel { get; } = new();

    /// <summary>What the congratulations say under their title after a purchase.</summary>
    protected abstract string TextAfterPurchase(ProductOrder order);

    protected void HandleActivationSuccesfully() => reloadScene();

    /// <param name="afterRefusal">Without it the calendar is read again.</param>
    protected async Task<ProductOrder?> Order(string what, WebRequest request, Action? afterRefusal = null)
    {
        var order = new Order("draw " + what) { IsRefusalUsual = true, AfterRefusal = afterRefusal };
        return await Place(request, order) is { } reply ? new(reply) : null;
    }

    protected async Task ActivateDailyGiftPromo(string productId)
    {
        if (await Order("gift " + productId, Http.prepareKN20PromoOrderHandling(productId)) is not { } order)
            return;
        // Puts off the reload when a follow-up is offered: reloading at once would take the offer
        // away. The offer then reloads when it is closed, or after the purchase it leads to.
        congratsPanel.Show(
            order.Description,
            "",
            IsSubscriber && order.HasOffer ? () => OfferFollowUp(order) : HandleActivationSuccesfully
        );
    }

    /// <summary>
    /// FollowUp is the request body that the first order's reply supplied for the purchase.
    /// </summary>
    protected void OfferFollowUp(ProductOrder order) =>
        Offer(order.OfferName, order.PriceText, () => BuyMoreTicketsAfterActivate(order.FollowUp), HandleActivationSuccesfully);

    /// <summary>More tickets for a gift that was taken earlier today.</summary>
    protected void OfferUplift(DailyGiftElementLogic gift)
    {
        if (!gift.HasUplift)
            return;
        Offer(
            gift.Uplift["valueType"],
            $"{Quantity.Price(gift.Uplift["@type"], gift.Uplift["@baseType"])}",
            () => BuyMoreTicketsAfterActivateFromDashboard(gift.Id, gift.Uplift["name"]),
            close: null
        );
    }

    /// <summary>
    /// Shared by both kinds of offer. The purchase starts when the button is pressed, not when the
    /// offer is set up.
    /// </summary>
    void Offer(string title, string price, Func<Task> buy, Action? close) =>
        buyMoreTicketsAfterActivateDailyGiftPanel.SetUp(
            title,
            Texts.Fill("promo_get_more_tickets_button", price),
            () => _ = Run(buy),
            close
        );

    Task BuyMoreTicketsAfterActivate(string JSONBody) => Buy(Http.prepareKN20PromoOrderHandlingWithMoney(JSONBody));

    Task BuyMoreTicketsAfterActivateFromDashboard(string productId, string giftId) =>
        Buy(Http.prepareKN20PromoOrderHandlingWithMoneyFromDashboard(productId, giftId));

    async Task Buy(WebRequest request)
    {
        // The offer stays open: whoever lacked the credit may top up first.
        if (await Order("extra tickets", request, Handling.OnlyClose) is not { } order)
            return;
        // Closed directly rather than by the panel's close command, which would reload the scene
        // under the congratulations.
        buyMoreTicketsAfterActivateDailyGiftPanel.IsOpen = false;
        congratsPanel.Show(order.Description, TextAfterPurchase(order), HandleActivationSuccesfully);
    }
}
