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

    /// <summary>The coupon whose popup was opened last.</summary>
    [ObservableProperty, NotifyPropertyChangedFor(nameof(PromotionTitle))]
    public partial rewardProductElementManager? Chosen { get; private set; }

    /// <summary>Its code or its picture is on the way.</summary>
    [ObservableProperty]
    public partial bool IsFetching { get; private set; }

    public QrCodePopUpResetor CouponPopup { get; } = new();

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
            else
                showQrCode(productMngr);
        });

    void Fetch(rewardProductElementManager productMngr, Func<rewardProductElementManager, Task> fetch) =>
        _ = Run(async () =>
        {
            IsFetching = true;
            try
            {
                await fetch(productMngr);
            }
            finally
            {
                if (Chosen == productMngr)
                    IsFetching = false;
            }
        });

    /// <summary>The customer's own coupon, whose code the cell then holds; null when there is none and they have been told.</summary>
    async Task<Json?> AskForCode(rewardProductElementManager productMngr)
    {
        var request = Http.prepareRewardGetCouponCode(productMngr.returnCouponCode());
        var handling = Usual with { Blocks = false, Order = "reward code " + productMngr.returnCouponCode() };
        if (await Try(request, handling) is not { } reply)
            return null;
        if (reply.Status == 200 && reply.Body[0]["parts"]["productOffering"][0]["id"][0]["value"].Text is { Length: > 0 } code)
        {
            // What has been paid for must not ask for coins again in another list.
            foreach (var twin in TwinsOf(productMngr))
                twin.couponCode = code;
            return reply.Body[0];
        }

        if (Chosen == productMngr)
            CouponPopup.IsOpen = IsPromotionShown = false;
        if (reply.Status == 200)
            Requests.Unreadable(Scene, request, reply, handling);
        else if (reply is { Status: 400, ErrorCode: NotEnoughCoins })
            notEnoughKcoinsPopup.Tell(Texts["more_not_enough_title"], reply.Message, Texts["more_ok"]);
        else if (reply.Status == 400)
            Requests.ErrorPanel.handleV1ErrorMessagePanel(reply.Body, isFinal: true);
        else if (HasWordsForCustomer(reply))
            Refused(request, reply, handling);
        return null;
    }

    /// <summary>A 401 has none, unless a renewed sign-in has been turned down too.</summary>
    static bool HasWordsForCustomer(WebReply refusal) => refusal.Status != 401 || refusal.TokenExpired;

    // ---- a partner's code

    void showQrCode(rewardProductElementManager productMngr)
    {
        CouponPopup.IsOpen = true;
        if (productMngr.base64QrCode == "" || productMngr.couponCode == "")
            Fetch(productMngr, RewardGetCouponAndQr);
        else
            ShowCode(productMngr, TextureToBase64Tool.Base64ToTexture2D(productMngr.base64QrCode));
    }

    void ShowCode(rewardProductElementManager productMngr, Bitmap? picture)
    {
        if (Chosen == productMngr && CouponPopup.IsOpen)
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

    async Task RewardCreateQR(rewardProductElementManager productMngr)
    {
        if (
            await Ask(
                Http.prepareRewardCreateQRCode(productMngr.couponCode),
                Usual with
                {
                    Blocks = false,
                    AfterRefusal = Handling.OnlyClose,
                }
            )
            is not { } document
        )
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
        if (await AskForCode(productMngr) is { } promotion && Chosen == productMngr)
            promotionalProductToActivate = promotion;
    }

    [RelayCommand]
    Task activateTelcoProduct() => Run(() => RewardActivateProduct(Chosen!.productAsJsonObject));

    [RelayCommand]
    Task activatePromotionalProduct() => Run(() => RewardActivatePromotionalProduct(promotionalProductToActivate!));

    Task RewardActivateProduct(Json product) =>
        Activate(Http.prepareRewardActivateProduct(product), Texts.Fill("more_activated_product", Chosen!.returnCouponName()), seconds: 2);

    Task RewardActivatePromotionalProduct(Json product) =>
        Activate(
            Http.prepareRewardActivatePromotionalProduct(product),
            Texts.Fill("more_activated_promotion", Chosen!.couponCode),
            seconds: 4
        );

    async Task Activate(WebRequest request, string success, int seconds)
    {
        var reply = await Try(request, new Handling { Order = "reward " + Chosen!.returnCouponCode() });
        IsTelcoShown = IsPromotionShown = false;
        if (reply == null || !HasWordsForCustomer(reply))
            return;
        if (reply.Status == 200)
        {
            productActivatedSuccessfullyPopup.Tell(Texts["more_activated_title"], success, Texts["more_ok"], () => Scene.Stage.Reload());
            reloadSceneForSeconds(seconds);
            return;
        }
        productFailedToActivatePopup.Tell(Texts["more_activation_failed"], reply.Message, Texts["more_ok"]);
        Requests.Report(Scene, request, reply);
    }
}
