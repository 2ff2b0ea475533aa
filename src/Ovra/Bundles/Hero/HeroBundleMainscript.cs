/*
 * Fills the screen of ready-made bundles. Opening it starts the coupon, bundle and
 * GetHeroCVMOffers requests without awaiting them, so their answers may come in either order. The
 * coupon label is therefore set before the first answer and again after each coupon reply or
 * choice. Offers that arrive are kept in heroData and shown as HeroCards, which know their offer
 * by its place in the list.
 */
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Bundles.Buying;
using Ovra.Engine;
using Ovra.Foundation.Navigation;
using Ovra.Foundation.Records;
using Ovra.Foundation.Requesting;

namespace Ovra.Bundles.Hero;

/// <summary>The ready-made bundles, one card each.</summary>
public sealed partial class HeroBundleMainscript : BundleScreen
{
    /// <summary>A list that is refused stays empty without a word.</summary>
    static readonly Handling Listing = Handling.Renewing with { Blocks = false, ExplainsRefusal = false };

    readonly heroData heroData = new();

    public HeroBundleMainscript(Scene scene, ShopServices shop)
        : base(scene, shop) { }

    [ObservableProperty]
    public partial IReadOnlyList<HeroCard> Cards { get; private set; } = [];

    /// <summary>On every card's coupon button.</summary>
    [ObservableProperty]
    public partial string CouponLabel { get; private set; } = "";

    protected override void OnOpen()
    {
        setCouponValueToHeroBundles();
        _ = Run(GetHeroCoupons);
        _ = Run(() => GetHeroByIdList(Texts["kuvo_hero_category"]));
        _ = Run(GetHeroCVMOffers);
    }

    protected override Task ReadCoupons() => GetHeroCoupons();

    async Task GetHeroCoupons()
    {
        // Whoever asks for them again waits for the answer, and hears of a refusal.
        var handling = Coupons.AreUnread ? Handling.BeforeOrder : Listing;
        // Null, not an empty list, goes to the coupons when Ask brings nothing.
        Coupons.showCouponItems(await Ask(Http.prepareGetHeroCoupons(), handling) is { } coupons ? CouponRecord.List(coupons) : null);
        setCouponValueToHeroBundles();
    }

    async Task GetHeroByIdList(string category)
    {
        if (await Ask(Http.prepareGetHeroByIdList(category), Listing with { Blocks = true }) is { } reply)
        {
            // List and cards are made from the same offers in the same order, because a card's
            // index is a place in this list.
            var offers = heroData.heroBundlesPackagesList = OfferRecord.ForSale(reply);
            Cards = [.. offers.Select((offer, i) => new HeroCard(this, offer, i, Allowance.In(offer, Shop)))];
        }
        // Also runs after a refusal: cards from an earlier answer stay, and then the screen does
        // not count as empty.
        IsEmpty = Cards.Count == 0;
    }

    protected override void OnCouponChosen() => setCouponValueToHeroBundles();

    void setCouponValueToHeroBundles() =>
        CouponLabel = Coupons.Chosen?.Code ?? Texts[Coupons.HasAny ? "kuvo_coupon_field" : "kuvo_no_active_coupon"];

    [RelayCommand]
    void goToRoamingPackages() => Shop.Navigation.openScene(SceneNames.Bundles);

    [RelayCommand]
    void goToExtraPackages() => Shop.Navigation.openScene(SceneNames.Bundles);
}
