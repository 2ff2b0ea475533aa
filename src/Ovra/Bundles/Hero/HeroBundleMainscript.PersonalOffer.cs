using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Backend;
using Ovra.Foundation.Panels;
using Ovra.Foundation.Records;
using Ovra.Foundation.Requesting;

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
        if (await Ask(Http.prepareGetHeroCVMOffers(), Listing) is not { } reply || OfferRecord.ForSale(reply) is not [var offer, ..])
            return;
        CvmQuestion = Texts.Fill("kuvo_cvm_desc_1", offer.Name, offer.FinalPrice);
        cvmPromoOffer = offer;
    }

    [RelayCommand]
    void CVMPromoOfferBtnPresser()
    {
        Shop.Analytics.Track("SceneButton", "ButtonType", "HeroBundle - CVM_Buy_Now");
        cvmConfirmPanel.IsOpen = true;
    }

    [RelayCommand]
    Task activateCvmPromoOffer() => Run(() => activateCVMBundle(cvmPromoOffer!));

    Task activateCVMBundle(OfferRecord offer) =>
        OrderPersonally(
            offer,
            Http.prepareHeroActivateCVMBundle(offer.Id, offer.Name, offer.Desc, offer.Status, offer.Type, offer.Category),
            isBought: status => status == "success"
        );

    void overrideCVMBundleBTN(OfferRecord offer, OfferRecord running) => _ = Run(() => replaceCVMBundle(offer, running));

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
        var handling = Ordering(offer.Id, Handling.Renewing);
        if (await Succeed(request, handling) is not { } reply)
            return;
        string status = reply.Body["status"];
        var running = new OfferRecord(reply.Body["parts"]["lineItem"][0]["productOffering"][0]);
        if (isBought(status))
            Celebrate(offer, "CVM_Hero_Bundle");
        else if (status == Conflict && running.Id != "")
            bundleOverridePanelCVM.Ask(
                Texts["kuvo_overwrite_title"],
                Texts["kuvo_overwrite_description"],
                Texts["kuvo_overwrite_button"],
                () => overrideCVMBundleBTN(offer, running),
                Texts["kuvo_overwrite_cancel"],
                subject: running.Name
            );
        // It may have gone through: only the backend knows, and a second tap must not order it again.
        else
            Requests.Unreadable(Scene, request, reply, handling);
    }
}
