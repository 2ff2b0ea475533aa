/*
 * Collects and publishes an offer of physical goods. Step one checks the fields, a town among
 * them, and then the seller's profile: a public number leads on to step two, a private one opens a
 * panel instead. From that panel the seller can make the number public, which runs the check of
 * step one again. Publishing relies on step one having passed, because it takes the town and the
 * number as present.
 */
using Avalonia.Media.Imaging;
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Marketplace.Profiles;

namespace Ovra.Marketplace.Selling;

/// <summary>Goods change hands outside the app, so buyers get a number to call: a seller who keeps it private is asked first.</summary>
public sealed partial class MarketplaceAddPhysicalProduct : AddForm
{
    public MarketplaceAddPhysicalProduct(MarketServices market)
        : base(market, ProductKind.Physical)
    {
        // The form starts on the first town of the list. The seller's own replaces it only if it
        // is listed, so the drop-down never starts on a town it does not offer.
        if (Towns.Contains(Seller.Town))
            locationDropdown = Seller.Town;
    }

    [ObservableProperty]
    public partial bool numriPublicPerProductPanel { get; set; }

    /// <summary>
    /// No towns at all leave null here, and an empty list text leaves "", since splitting "" gives
    /// one empty entry. Both count as missing.
    /// </summary>
    protected override IEnumerable<(string Field, string Word)> Missing() =>
        string.IsNullOrEmpty(locationDropdown) ? base.Missing().Append(("town", "videdevizor_invalid_town")) : base.Missing();

    protected override void validateStep1Fields()
    {
        if (!areFieldsValid())
            return;
        if (Seller.IsContactPublic)
            continueToStep2();
        else
            numriPublicPerProductPanel = true;
    }

    protected override void continueToStep2()
    {
        numriPublicPerProductPanel = false;
        base.continueToStep2();
    }

    [RelayCommand]
    Task makePhonePublicInProfile() =>
        Run(async () =>
        {
            // Only a saved profile leads back to the check, which then reads IsContactPublic
            // afresh. If saving fails, the panel stays open.
            if (await Save(Seller with { IsContactPublic = true }))
                validateStep1Fields();
        });

    protected override Task publishBtnPresser() =>
        sellPhysicalProducts(
            imageUrls: [Market.Settings.PlaceholderPicture, Market.Settings.PlaceholderPicture],
            otherFormOfContact: ContactDigits.Number(msisdnIF)!
        );

    /// <summary>Tries the upload by itself, with a product that the settings name.</summary>
    public Task sendTestImage(List<Bitmap> testImageTextures) => Run(() => uploadImage(Market.Settings.TestProductId, testImageTextures));

    Task sellPhysicalProducts(List<string> imageUrls, string otherFormOfContact) =>
        Publish(
            Http.prepareSellPhysicalProducts(
                productNameIF,
                descriptionIF,
                locationDropdown!,
                Chooser.CategoryId,
                Chooser.SubCategoryId,
                imageUrls,
                otherFormOfContact,
                Prices.Write(isLong: true),
                IsKorvanetProduct,
                KorvanetBundleName,
                tagManager.Selected
            )
        );
}
