using Ovra.Engine;

namespace Ovra.Backend;

/// <summary>Coupons, the youth pass, the partners' deals, the spare tyre and the video pass.</summary>
public sealed partial class HttpCollections
{
    // ---- my coupons

    public WebRequest prepareGetCouponListRequest(string couponStatus) =>
        Get(
            ApiKNZTWorkingEnviroment,
            $"auth/paymentVoucherAPI/paymentVoucher?redeemerId={msisdn}&channelId=youth&category=coupon_filter&type=zonki&status={couponStatus}",
            X("youth", "kuvo")
        );

    /// <param name="couponStatus">Several are joined by commas.</param>
    public WebRequest prepareGetHistoryCouponListRequest(string couponStatus) =>
        Get(
            ApiKNZTWorkingEnviroment,
            $"auth/paymentVoucherAPI/paymentVoucher?id=73D0C4021E3A59ADE05357BEE9C38AED&redeemerId={msisdn}&channelId=youth&category=coupon_filter&type=zonki&status={couponStatus}",
            X("youth", "kuvo")
        );

    // ---- youth pass

    public WebRequest prepareGetYouthPassDetails() =>
        Get(
            ApiKNZTWorkingEnviroment,
            $"auth/paymentVoucherAPI/paymentVoucher?id=&redeemerId={msisdn}&type=youth&channelId=youth&category=qrcode",
            PassHeaders("selfcare")
        );

    public WebRequest prepareGetYouthPassQRCode(string voucherId) =>
        Post(
            ApiKNZTWorkingEnviroment,
            $"auth/documentAPI/v2/document",
            X("facebook", "facebook_app", selectedLanguage),
            QrDocument("qr_code", "qr_code", voucherId)
        );

    public WebRequest prepareGetYouthPassCategories() =>
        Get(
            ApiKNZTWorkingEnviroment,
            $"auth/paymentVoucherAPI/paymentVoucher?redeemerId={msisdn}&type=youth&channelId=youth&category=category",
            PassHeaders("youth")
        );

    public WebRequest prepareGetYouthPassCouponTypesPerCategory(string category, string voucher_id) =>
        Get(
            ApiKNZTWorkingEnviroment,
            $"auth/paymentVoucherAPI/paymentVoucher?id={voucher_id}&redeemerId={msisdn}&type=youth&channelId=youth&category={category}",
            PassHeaders("youth")
        );

    Headers PassHeaders(string system) => X(system, "mivra", selectedLanguage).With("system", "facebook").With("operator", "facebook_app");

    // ---- partner deals

    public WebRequest prepareGetZonkiDeals(string category) =>
        Get(
            ApiKNZTWorkingEnviroment,
            $"auth/paymentVoucherAPI/paymentVoucher?redeemerId=filter&type=selfcare&channelId=youth&category=7914465CB36A715BE053020011ACAF46&id=all",
            X("selfcare", "mivra", selectedLanguage)
        );

    public WebRequest prepareGetZonkiPartners(string category) =>
        Get(
            ApiKNZTWorkingEnviroment,
            $"auth/paymentVoucherAPI/paymentVoucher?redeemerId=filter&type=youth&channelId=youth&category=all",
            X("selfcare", "mivra", selectedLanguage)
        );

    public WebRequest prepareGetZonkiCouponTypesPerPartner(string category) =>
        Get(
            ApiKNZTWorkingEnviroment,
            $"auth/paymentVoucherAPI/paymentVoucher?redeemerId={msisdn}&type=youth&channelId=youth&category={category}&id=all",
            X("selfcare", "mivra", selectedLanguage)
        );

    public WebRequest prepareGetFavoriteCouponTypesPerCategory() =>
        Get(
            ApiKNZTWorkingEnviroment,
            $"auth/paymentVoucherAPI/paymentVoucher?redeemerId={msisdn}&type=youth&channelId=youth&category=all&id=favorite",
            X("youth", "youth", selectedLanguage)
        );

    /// <summary>Sends a coupon type back with its new status. Its texts are emptied, in the given object too.</summary>
    public WebRequest prepareUpdateFavoritesPerPartner(Json favoriteActionObject)
    {
        var offering = favoriteActionObject["parts"]["productOffering"][0];
        foreach (var text in (string[])["name", "desc", "type"])
        {
            favoriteActionObject[text] = "";
            if (offering.Exists)
                offering[text] = "";
        }
        return Patch(
            ApiKNZTWorkingEnviroment,
            $"auth/paymentVoucherAPI/paymentVoucher/{favoriteActionObject["id"][0]["value"]}",
            PassHeaders("youth"),
            favoriteActionObject
        );
    }

    // ---- spare tyre

    public WebRequest prepareGetSpareTyreBundles() =>
        Get(
            ApiKNZTWorkingEnviroment,
            $"auth/productOfferingAPI/v2/productOffering?categoryId=sp_free&limit=0&count=10&id={msisdn}",
            X("youth", "spare_tire")
        );

    public WebRequest prepareActivateSpareTyre(string productID, string productCategory) =>
        SalesOrder(
            X("spare_tire", "spare_tire"),
            [Offering(productID, FillerName, FillerText, "inactive", "activate", productCategory)],
            Voucher("12321321")
        );

    // ---- video pass

    public WebRequest prepareGetPromotionalProduct2() =>
        Get(
            ApiKNZTWorkingEnviroment,
            $"auth/productOfferingAPI/v2/productOffering?managerId={msisdn}&count=0&limit=10",
            X("youth", "davuzezed_promo", selectedLanguage)
        );

    public WebRequest prepareActivatePromotionalProductWithAmount2(string productID, string productCategory) =>
        VideoPassOrder(productID, productCategory, "pay_with_balance");

    public WebRequest prepareActivatePromotionalProductWithKCoin2(
        string kCoinProductID,
        string kCoinProductCategory,
        string amountProductID
    ) => VideoPassOrder(kCoinProductID, kCoinProductCategory, "pay_with_kcoin");

    // These prices are sent whatever the pass costs.
    WebRequest VideoPassOrder(string id, string category, string payment) =>
        SalesOrder(
            X("youth", "davuzezed_promo"),
            [Offering(id, "Zuza Zazi", "Zuza Zazi", "inactive", "activate", category)],
            totalPrice: Tree(
                ("type", payment),
                ("originalPrice.value", "1000"),
                ("originalPrice.currencyID", "LekeKCoin"),
                ("finalPrice.value", "1000"),
                ("finalPrice.currencyID", "Leke KCoin")
            )
        );
}
