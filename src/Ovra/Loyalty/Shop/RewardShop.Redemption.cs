using Avalonia.Media.Imaging;
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Backend;
using Ovra.Engine;
using Ovra.Foundation.Panels;
using Ovra.Foundation.Requesting;

namespace Ovra.Loyalty.Shop;

// What a tap on a coupon opens. An answer goes into the popup only while that still shows the coupon which asked.
public abstract partial class RewardShop
{
    const string NotEnoughCoins = "434";

    /// <summary>The coupons whose codes or pictures are on their way.</summary>
    readonly HashSet<string> underWay = [];

    /// <summary>The coupon whose popup was opened last.</summary>
    [ObservableProperty, NotifyPropertyChangedFor(nameof(PromotionTitle))]
    public partial rewardProductElementManager? Chosen { get; private set; }

    /// <summary>Its code or its picture is on the way.</summary>
    [ObservableProperty]
    public partial bool IsFetching { get; private set; }

    public QrCodePopUpResetor CouponPopup { get; } = new();

    /// <summary>The popup tells what the coupon is and costs; nothing has been asked for yet.</summary>
    [ObservableProperty]
    public partial bool IsOffered { get; private set; }

    [ObservableProperty]
    public partial bool IsPromotionShown { get; set; }

    [ObservableProperty]
    public partial bool IsTelcoShown { get; set; }

    /// <summary>The promotion with the customer's code in it; null until that has come.</summary>
    [ObservableProperty]
    public partial Json? promotionalProductToActivate { get; private set; }

    public Prompt notEnoughKcoinsPopup { get; } = new();
    public Prompt CouponNotValidForNonKNPopup { get; } = new();
    public Prompt productActivatedSuccessfullyPopup { get; } = new();
    public Prompt productFailedToActivatePopup { get; } = new();

    public virtual bool CanActivate => true;
    public string PromotionTitle =>
        Texts["more_promotion_title"].Replace("{0}", Chosen?.returnCouponName()).Replace("{1}", Chosen?.returnPartner());

    void setListenerForCouponClick(rewardProductElementManager productMngr) =>
        productMngr.Tap = new RelayCommand(() =>
        {
            if (productMngr.IsGreyed)
            {
                CouponNotValidForNonKNPopup.Tell(Texts["more_not_valid_title"], Texts["more_not_valid_text"], Texts["more_ok"]);
                return;
            }
            Chosen = productMngr;
            IsFetching = false;
            if (productMngr.isPromotionalCoupon())
                GetPromotionCouponCode(productMngr);
            else if (productMngr.IsTelco)
                IsTelcoShown = true;
            else if (productMngr.HasToBePaid && !underWay.Contains(productMngr.returnCouponCode()))
                IsOffered = CouponPopup.IsOpen = true;
            else
                showQrCode(productMngr);
        });

    /// <summary>A popup that is opened again meanwhile waits for the first answer.</summary>
    void Fetch(rewardProductElementManager productMngr, Func<rewardProductElementManager, Task> fetch) =>
        _ = Run(async () =>
        {
            var coupon = productMngr.returnCouponCode();
            IsFetching = true;
            if (!underWay.Add(coupon))
                return;
            try
            {
                await fetch(productMngr);
            }
            finally
            {
                underWay.Remove(coupon);
                if (IsChosen(productMngr))
                    IsFetching = false;
            }
        });

    bool IsChosen(rewardProductElementManager productMngr) => Chosen?.returnCouponCode() == productMngr.returnCouponCode();

    /// <summary>Gets the customer's own coupon, whose code the cell then holds; null when there is none and they have been told.</summary>
    async Task<Json?> AskForCode(rewardProductElementManager productMngr)
    {
        var request = Http.prepareRewardGetCouponCode(productMngr.returnCouponCode());
        var order = new Order("reward code " + productMngr.returnCouponCode())
        {
            Blocks = false,
            Brings = static coupons => CodeIn(coupons) != "",
            AfterRefusal = Handling.OnlyClose,
        };
        var result = await TryPlace(request, order);
        if (result.IsDone)
        {
            // What has been paid for must not ask for coins again in another list.
            foreach (var twin in TwinsOf(productMngr))
                twin.couponCode = CodeIn(result.Body);
            return result.Body[0];
        }

        if (IsChosen(productMngr))
            CouponPopup.IsOpen = IsPromotionShown = false;
        if (result.Refusal is { Status: 400, ErrorCode: NotEnoughCoins } lack)
            notEnoughKcoinsPopup.Tell(Texts["more_not_enough_title"], lack.Message, Texts["more_ok"]);
        else if (result.Refusal is { Status: 400 } final)
            Requests.ErrorPanel.handleV1ErrorMessagePanel(final.Body, isFinal: true);
        else if (result.Refusal is { } refusal)
            Refused(request, refusal, order);
        return null;
    }

    static string CodeIn(Json coupons) => coupons[0]["parts"]["productOffering"][0]["id"][0]["value"];

    // ---- a partner's code

    [RelayCommand]
    void getCoupon() => showQrCode(Chosen!);

    void showQrCode(rewardProductElementManager productMngr)
    {
        IsOffered = false;
        CouponPopup.IsOpen = true;
        if (productMngr.couponCode == "")
            Fetch(productMngr, RewardGetCouponAndQr);
        else if (productMngr.base64QrCode == "")
        {
            // Asking for the code again might pay for a second one.
            ShowCode(productMngr, null);
            Fetch(productMngr, RewardCreateQR);
        }
        else
            ShowCode(productMngr, TextureToBase64Tool.Base64ToTexture2D(productMngr.base64QrCode));
    }

    void ShowCode(rewardProductElementManager productMngr, Bitmap? picture)
    {
        if (IsChosen(productMngr) && CouponPopup.IsOpen)
        {
            CouponPopup.qrCode = productMngr.couponCode;
            CouponPopup.qrImage = picture;
        }
    }

    async Task RewardGetCouponAndQr(rewardProductElementManager productMngr)
    {
        if (await AskForCode(productMngr) == null)
            return;
        ShowCode(productMngr, null);
        TellCoinsMoved();
        await RewardCreateQR(productMngr);
    }

    /// <summary>The code counts without its picture too, so no error covers it. The next tap asks for the picture again.</summary>
    async Task RewardCreateQR(rewardProductElementManager productMngr)
    {
        var handling = Usual with { Blocks = false, Explains = false };
        if (await Ask(Http.prepareRewardCreateQRCode(productMngr.couponCode), handling) is not { } document)
            return;
        var data = document["parts"]["binaryAttachment"]["id"][0]["value"].Text;
        ShowCode(productMngr, TextureToBase64Tool.Base64ToTexture2D(data));
        // Only now: data that is no picture must not be kept for the next tap.
        foreach (var twin in TwinsOf(productMngr))
            twin.base64QrCode = data;
    }

    // ---- a promotion, and a product of the operator

    void GetPromotionCouponCode(rewardProductElementManager productMngr)
    {
        promotionalProductToActivate = null;
        IsPromotionShown = true;
        Fetch(productMngr, RewardGetPromotionCouponCode);
    }

    async Task RewardGetPromotionCouponCode(rewardProductElementManager productMngr)
    {
        if (await AskForCode(productMngr) is { } promotion && IsChosen(productMngr))
            promotionalProductToActivate = promotion;
    }

    [RelayCommand]
    Task activateTelcoProduct() => Run(() => RewardActivateProduct(Chosen!.productAsJsonObject));

    [RelayCommand]
    Task activatePromotionalProduct() => Run(() => RewardActivatePromotionalProduct(promotionalProductToActivate!));

    Task RewardActivateProduct(Json product) =>
        Activate(
            Http.prepareRewardActivateProduct(product),
            Whereabouts.Balance,
            Texts.Fill("more_activated_product", Chosen!.returnCouponName()),
            seconds: 2
        );

    Task RewardActivatePromotionalProduct(Json product) =>
        Activate(
            Http.prepareRewardActivatePromotionalProduct(product),
            Whereabouts.Here,
            Texts.Fill("more_activated_promotion", Chosen!.couponCode),
            seconds: 4
        );

    async Task Activate(WebRequest request, Whereabouts seenAt, string success, int seconds)
    {
        var result = await TryPlace(request, new Order("reward " + Chosen!.returnCouponCode()) { SeenAt = seenAt });
        if (result.IsDone)
        {
            IsTelcoShown = IsPromotionShown = false;
            productActivatedSuccessfullyPopup.Tell(Texts["more_activated_title"], success, Texts["more_ok"], ReadAgain);
            reloadSceneForSeconds(seconds);
        }
        else if (result.Refusal is { } refusal)
        {
            IsTelcoShown = IsPromotionShown = false;
            productFailedToActivatePopup.Tell(Texts["more_activation_failed"], refusal.Message, Texts["more_ok"]);
            Requests.Report(Scene, request, refusal);
        }
    }
}
