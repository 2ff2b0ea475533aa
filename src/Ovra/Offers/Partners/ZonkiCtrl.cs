/*
 * Runs the deals screen, which has a main panel and at most one inner panel in its place. Opening
 * reads deals and partners separately; choosing a deal sets InnerPanel at once, while a partner or
 * the favourites go through Show, which puts up a CouponTypeList and fills it when the reply
 * comes. Each CouponTypeCard carries the function that switches its favourite mark, and the two
 * kinds of list give it different ones. Both send through SendFavorite and change what is shown
 * only after it succeeds.
 */
using System.Collections.ObjectModel;
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Backend;
using Ovra.Engine;
using Ovra.Foundation.Navigation;
using Ovra.Foundation.Requesting;
using Ovra.Foundation.Texts;

namespace Ovra.Offers.Partners;

/// <summary>The partners' deals: what is on now, each partner's coupon types, and those that the customer likes.</summary>
public sealed partial class ZonkiCtrl(Scene scene, Requests requests, SplashReader reader, SceneTransitioner navigation)
    : Screen(scene, requests)
{
    public PageTexts Texts { get; } = reader.Page("zonki");

    public string zonkiPartnersTitle => Texts["zonki_partners"];

    // Null until they have been read.
    [ObservableProperty, NotifyPropertyChangedFor(nameof(IsEmpty))]
    public partial IReadOnlyList<PartnerVoucher>? zonkiDealsContainer { get; private set; }

    [ObservableProperty, NotifyPropertyChangedFor(nameof(HasPartners), nameof(IsEmpty))]
    public partial IReadOnlyList<PartnerVoucher>? zonkiPartners { get; private set; }
    public bool HasPartners => zonkiPartners is { Count: > 0 };
    /// <summary>
    /// Null does not match [], so this stays false until both lists have been read and both are
    /// empty. One missing list is not taken for an empty offer.
    /// </summary>
    public bool IsEmpty => zonkiDealsContainer is [] && zonkiPartners is [];

    /// <summary>What lies in place of the main panel: a <see cref="CouponTypeList"/>, or a deal. Null for the main panel itself.</summary>
    [ObservableProperty]
    public partial object? InnerPanel { get; private set; }

    [ObservableProperty]
    public partial bool categoryMoreInfoPanel { get; set; }

    protected override void OnOpen()
    {
        // Neither read is awaited here, and each fills its own property, so one can fail without
        // costing the other.
        Run(getZonkiDeals);
        Run(prepareGetZonkiPartners);
    }

    /// <summary>
    /// An open inner panel takes the step back for itself and gives way to the main panel. Only
    /// from the main panel is the step left to the caller, by returning false.
    /// </summary>
    protected override bool OnBack()
    {
        if (InnerPanel == null)
            return false;
        OpenMainPanel();
        return true;
    }

    async Task getZonkiDeals()
    {
        if (await Read(Http.prepareGetZonkiDeals(""), Handling.Renewing) is { } deals)
            zonkiDealsContainer = PartnerVoucher.ListOf(deals);
    }

    async Task prepareGetZonkiPartners()
    {
        if (await Read(Http.prepareGetZonkiPartners("")) is { } partners)
            zonkiPartners = PartnerVoucher.ListOf(partners);
    }

    void OpenMainPanel() => InnerPanel = null;

    [RelayCommand]
    void OpenOvraPass() => navigation.openScene(SceneNames.OvraPass);

    [RelayCommand]
    void OpenMoreInfo() => categoryMoreInfoPanel = true;

    [RelayCommand]
    void OpenDeal(PartnerVoucher deal) => InnerPanel = new DealDetails(this, deal);

    [RelayCommand]
    Task OpenPartner(PartnerVoucher partner) => Run(() => prepareGetCouponTypesPerPartner(partner));

    [RelayCommand]
    Task OpenFavoritesPanel() => Run(prepareGetFavoriteCouponTypes);

    /// <summary>
    /// Cards of a partner stay in the list when switched, so the list argument is not needed; the
    /// favourites use updateFavoritePartner, which removes the card from it.
    /// </summary>
    Task prepareGetCouponTypesPerPartner(PartnerVoucher partner) =>
        Show(
            new(this, partner.Name, isFavorites: false),
            Http.prepareGetZonkiCouponTypesPerPartner(partner.Category),
            (_, card) => updateFavouritesPerPartner(card, !card.IsFavorite)
        );

    Task prepareGetFavoriteCouponTypes() =>
        Show(new(this, Texts["zonki_title"], isFavorites: true), Http.prepareGetFavoriteCouponTypesPerCategory(), updateFavoritePartner);

    async Task Show(CouponTypeList list, WebRequest request, Func<CouponTypeList, CouponTypeCard, Task> switchFavorite)
    {
        // Put up before the request, so the title shows during the wait. IsEmpty is still false
        // then, which keeps the empty text away until the reply is in.
        InnerPanel = list;
        // The customer may have left this list during the wait. Only if it is still the one shown
        // does a failure lead back to the main panel; another panel opened meanwhile stays.
        if (await Ask(request) is not { } reply)
        {
            // An empty page would have nothing to offer.
            if (InnerPanel == list)
                OpenMainPanel();
            return;
        }
        // Each card keeps its own list in the closure, so a late reply or switch works on that
        // list and not on whatever InnerPanel holds by then.
        foreach (var type in PartnerVoucher.ListOf(reply))
            list.Cards.Add(new(Texts, type, card => Run(() => switchFavorite(list, card))));
        list.IsEmpty = list.Cards.Count == 0;
    }

    async Task updateFavouritesPerPartner(CouponTypeCard couponObject, bool requestedActivation)
    {
        if (await SendFavorite(couponObject, requestedActivation))
            handleFavouriteAnimationsOnServiceSuccess(couponObject, requestedActivation);
    }

    async Task updateFavoritePartner(CouponTypeList favorites, CouponTypeCard couponObject)
    {
        // The card goes only once the backend has agreed; after a failure it stays and can be
        // pressed again.
        if (!await SendFavorite(couponObject, !couponObject.IsFavorite))
            return;
        favorites.Cards.Remove(couponObject);
        favorites.IsEmpty = favorites.Cards.Count == 0;
    }

    Task<bool> SendFavorite(CouponTypeCard card, bool isFavorite)
    {
        // A copy, because the request empties its texts.
        var record = card.Voucher.Record.Copy();
        // The whole record is sent with just its status replaced. "standart" must stay spelled
        // like this, being the value sent; PartnerVoucher.IsFavorite looks only for "favorite".
        record["status"] = isFavorite ? "favorite" : "standart";
        return Tell(Http.prepareUpdateFavoritesPerPartner(record), new() { Resends = true });
    }

    void handleFavouriteAnimationsOnServiceSuccess(CouponTypeCard couponObject, bool requestedActivation)
    {
        // Switching on sets both, and the delayed task later hides the popup while the mark
        // remains. Switching off clears both at once, also a popup that is still showing.
        couponObject.IsFavorite = couponObject.ShowsPopup = requestedActivation;
        if (requestedActivation)
            RunTaskAfterDelay(2, () => couponObject.ShowsPopup = false);
    }
}

/// <summary>
/// An inner panel for one deal, with the screen beside it for its texts and commands.
/// </summary>
public sealed record DealDetails(ZonkiCtrl Screen, PartnerVoucher Deal);

/// <summary>The coupon types of one partner, or the favourite ones of all.</summary>
public sealed partial class CouponTypeList(ZonkiCtrl screen, string title, bool isFavorites) : ObservableObject
{
    public ZonkiCtrl Screen => screen;
    public string Title => title;
    public bool IsFavorites => isFavorites;
    public string Subtitle => screen.Texts[isFavorites ? "zonki_favorites" : "zonki_partner_coupons"];
    public string EmptyText => screen.Texts[isFavorites ? "zonki_no_favorites" : "zonki_no_coupons"];
    public ObservableCollection<CouponTypeCard> Cards { get; } = [];

    [ObservableProperty]
    public partial bool IsEmpty { get; set; }
}

public sealed partial class CouponTypeCard(PageTexts texts, PartnerVoucher voucher, Func<CouponTypeCard, Task> switchFavorite)
    : ObservableObject
{
    public PageTexts Texts => texts;
    public PartnerVoucher Voucher => voucher;

    /// <summary>
    /// Starts from the record and then goes its own way: a switch changes this property, not the
    /// voucher, so the current state must be read here.
    /// </summary>
    [ObservableProperty]
    public partial bool IsFavorite { get; set; } = voucher.IsFavorite;

    [ObservableProperty]
    public partial bool ShowsPopup { get; set; }

    [RelayCommand]
    Task SwitchFavorite() => switchFavorite(this);
}
