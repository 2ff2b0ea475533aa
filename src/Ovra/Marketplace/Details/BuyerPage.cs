using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Foundation.Requesting;
using Ovra.Marketplace.Products;
using Ovra.Marketplace.Profiles;

namespace Ovra.Marketplace.Details;

/// <summary>A product on the market: goods are got by calling their seller, coupons and data are bought here.</summary>
public abstract partial class BuyerPage(MarketServices market) : ProductPage(market)
{
    const string Coins = "kcoins",
        Credit = "credit";

    string paymentType = Coins;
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

    /// <summary>There is a way to get it: a number to call, or a price that is paid here.</summary>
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

    protected void Show(ProductFacts facts, Func<productModelMngr, productModelMngr> similar)
    {
        var product = facts.Product;
        SimilarProducts =
        [
            .. product.Record["parts"]["lineItem"].Select(entry => similar(productModelMngr.Similar(entry, Texts, Scene.Time))),
        ];
        kcoinPaymentDigitalButton = product.IsDigital && facts.Payments.Any(p => p.Price.IsKcoins);
        creditPaymentButton = product.IsDigital && facts.Payments.Any(p => p.Price.IsCredit);
        IsOwn = product.SellerId != "" && product.SellerId == MarketProfile.Stored(Market.Store).Id;
        CanBeHad = !IsOwn && (product.IsPhysical || product.IsDataOffer || kcoinPaymentDigitalButton || creditPaymentButton);
        IsCopied = false;
        Show(facts);
    }

    public override bool GoBack() => Seller.GoBack() || base.GoBack();

    [RelayCommand]
    void GoToOwnShop() => OpenOwnShop();

    // ---- goods

    [RelayCommand(AllowConcurrentExecutions = true)]
    Task CopyContact()
    {
        TrackButton("Physical - Kontakto");
        return Run(async () =>
        {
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

    void openPaymentConfirmation(string paymentType)
    {
        TrackButton($"{Kind} - {(paymentType == Credit ? "VizIrBalance" : "VizIrKCoins")}");
        this.paymentType = paymentType;
        ConfirmationText =
            $"{Product.Name} {Texts["videdevizor_buy_costs"]} {Product.PriceIn(paymentType)} {(paymentType == Credit ? "Lek" : "KCoins")} ";
        buyProductConfirmation = true;
    }

    [RelayCommand]
    Task buyProduct() =>
        Run(async () =>
        {
            var product = Product;
            var kind = Kind;
            var paidWith = paymentType == Credit ? "Balance" : "KCoins";
            TrackButton($"{kind} - {paidWith}PopupYES");
            var request = Http.prepareBuyProductMP(
                product.Id,
                product.Type,
                product.Record["category"][0]["value"],
                paymentType,
                product.PriceIn(paymentType)
            );
            var handling = Unreported with { Order = "marketplace " + product.Id, AfterRefusal = Handling.OnlyClose };
            if (await Try(request, handling) is not { } reply)
                return;
            buyProductConfirmation = false;
            if (reply.Status != 200)
            {
                if (reply.Status != 401)
                    Refused(request, reply, handling);
                return;
            }
            Market.Analytics.Track("Activate", "VidedEvizor", $"{kind} - BuyWith_{paidWith}");
            CouponText = product.IsDigital ? reply.Body["desc"] : "";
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
