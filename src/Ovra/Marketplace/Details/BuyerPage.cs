/*
 * Decides how the product on show can be got, and carries a purchase through. A subclass builds
 * the facts and calls Show, which sets the button flags from the record's type, prices and
 * contact. PayWithCoins or PayWithCredit then stores paymentType and opens the confirmation,
 * buyProduct places the order with that choice, and CloseSuccess reloads the stage. Show must come
 * before the commands that read Product, which is taken from the facts shown last.
 */
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Foundation.Navigation;
using Ovra.Foundation.Requesting;
using Ovra.Marketplace.Products;
using Ovra.Marketplace.Profiles;
using Ovra.Values;

namespace Ovra.Marketplace.Details;

/// <summary>A product on the market: goods are got by calling their seller, coupons and data are bought here.</summary>
public abstract partial class BuyerPage(MarketServices market) : ProductPage(market)
{
    /// <summary>
    /// These are the market's own unit names: PriceIn looks prices up by them, and the chosen one
    /// is sent with the purchase.
    /// </summary>
    const string Coins = "kcoins",
        Credit = "credit";

    /// <summary>
    /// Keeps the label of Whereabouts.Here but leads to the market scene, opened on the customer's
    /// purchases.
    /// </summary>
    static readonly Whereabouts Purchases = new(Whereabouts.Here.Label, SceneNames.VidedEvizor, new OwnProfileOpening(AtPurchases: true));

    /// <summary>
    /// Carries the choice from openPaymentConfirmation to buyProduct.
    /// </summary>
    string paymentType = Coins;
    /// <summary>
    /// Numbers the taps on copy, so that only the latest one takes the mark away.
    /// </summary>
    int copies;

    public abstract SellerProfileManager Seller { get; }

    /// <summary>The earlier layout has a heart in that place.</summary>
    public virtual bool CanShare => true;

    [ObservableProperty]
    public partial IReadOnlyList<productModelMngr> SimilarProducts { get; private set; } = [];

    [ObservableProperty]
    public partial bool kcoinPaymentDigitalButton { get; private set; }

    [ObservableProperty]
    public partial bool creditPaymentButton { get; private set; }

    /// <summary>There is a way to get it: a number to call, or a price that can be paid here.</summary>
    [ObservableProperty]
    public partial bool CanBeHad { get; private set; }

    /// <summary>The public lists hold the customer's own products too.</summary>
    [ObservableProperty]
    public partial bool IsOwn { get; private set; }

    [ObservableProperty]
    public partial bool IsCopied { get; private set; }

    [ObservableProperty]
    public partial bool buyProductConfirmation { get; set; }

    [ObservableProperty]
    public partial string ConfirmationText { get; private set; } = "";

    [ObservableProperty]
    public partial bool buyerKorvanetProductSuccess { get; set; }

    /// <summary>What the market says of the coupon that has been bought; "" for data.</summary>
    [ObservableProperty]
    public partial string CouponText { get; private set; } = "";

    /// <summary>
    /// Each subclass finishes the cards of similar products through the function it passes, above
    /// all what a tap on them does.
    /// </summary>
    protected void Show(ProductFacts facts, Func<productModelMngr, productModelMngr> similar)
    {
        var product = facts.Product;
        SimilarProducts =
        [
            .. product.Record["parts"]["lineItem"].Select(entry => similar(productModelMngr.Similar(entry, Texts, Scene.Time))),
        ];
        // An Amount is null for a figure that cannot be read, so such a price offers no button,
        // just like a missing one.
        var takesCoins = product.PriceIn(Coins) is { Amount: not null };
        kcoinPaymentDigitalButton = product.IsDigital && takesCoins;
        creditPaymentButton = product.IsDigital && product.PriceIn(Credit) is { Amount: not null };
        var canBeCalled = product.IsPhysical && product.Contact != "";
        // Data can be paid with coins only; a credit price on a data offer does not make it
        // payable.
        var canBePaid = kcoinPaymentDigitalButton || creditPaymentButton || product.IsDataOffer && takesCoins;
        // The check for "" keeps a product without a seller from matching a stored profile that
        // has no id.
        IsOwn = product.SellerId != "" && product.SellerId == MarketProfile.Stored(Market.Store).Id;
        CanBeHad = !IsOwn && (canBeCalled || canBePaid);
        IsCopied = false;
        // Comes last, so that the page appears with its buttons already settled.
        Show(facts);
    }

    /// <summary>
    /// Closes the seller's page first; the product itself is hidden only when Seller had nothing to
    /// close.
    /// </summary>
    public override bool GoBack() => Seller.GoBack() || base.GoBack();

    // ---- goods

    [RelayCommand(AllowConcurrentExecutions = true)]
    Task CopyContact()
    {
        TrackButton("Physical - Kontakto");
        return Run(async () =>
        {
            // Two quick taps: the first waits with mine 1, finds copies at 2 and leaves the mark;
            // the second finds 2 and 2 and clears it.
            var mine = ++copies;
            await Market.Clipboard.SetText(Product.Contact);
            IsCopied = true;
            await Wait(2);
            if (mine == copies)
                IsCopied = false;
        });
    }

    [RelayCommand]
    void OpenSeller() => Seller.getSellerProfile(Product.SellerId);

    // ---- coupons and data

    string Kind => Product.IsDigital ? "Digital" : "Korvanet";

    [RelayCommand]
    void PayWithCoins() => openPaymentConfirmation(Coins);

    [RelayCommand]
    void PayWithCredit() => openPaymentConfirmation(Credit);

    /// <summary>
    /// The parameter hides the field of the same name, hence the this. when the choice is stored.
    /// </summary>
    void openPaymentConfirmation(string paymentType)
    {
        TrackButton($"{Kind} - {(paymentType == Credit ? "VizIrBalance" : "VizIrKCoins")}");
        this.paymentType = paymentType;
        var unit = Texts[paymentType == Credit ? "videdevizor_buy_unit_credit" : "videdevizor_coins"];
        ConfirmationText = $"{Product.Name} {Texts["videdevizor_buy_costs"]} {Product.PriceIn(paymentType)?.Value} {unit} ";
        buyProductConfirmation = true;
    }

    [RelayCommand]
    Task buyProduct() =>
        Run(async () =>
        {
            // Product and kind are read before the request, so that the report and the coupon text
            // belong to what was bought even if the page shows something else by then.
            var product = Product;
            var kind = Kind;
            var paidWith = paymentType == Credit ? "Balance" : "KCoins";
            TrackButton($"{kind} - {paidWith}PopupYES");
            // Needs a price with a readable amount in paymentType; the null-forgiving operators
            // rest on the conditions that Show sets for its buttons.
            var request = Http.prepareBuyProductMP(
                product.Id,
                product.Type,
                product.Record["category"][0]["value"],
                paymentType,
                Figures.Written(product.PriceIn(paymentType)!.Amount!.Value)
            );
            // The order depends on the kind: a coupon needs a text in desc and points to the
            // purchases, while data accepts any answer and points to the balance.
            var order = new Order("marketplace " + product.Id)
            {
                // A coupon is worth its code.
                Brings = answer => !product.IsDigital || answer["desc"] != "",
                SeenAt = product.IsDigital ? Purchases : Whereabouts.Balance,
                IsRefusalUsual = true,
                AfterRefusal = Handling.OnlyClose,
            };
            var result = await TryPlace(request, order);
            if (result.Refusal is { } refusal)
            {
                // The question is closed before the refusal is told, so the two do not stand
                // together.
                buyProductConfirmation = false;
                Refused(request, refusal, order);
            }
            // A failure that is no refusal leaves the confirmation open.
            if (!result.IsDone)
                return;
            buyProductConfirmation = false;
            Market.Analytics.Track("Activate", "VidedEvizor", $"{kind} - BuyWith_{paidWith}");
            CouponText = product.IsDigital ? result.Body["desc"] : "";
            buyerKorvanetProductSuccess = true;
        });

    /// <summary>Balances and lists have changed.</summary>
    [RelayCommand]
    void CloseSuccess()
    {
        buyerKorvanetProductSuccess = false;
        Scene.Stage.Reload();
    }

    void TrackButton(string what) => Market.Analytics.Track("SceneButton", "VidedEvizor", "BuyerProductDetails - " + what);
}
