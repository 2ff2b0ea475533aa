/*
 * Presents one personal offer and orders it. GetHeroCVMOffers publishes the offer with its
 * question, and the confirmation leads to activateCvmPromoOffer. Activation and replacement share
 * OrderPersonally, which celebrates a purchase or, when the reply names a bundle in the way, asks
 * whether to replace it. Consent sends the replacement through the same method, so a further
 * conflict would be asked about again.
 */
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Backend;
using Ovra.Engine;
using Ovra.Foundation.Panels;
using Ovra.Foundation.Records;
using Ovra.Foundation.Texts;
using Ovra.Values;

namespace Ovra.Bundles.Hero;

// The personal offer. Other bundles are checked for conflicts before the order; here only the answer to the order tells of one.
partial class HeroBundleMainscript
{
    const string Conflict = "bundle_conflict";

    [ObservableProperty]
    public partial OfferRecord? cvmPromoOffer { get; private set; }

    [ObservableProperty]
    public partial string CvmQuestion { get; private set; } = "";

    public PopUpOpenCloseWithAnim cvmConfirmPanel { get; } = new();
    public Prompt bundleOverridePanelCVM { get; } = new();

    async Task GetHeroCVMOffers()
    {
        // Takes the first offer for sale. A failed request or an empty list leaves the properties
        // untouched.
        if (await Ask(Http.prepareGetHeroCVMOffers(), Listing) is not { } reply || OfferRecord.ForSale(reply) is not [var offer, ..])
            return;
        // The question states the price, so an offer whose price cannot be read is not shown.
        if (Figures.Read(offer.FinalPrice) is not { } price)
            return;
        // Set before the offer, so whatever reacts to the offer's change finds its question ready.
        CvmQuestion = Texts.Fill("kuvo_cvm_desc_1", offer.Name, TextHelperTools.Grouped(price));
        cvmPromoOffer = offer;
    }

    [RelayCommand]
    void CVMPromoOfferBtnPresser()
    {
        Shop.Analytics.Track("SceneButton", "ButtonType", "HeroBundle - CVM_Buy_Now");
        cvmConfirmPanel.IsOpen = true;
    }

    /// <summary>
    /// Needs a published offer; with none, activateCVMBundle would fail on null.
    /// </summary>
    [RelayCommand]
    Task activateCvmPromoOffer() => Run(() => activateCVMBundle(cvmPromoOffer!));

    /// <summary>
    /// Here only "success" counts as bought.
    /// </summary>
    Task activateCVMBundle(OfferRecord offer) =>
        OrderPersonally(
            offer,
            Http.prepareHeroActivateCVMBundle(offer.Id, offer.Name, offer.Desc, offer.Status, offer.Type, offer.Category),
            isBought: status => status == "success"
        );

    void overrideCVMBundleBTN(OfferRecord offer, OfferRecord running) => _ = Run(() => replaceCVMBundle(offer, running));

    /// <summary>
    /// Less strict than activation: any status except the conflict counts as bought. A running
    /// bundle without a category goes out under the offer's, so "" and "data" send "data".
    /// </summary>
    Task replaceCVMBundle(OfferRecord offer, OfferRecord running) =>
        OrderPersonally(
            offer,
            Http.prepareHeroReplaceCVMBundle(
                offer.Id,
                offer.Category,
                running.Id,
                running.Category != "" ? running.Category : offer.Category
            ),
            isBought: status => status != Conflict
        );

    async Task OrderPersonally(OfferRecord offer, WebRequest request, Predicate<string> isBought)
    {
        // Accepts two kinds of reply: a purchase, or a conflict that names its bundle. A conflict
        // without an id is neither, as there would be nothing to offer for replacement.
        var order = Ordering(offer.Id) with { Brings = reply => isBought(reply["status"]) || InTheWay(reply) != null };
        if (await Place(request, order) is not { } reply)
            return;
        // The conflict must be tested first, since such a reply is accepted too although nothing
        // was bought.
        if (InTheWay(reply) is { } running)
            bundleOverridePanelCVM.Ask(
                Texts["kuvo_overwrite_title"],
                Texts["kuvo_overwrite_description"],
                Texts["kuvo_overwrite_button"],
                () => overrideCVMBundleBTN(offer, running),
                Texts["kuvo_overwrite_cancel"],
                subject: running.Name
            );
        else
            Celebrate(offer, "CVM_Hero_Bundle");
    }

    /// <summary>The running bundle that is in the way: nothing has been ordered.</summary>
    static OfferRecord? InTheWay(Json reply) =>
        reply["status"] == Conflict && new OfferRecord(reply["parts"]["lineItem"][0]["productOffering"][0]) is { Id: not "" } running
            ? running
            : null;
}
