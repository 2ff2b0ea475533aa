using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Engine;
using Ovra.Foundation;

namespace Ovra.Bundles.Hero;

// The offer that the backend has chosen for this customer. It is ordered at once, and the answer tells of a conflict.
partial class HeroBundleMainscript
{
    const string Conflict = "bundle_conflict";

    [ObservableProperty] public partial OfferRecord? cvmPromoOffer { get; private set; }
    [ObservableProperty] public partial string CvmQuestion { get; private set; } = "";

    public PopUpOpenCloseWithAnim cvmConfirmPanel { get; } = new();
    public Prompt bundleOverridePanelCVM { get; } = new();

    async Task GetHeroCVMOffers()
    {
        if (await Ask(Http.prepareGetHeroCVMOffers(), Listing) is not { } reply || OfferRecord.List(reply) is not [var offer, ..]) return;
        CvmQuestion = Texts.Fill("kuvo_cvm_desc_1", offer.Name, offer.FinalPrice);
        cvmPromoOffer = offer;
    }

    [RelayCommand]
    void CVMPromoOfferBtnPresser()
    {
        Shop.Analytics.Track("SceneButton", "ButtonType", "HeroBundle - CVM_Buy_Now");
        cvmConfirmPanel.IsOpen = true;
    }

    [RelayCommand] Task activateCvmPromoOffer() => Run(() => activateCVMBundle(cvmPromoOffer!));

    async Task activateCVMBundle(OfferRecord offer)
    {
        var request = Http.prepareHeroActivateCVMBundle(offer.Id, offer.Name, offer.Desc, offer.Status, offer.Type, offer.Category);
        if (await Succeed(request, Ordering(offer.Id, Renewing)) is not { Body: var reply }) return;
        if (reply["status"] == "success") Celebrate(offer, "CVM_Hero_Bundle");
        else if (reply["status"] == Conflict) AskToReplace(offer, reply);
        // It may have gone through: only the backend knows, and a second tap must not order it again.
        else if (!reply.Exists) Scene.Stage.Reload();
    }

    void AskToReplace(OfferRecord offer, Json replaceCvmPromoOffer)
    {
        var running = new OfferRecord(replaceCvmPromoOffer["parts"]["lineItem"][0]["productOffering"][0]);
        bundleOverridePanelCVM.Ask(Texts["kuvo_overwrite_title"], Texts["kuvo_overwrite_description"],
            Texts["kuvo_overwrite_button"], () => overrideCVMBundleBTN(offer, running), Texts["kuvo_overwrite_cancel"], subject: running.Name);
    }

    void overrideCVMBundleBTN(OfferRecord offer, OfferRecord running) => _ = Run(() => replaceCVMBundle(offer, running));

    async Task replaceCVMBundle(OfferRecord offer, OfferRecord running)
    {
        var request = Http.prepareHeroReplaceCVMBundle(offer.Id, offer.Category, running.Id, running.Category != "" ? running.Category : offer.Category);
        if (await Succeed(request, Ordering(offer.Id, Renewing)) is not { Body: var reply }) return;
        if (reply["status"] == Conflict) AskToReplace(offer, reply);
        else Celebrate(offer, "CVM_Hero_Bundle");
    }
}
