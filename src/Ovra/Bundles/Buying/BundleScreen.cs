using CommunityToolkit.Mvvm.ComponentModel;
using Ovra.Backend;
using Ovra.Engine;
using Ovra.Foundation.Panels;
using Ovra.Foundation.Requesting;
using Ovra.Foundation.Texts;

namespace Ovra.Bundles.Buying;

/// <summary>What both sides of the shop share: coupons, panels, and the way from a receipt to a running bundle.</summary>
public abstract partial class BundleScreen : Screen
{
    protected BundleScreen(Scene scene, ShopServices shop)
        : base(scene, shop.Requests)
    {
        Shop = shop;
        Texts = shop.ShopTexts;
        Coupons = new(shop.Texts, OnCouponChosen, () => _ = Run(ReadCoupons));
        receiptPanel = NewReceipt();
    }

    protected ShopServices Shop { get; }

    public PageTexts Texts { get; }
    public CouponChooser Coupons { get; }
    public BundleReceipt receiptPanel { get; }
    public Prompt noCreditPanel { get; } = new();
    public Prompt bundleOverridePanel { get; } = new();
    public Prompt activationOkPanel { get; } = new();

    /// <summary>There is nothing to choose from, and nothing more is on its way.</summary>
    [ObservableProperty]
    public partial bool IsEmpty { get; protected set; }

    protected int selectedDropdownCouponIndex => Coupons.selectedDropdownCouponIndex;

    protected override bool OpensWithScene => false;

    protected abstract void OnCouponChosen();

    protected abstract Task ReadCoupons();

    protected BundleReceipt NewReceipt() => new(Shop, Texts["kuvo_receipt_final_price"], Texts["kuvo_receipt_balance"]);

    protected void ShowNoCredit() => Shop.TellNoCredit(noCreditPanel, Texts["kuvo_nocredit_notification_title"]);

    /// <summary>For what an order will rest on: an answer that cannot be used is no answer.</summary>
    /// <param name="step">What the error panel's button does then; without it the shop is read again.</param>
    protected async Task<Json?> AskFor(Predicate<Json> isUsable, WebRequest request, Handling handling, Func<Task>? step = null)
    {
        if (await Succeed(request, handling) is not { } reply)
            return null;
        if (isUsable(reply.Body))
            return reply.Body;
        Requests.Unreadable(Scene, request, reply, step == null ? handling : handling with { TryAgain = () => _ = Run(step) });
        return null;
    }

    protected static bool IsList(Json reply) => reply.Kind == JsonKind.Array;

    /// <summary>Whatever else it tells: without an id nothing could be ordered for its price.</summary>
    protected static bool IsPriced(Json reply) => new CouponPricedOffer(reply).Id != "";

    /// <summary>Tells of the success for a while, then reads credit, coupons and offers again.</summary>
    protected void HandleBundleActivationOkSituation(string message, int seconds)
    {
        receiptPanel.IsOpen = false;
        activationOkPanel.Tell(Texts["kuvo_activation_confimation"], message, button: "");
        reloadSceneForSeconds(seconds);
    }
}
