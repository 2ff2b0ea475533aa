using System.Windows.Input;
using CommunityToolkit.Mvvm.ComponentModel;
using Ovra.Engine;
using Ovra.Foundation;
using Ovra.Foundation.Texts;
using Ovra.Values;

namespace Ovra.Loyalty.Shop;

/// <summary>The card of one coupon. It owns the coupon's record, and keeps the customer's code once that has been fetched.</summary>
public sealed partial class rewardProductElementManager(PageTexts texts) : ObservableObject
{
    public Json productAsJsonObject { get; private set; } = Json.Missing;
    public string base64QrCode { get; set; } = "";

    [ObservableProperty, NotifyPropertyChangedFor(nameof(ActionText), nameof(Price), nameof(ShowsCoins))]
    public partial string couponCode { get; set; } = "";

    public ICommand? Tap { get; set; }
    public ICommand? favouriteBtn { get; set; }

    // ---- the record

    Json Offering => productAsJsonObject["parts"]["productOffering"][0];

    string Characteristic(string name) => GeneralFunctions.getStringFromCharacteristicsValueForObject(productAsJsonObject, name);

    public bool isPromotionalCoupon() => productAsJsonObject["parts"]["specification"]["desc"] == "promotion";

    public string returnPartner() => productAsJsonObject["name"];

    public string returnCouponName() => Offering["name"];

    public string returnCouponDesc() => Offering["desc"];

    public string returnCouponType() => Offering["type"];

    /// <summary>Null for a price that is no figure: it must not pass for none.</summary>
    public int? returnCoins() => Figures.ReadWhole(Offering["priceFinalPrice"]["value"]);

    public string returnExpirationdate() => Days.Shown(Offering["toDate"]["date"]);

    public string returnCouponCode() => Offering["id"][0]["value"];

    /// <summary>A product of the operator is ordered by the id of its record too.</summary>
    public bool HasId => returnCouponCode() != "" || IsTelco && !isPromotionalCoupon() && productAsJsonObject["id"][0]["value"] != "";

    public bool returnIsFavourite() => productAsJsonObject["status"] == "favourite";

    public string getPromotionalCouponAvailableCount() => Characteristic("promotion");

    public bool isCouponAvailableByTarrifPlanStatus() => Characteristic("tariff_plan_status") != "inactive";

    public string returnCouponIconUrl() => Characteristic("imageURL");

    // ---- the card

    public PageTexts Texts => texts;
    public string productName => returnCouponName();
    public string partnerTxt => returnPartner();
    public string moreInfoField => returnCouponDesc();
    public string couponImage => returnCouponIconUrl();
    public string expirationDate =>
        isPromotionalCoupon() ? texts["more_available"].Replace("{0}", getPromotionalCouponAvailableCount()) : returnExpirationdate();
    public bool IsPromotion => isPromotionalCoupon();
    public bool IsTelco => returnCouponType() == "telco";
    public string ValidUntil => returnExpirationdate();
    public int? coinsAmount => returnCoins();

    /// <summary>The figure alone; a price that is none as it came.</summary>
    public string CoinsText => coinsAmount is { } coins ? TextHelperTools.Grouped(coins) : Offering["priceFinalPrice"]["value"];
    public string coinsField => coinsAmount == null ? CoinsText : $"{CoinsText} Coins";
    public string Price =>
        HasCode ? ""
        : coinsAmount == 0 ? texts["more_free"]
        : coinsField;

    /// <summary>What costs nothing, or is the customer's already, needs no coin beside it.</summary>
    public bool ShowsCoins => shouldShowCoinsBadge && !HasCode && coinsAmount is not (null or 0);

    /// <summary>Who is shown coins pays with them, and only what can be read.</summary>
    public bool CanBePaid => coinsAmount != null || !shouldShowCoinsBadge;

    /// <summary>The customer sees what it costs before they take it.</summary>
    public bool HasToBePaid => !HasCode && coinsAmount != 0 && (coinsAmount != null || shouldShowCoinsBadge);

    /// <summary>Not open to the customer's tariff plan.</summary>
    public bool IsGreyed { get; set; }

    [ObservableProperty]
    public partial bool IsFavourite { get; private set; }

    [ObservableProperty, NotifyPropertyChangedFor(nameof(ShowsCoins), nameof(CanBePaid), nameof(ActionText))]
    public partial bool shouldShowCoinsBadge { get; private set; }

    /// <summary>The short notice on the card; "" while there is none.</summary>
    [ObservableProperty]
    public partial string addedToFavoritedTxt { get; private set; } = "";

    public string ActionText => texts[HasCode || !CanBePaid ? "more_show" : "more_get"];

    bool HasCode => couponCode != "" && !isPromotionalCoupon();

    public void setJsonObject(Json record, bool shouldShowCoinsBadge)
    {
        productAsJsonObject = record;
        // A backend may name the code that the customer already has; otherwise it comes at the first tap.
        couponCode = Characteristic("coupon_code");
        IsFavourite = returnIsFavourite();
        manageCoinsBadgeShowing(shouldShowCoinsBadge);
    }

    public void manageCoinsBadgeShowing(bool shouldShowCoinsBadge) => this.shouldShowCoinsBadge = shouldShowCoinsBadge;

    /// <summary>The record follows, so that the next tap on the heart asks for the opposite.</summary>
    public void setIsFavourite(bool isFavourite)
    {
        productAsJsonObject["status"] = isFavourite ? "favourite" : "unfavourite";
        IsFavourite = isFavourite;
    }

    public async Task showFavoritedTxt(string text, Func<double, Task> wait)
    {
        addedToFavoritedTxt = text;
        await wait(0.5);
        addedToFavoritedTxt = "";
    }
}
