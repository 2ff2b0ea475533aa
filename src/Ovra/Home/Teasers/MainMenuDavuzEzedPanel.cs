/*
 * Decides which of two bundle advertisements the bubble opens, and fills it. Start asks for a
 * special offer; if the reply holds one, its parts become cells and prices for SpecialOfferView.
 * If the reply holds none, a second request fills Promotion for MostSoldView. Either way the data
 * is in place before the panel is offered, and both views have this object as their DataContext. A
 * special offer request that fails ends the visit's attempt without a bubble.
 */
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Engine;
using Ovra.Foundation.Bubbles;
using Ovra.Foundation.Navigation;
using Ovra.Foundation.Records;
using Ovra.Foundation.Requesting;
using Ovra.Foundation.Texts;
using Ovra.Values;

namespace Ovra.Home.Teasers;

/// <summary>Advertises the bundle shop: with an offer made for this customer or, without one, with what most people buy.</summary>
public sealed partial class MainMenuDavuzEzedPanel(Scene scene, HomeServices home)
    : HomeTeaser(scene, home, HomeBubble.davuzEzed, "dashboard_cvm", SceneNames.makeKuvo)
{
    /// <summary>What the special offer contains: cells with one value or two.</summary>
    [ObservableProperty]
    public partial IReadOnlyList<object> OfferItemsContainer { get; private set; } = [];

    [ObservableProperty]
    public partial string FullPrice { get; private set; } = "";

    /// <summary>What the customer saves; "" for nothing.</summary>
    [ObservableProperty]
    public partial string DiscountedPrice { get; private set; } = "";

    [ObservableProperty]
    public partial string Bonus { get; private set; } = "";

    public DavuzEzedPromoPanelManager Promotion { get; } = new(home.Texts);
    public PageTexts Texts { get; } = home.Texts.Page("kuvo");

    protected override void Start()
    {
        if (Home.General.isNumberKorvanet())
            _ = Run(getKUVOSpecialOfferMVC);
    }

    void activateDavuzezedButton(BubblePanel panel)
    {
        // A line with a bill gets no panel, even though the requests have been made. Offer then
        // checks once more that the bubble is allowed.
        if (!Home.Store.Line.HasBill)
            Offer(panel);
    }

    async Task getKUVOSpecialOfferMVC()
    {
        if (await Try(Http.prepareGetKUVOSpecialOffer(), Handling.Quiet) is not { IsSuccess: true } reply)
            return;
        // A successful reply with an empty list is what leads to the most sold bundle; a failed
        // one has already returned.
        if (OfferRecord.List(reply.Body).FirstOrDefault() is not { } offer)
        {
            await getMostSoldBundleForAdvertisement(Texts["kuvo_advertisement_id1"], Texts["kuvo_advertisement_id2"]);
            return;
        }
        fillPopupForSpecialOffer(offer);
        activateDavuzezedButton(new BubblePanel(Texts["DavuzEzed_CVMOffer"], () => new SpecialOfferView { DataContext = this }));
    }

    void fillPopupForSpecialOffer(OfferRecord offer)
    {
        // Collected apart and assigned once at the end, because adding to a list already assigned
        // would not notify the view.
        var cells = new List<object>();
        OfferRecord? minutes = null,
            messages = null;
        foreach (var part in offer.Components)
        {
            var id = part.Id.ToLowerInvariant();
            // The "or" belongs to the pattern, so both ids count only with type vmDec.
            if (part.Type == "vmDec" && id is "internet" or "combopass")
                cells.Add(new SingleElementOfferCellManager(part.Desc, part.Name));
            // Minutes and messages wait until the loop is over, as they share one cell whatever
            // their order. If a type comes twice, the last part wins.
            if (part.Type == "tmDec")
                minutes = part;
            if (part.Type == "i")
                messages = part;
            if (id is "internetbonus" or "smsbonus" or "minbonus")
                Bonus = $"BONUS {part.Desc} {part.Name}";
        }
        // One of the two is enough for the cell; the other half is then "".
        if (minutes != null || messages != null)
            cells.Add(
                new DoubleElementOfferCellManager(minutes?.Desc ?? "", minutes?.Name ?? "", messages?.Desc ?? "", messages?.Name ?? "")
            );
        OfferItemsContainer = cells;

        string Priced(Json price) => $"{Quantity.Price(price, offer.UnitOfMeasure)}";
        FullPrice = Priced(offer.OriginalPrice);
        // The amounts are compared as figures. With 20 before and 15 now the discount is shown;
        // with 20 and 20 it stays "".
        DiscountedPrice = Figures.Read(offer.OriginalPrice) == Figures.Read(offer.FinalPrice) ? "" : Priced(offer.Discount);
    }

    async Task getMostSoldBundleForAdvertisement(string package1, string package2)
    {
        if (await Try(Http.prepareGetKUVOProductsRequest(package1, package2), Handling.Quiet) is not { IsSuccess: true } reply)
            return;
        // Without a combination the panel still leads to the shop.
        if (OfferRecord.List(reply.Body).FirstOrDefault() is { } combination)
            Promotion.Fill(combination);
        activateDavuzezedButton(new BubblePanel(Promotion.titleTxt, () => new MostSoldView { DataContext = this }));
    }

    [RelayCommand]
    public void GotoDavuzEzedForSpecialOfferMVC() => Open(new BundleShopOpening(shouldOpenSpecialOfferMVC: true));

    [RelayCommand]
    public void GotoDavuzEzedForMostSoldCombination() => Open(new BundleShopOpening(shouldOpenMostSoldCombinationFromMainMenu: true));
}
