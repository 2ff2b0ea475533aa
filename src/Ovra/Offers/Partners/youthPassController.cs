/*
 * Shows the customer's pass and the coupons of one category at a time. Opening starts two
 * independent reads: the pass number, followed by its QR picture, and the categories, which become
 * tabs. A tab's action reads the coupons of its category into couponItemsList and lights the tab
 * only if that worked. The first tab is lit and its action run as soon as the categories are in,
 * so coupons appear without a tap.
 */
using Avalonia.Media.Imaging;
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Backend;
using Ovra.Engine;
using Ovra.Foundation.Navigation;
using Ovra.Foundation.Panels;
using Ovra.Foundation.Requesting;
using Ovra.Foundation.Texts;

namespace Ovra.Offers.Partners;

/// <summary>The pass to show at a partner's till, and what it is good for.</summary>
public sealed partial class youthPassController(
    Scene scene,
    Requests requests,
    SplashReader reader,
    SceneTransitioner navigation,
    SceneFlowManager flow
) : Screen(scene, requests)
{
    /// <summary>
    /// For the pass and its picture, which must not block the screen while the coupons can be used;
    /// the coupon requests take plain Renewing.
    /// </summary>
    static readonly Handling Beside = Handling.Renewing with { Blocks = false };

    public PageTexts Texts { get; } = reader.Page("youthpass");

    [ObservableProperty]
    public partial string youthPassID { get; private set; } = "";

    [ObservableProperty]
    public partial Bitmap? youthPassQRImage { get; private set; }

    [ObservableProperty]
    public partial bool HasNoPass { get; private set; }

    [ObservableProperty, NotifyPropertyChangedFor(nameof(NoCouponText))]
    public partial IReadOnlyList<catTextToggleMngr> categoryItemsList { get; private set; } = [];

    /// <summary>Null until a category has been read.</summary>
    [ObservableProperty, NotifyPropertyChangedFor(nameof(noCouponItem), nameof(allItemsBtn))]
    public partial IReadOnlyList<PartnerVoucher>? couponItemsList { get; private set; }
    /// <summary>
    /// True only for a list that was read and is empty; null, before any reading, gives false.
    /// </summary>
    public bool noCouponItem => couponItemsList is [];
    /// <summary>
    /// Tells a category without coupons from having no categories at all.
    /// </summary>
    public string NoCouponText => Texts[categoryItemsList.Count > 0 ? "youthpass_nocoupon_notification" : "youthpass_empty"];
    public bool allItemsBtn => couponItemsList != null;

    protected override void OnOpen()
    {
        Run(GetYouthPassDetails);
        Run(getYouthPassCategories);
    }

    /// <summary>
    /// Returns to the scene before this one, wherever that was, and reports the step as handled.
    /// The GoBack command differs: it leads to the deals screen.
    /// </summary>
    protected override bool OnBack()
    {
        flow.LoadLastScene();
        return true;
    }

    [RelayCommand]
    void GoBack() => navigation.openZonki();

    async Task GetYouthPassDetails()
    {
        if (await Read(Http.prepareGetYouthPassDetails(), Beside) is not { } details)
            return;
        // An empty number means that there is no pass, and then no picture is asked for. HasNoPass
        // is set only after a reply, so a failed read does not claim that the pass is missing.
        youthPassID = details[0]["id"][0]["value"];
        HasNoPass = youthPassID == "";
        if (!HasNoPass)
            await GetYouthPassQRCode(youthPassID);
    }

    async Task GetYouthPassQRCode(string voucherId)
    {
        if (await Read(Http.prepareGetYouthPassQRCode(voucherId), Beside) is not { } document)
            return;
        try
        {
            // Decoded on a worker thread to keep the screen responsive; the await brings the
            // finished image back for the property. Closed keeps the work from starting once the
            // screen is gone.
            youthPassQRImage = await Task.Run(
                () => TextureToBase64Tool.Base64ToTexture2D(document["parts"]["binaryAttachment"]["id"][0]["value"]),
                Closed
            );
        }
        catch (Exception e) when (e is FormatException or IndexOutOfRangeException)
        {
            // No picture: the number under it serves at the till as well.
        }
    }

    async Task getYouthPassCategories()
    {
        if (await Read(Http.prepareGetYouthPassCategories(), Handling.Renewing) is not { } categories)
            return;
        categoryItemsList = [.. PartnerVoucher.ListOf(categories).Select(Tab)];
        // An empty list instead of null makes noCouponItem true, and NoCouponText then takes the
        // text for no categories.
        if (categoryItemsList.Count == 0)
        {
            couponItemsList = [];
            return;
        }
        // Lit before its coupons are asked for, so that a tab shows as chosen during the first
        // wait.
        showMenuAtPosition(0);
        categoryItemsList[0].itemButtonAction!();
    }

    /// <summary>
    /// Keeps the category and its place in the list, since the action runs long after the list was
    /// made.
    /// </summary>
    catTextToggleMngr Tab(PartnerVoucher category, int index)
    {
        var tab = new catTextToggleMngr
        {
            // The light moves with the coupons: it must not stand over those of another category.
            itemButtonAction = () =>
                Run(async () =>
                {
                    // On failure the copy below holds the same tabs in a new list; setting the
                    // same list again would raise no change notice, and the tabs would not be
                    // drawn anew.
                    if (await getYouthPassCouponTypesPerCategory("category", category.Id))
                        showMenuAtPosition(index);
                    // The pressed tab has lit itself. Made anew, they show which one is on.
                    else
                        categoryItemsList = [.. categoryItemsList];
                }),
        };
        tab.setCatName(category.Name);
        return tab;
    }

    void showMenuAtPosition(int positionIndex)
    {
        foreach (var (index, tab) in categoryItemsList.Index())
            tab.toggleChanged(index == positionIndex);
    }

    async Task<bool> getYouthPassCouponTypesPerCategory(string category, string voucherID)
    {
        // A failure leaves the former category's coupons in place, which is why the caller needs
        // the false to put the light back.
        if (await Ask(Http.prepareGetYouthPassCouponTypesPerCategory(category, voucherID), Handling.Renewing) is not { } types)
            return false;
        couponItemsList = PartnerVoucher.ListOf(types);
        return true;
    }
}
