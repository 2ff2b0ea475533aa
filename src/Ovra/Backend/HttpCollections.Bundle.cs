using Ovra.Engine;

namespace Ovra.Backend;

/// <summary>The bundle shop: packages to combine, ready-made bundles, personal offers, roaming and add-ons.</summary>
public sealed partial class HttpCollections
{
    // ---- build your own

    public WebRequest prepareGetKUVOSpecialOffer() =>
        Get(
            ApiKNZTWorkingEnviroment,
            $"auth/productOfferingAPI/v2/productOffering?managerId={msisdn}&categoryId=cvm&type=kuvo&limit=0&count=100",
            X("youth", "kuvo")
        );

    public WebRequest prepareGetKUVOCategoryItemValuesRequest(string categoryItemId) =>
        Get(
            ApiKNZTWorkingEnviroment,
            $"auth/productOfferingAPI/v2/productOffering?managerId={msisdn}&categoryId={categoryItemId}&type=kuvo&status&limit=0&count=10&channelId=kuvo",
            X("youth", "davuzezed_v2")
        );

    public WebRequest prepareGetKUVOProductsRequest(string package1, string package2) =>
        SearchBundles(X("youth", "davuzezed_v2"), "", "$.id=" + package1, "$.id=" + package2, "$.relatedParty.id=" + msisdn);

    public WebRequest prepareGetProductWhenCouponIsAppliedRequest(string productId, string couponId) =>
        Get(ApiKNZTWorkingEnviroment, $"auth/paymentVoucherAPI/paymentVoucher/{couponId}/productOffering/{productId}", X("youth", "kuvo"));

    /// <summary>Remembers a pair of packages. Their product must have been found.</summary>
    public WebRequest prepareSaveBundleCombination(
        int smsMinIndex,
        int dataIndex,
        yourKuvoData requestedKUVOData,
        string selectedPackageType
    ) =>
        Post(
            ApiKNZTWorkingEnviroment,
            $"auth/productOfferingAPI/v2/productOffering",
            X("youth", "kuvo").With("Content-Type", "application/json;charset=UTF-8"),
            SavedCombination(requestedKUVOData, smsMinIndex, dataIndex, selectedPackageType)
        );

    public WebRequest prepareCheckForOverrideBundles(string productIdTryingToActivate) =>
        SearchReplaced(X("youth", "davuzezed_v2"), productIdTryingToActivate);

    public WebRequest prepareActivateBundle(string productID, string productCategory) =>
        SalesOrder(X("kuvo", "kuvo"), [Kuvo(productID, "active", productCategory)]);

    /// <summary>With a coupon every bundle is ordered as a weekly one.</summary>
    public WebRequest prepareActivateBundleWithCoupon(string productID, string productCategory, string couponID) =>
        SalesOrder(X("kuvo", "kuvo"), [Kuvo(productID, "active", "weekly")], Voucher(couponID));

    public WebRequest prepareReplaceBundle(string existingProductID, string newProductID) =>
        SalesOrder(X("kuvo", "kuvo"), [Kuvo(existingProductID, "active", "kuvo_weekly"), Kuvo(newProductID, "inactive", "kuvo_weekly")]);

    public WebRequest prepareReplaceBundleWithCoupon(string existingProductID, string newProductID, string couponID) =>
        SalesOrder(
            X("kuvo", "kuvo"),
            [Kuvo(existingProductID, "active", "kuvo_weekly"), Kuvo(newProductID, "inactive", "kuvo_weekly")],
            Voucher(couponID)
        );

    // ---- ready-made bundles and personal offers

    public WebRequest prepareGetHeroByIdList(string category) =>
        Get(
            ApiKNZTWorkingEnviroment,
            $"auth/productOfferingAPI/v2/productOffering?limit=0&count=10&relatedPartyId={msisdn}&type=&categoryId={category}",
            None.With("X-Source-System", "youth").With("x-source-operator", "davuzezed_v2").With("X-Source-country-code", selectedLanguage)
        );

    public WebRequest prepareGetHeroCoupons() =>
        Get(
            ApiKNZTWorkingEnviroment,
            $"auth/paymentVoucherAPI/paymentVoucher?redeemerId={msisdn}&channelId=youth&category=coupon_filter&type=zonki",
            None.With("X-Source-System", "youth").With("x-source-operator", "youth").With("kn-country-code", "al")
        );

    public WebRequest prepareGetHeroCVMOffers() =>
        Get(
            ApiKNZTWorkingEnviroment,
            $"auth/productOfferingAPI/v2/productOffering?relatedPartyId={msisdn}&categoryId=cvm&limit=0&count=10&type=&sort",
            X("youth", "youth").With("kn-country-code", "al")
        );

    public WebRequest prepareGetHeroBundleByVoucherID(string voucherID, string productID) =>
        Get(
            ApiKNZTWorkingEnviroment,
            $"auth/paymentVoucherAPI/paymentVoucher/{voucherID}/productOffering/{productID}",
            XLower("youth", "kuvo").With("kn-country-code", "al")
        );

    public WebRequest prepareGetHeroKUVOBundleOverwrite(string productID) =>
        SearchReplaced(
            None.With("X-Source-System", "youth").With("x-source-operator", "davuzezed_v2").With("X-Source-CountryCode", selectedLanguage),
            productID
        );

    public WebRequest prepareHeroActivateBundle(string productID, string name, string desc, string status, string type, string category) =>
        SalesOrder(Hero, [Offering(productID, "", "", status, type, category)]);

    public WebRequest prepareHeroActivateCVMBundle(
        string productID,
        string name,
        string desc,
        string status,
        string type,
        string category
    ) => SalesOrder(Hero, [Offering(productID, "", "", status, type, category)], version: "2.0.0");

    /// <param name="activeProductID">The bundle to activate.</param>
    /// <param name="inactiveProductID">The bundle held now.</param>
    public WebRequest prepareHeroReplaceBundle(string activeProductID, string inactiveProductID) =>
        SalesOrder(
            Hero,
            [
                Offering(activeProductID, FillerName, FillerText, "inactive", "value", "kuvo_weekly"),
                Offering(inactiveProductID, SecondFillerName, SecondFillerText, "active", "value", "kuvo_weekly"),
            ]
        );

    /// <inheritdoc cref="prepareHeroReplaceBundle"/>
    public WebRequest prepareHeroReplaceCVMBundle(
        string activeProductID,
        string activeProductCategory,
        string inactiveProductID,
        string inactiveProductCategory
    ) =>
        SalesOrder(
            Hero,
            [Kuvo(activeProductID, "inactive", activeProductCategory), Kuvo(inactiveProductID, "active", inactiveProductCategory)],
            version: "2.0.0"
        );

    // ---- roaming and add-ons

    public WebRequest prepareGetPromotionalProduct1() =>
        Get(
            ApiKNZTWorkingEnviroment,
            $"enterprise-resources/public/product/product-offerings?manager-id={msisdn}&status=&type=&sort=&offset=0&count=100",
            X("selfcare", "mivra", selectedLanguage)
        );

    public WebRequest prepareActivatePromotionalProduct1(string productID, string productCategory, string actionCode, string productDesc) =>
        Post(
            ApiKNZTWorkingEnviroment,
            $"enterprise-resources/public/order/sales-orders/",
            X("selfcare", "mivra"),
            Tree(
                ("parts.customer-account.ids[0].$", msisdn),
                ("parts.line-items[0].product-offerings[0].@actionCode", actionCode),
                ("parts.line-items[0].product-offerings[0].desc", productDesc),
                ("parts.line-items[0].product-offerings[0].ids[0].$", productID),
                ("parts.line-items[0].product-offerings[0].categories[0].$", productCategory)
            )
        );

    // ---- what they share

    Headers Hero => XLower("kuvo", "kuvo").With("X-Source-CountryCode", selectedLanguage);

    static Json Kuvo(string id, string status, string category) => Offering(id, FillerName, FillerText, status, "activate", category);

    WebRequest SearchBundles(Headers headers, string fields, params string[] queries) =>
        Post(
            ApiKNZTWorkingEnviroment,
            $"auth/productOfferingAPI/v2/productOffering/search",
            headers,
            Search(count: 1, limit: 10, sorting: "", queries, fields)
        );

    /// <summary>Asks which bundles a purchase would replace.</summary>
    WebRequest SearchReplaced(Headers headers, string productId) =>
        SearchBundles(headers, "$.relatedProductOffering", "$.relatedParty.id=" + msisdn, "$.id=" + productId);

    Json SavedCombination(yourKuvoData packages, int smsMinIndex, int dataIndex, string packageType)
    {
        static Json Found(Json? offer) =>
            offer is { Kind: JsonKind.Object } ? offer : throw new ArgumentException("This combination has not been loaded.");
        static Json Id(string value) =>
            Json.Array([
                Json.Object(("schemeAgencyName", Json.Null), ("schemeID", Json.Null), ("schemeName", Json.Null), ("value", value)),
            ]);
        static Json Category(string value) => Json.Array([Json.Object(("listHierarchyId", "1"), ("value", value))]);
        Json Package(Json? package, string category, string name, string desc, string status) =>
            Json.Object(
                ("_links", Json.Null),
                ("category", Category(category)),
                ("desc", desc),
                ("id", Id(Found(package)["id"][0]["value"])),
                ("name", name),
                ("status", status),
                ("type", packageType),
                ("version", Json.Null)
            );

        var pair = Found(packages.productsList?[smsMinIndex, dataIndex]?[0]);
        return Tree(
            ("_links", Json.Null),
            ("category", Category(packageType)),
            ("created", Json.Null),
            ("createdBy", Json.Null),
            ("desc", pair["desc"].Text),
            ("hierarchy", Json.Null),
            ("id", Id(pair["id"][0]["value"])),
            ("lastActivityDate", Json.Null),
            ("lastModified", Json.Null),
            ("lastModifiedBy", Json.Null),
            ("name", FillerName),
            ("parts.channel", Json.Null),
            ("parts.geographicalPlace", Json.Null),
            ("parts.lineItem", Json.Null),
            ("parts.marketSegment", Json.Null),
            ("parts.price[0].characteristic", Json.Null),
            ("parts.price[0].chargeFrequency", Json.Null),
            ("parts.price[0].finalPrice.currencyId", Json.Null),
            ("parts.price[0].finalPrice.value", 2200),
            ("parts.price[0].id", Json.Null),
            ("parts.price[0].originalPrice", Json.Null),
            ("parts.price[0].priceValue", Json.Null),
            ("parts.price[0].text", Json.Null),
            ("parts.price[0].type", Json.Null),
            ("parts.price[0].unitOfMeasure", "Lekë"),
            (
                "parts.productOfferingCatalogue",
                Json.Array(
                    Package(
                        packages.dataPackagesList?[dataIndex],
                        packages.dataCategoryName,
                        "Internet (MB)",
                        "KUVO 3GB Monthly",
                        "Internet (MB)"
                    ),
                    Package(
                        packages.smsMinPackagesList?[smsMinIndex],
                        packages.smsMinCategoryName,
                        "Kuvo Min Sms 500 Monthly",
                        "Kuvo Min Sms 500 Monthly",
                        "SMS kombëtare ndërkombetare"
                    )
                )
            ),
            ("parts.productOfferingRatingSummary", Json.Null),
            ("parts.productOfferingTerm", Json.Null),
            ("parts.specification._links", Json.Null),
            ("parts.specification.category", Json.Null),
            ("parts.specification.characteristicsValue", Json.Array()),
            ("parts.specification.desc", Json.Null),
            ("parts.specification.id", Json.Null),
            ("parts.specification.name", Json.Null),
            ("parts.specification.status", Json.Null),
            ("parts.specification.type", Json.Null),
            ("productSupport", Json.Null),
            ("relatedParty[0].id", Id(msisdn)),
            ("relatedProductOffering[0]._links", Json.Null),
            ("relatedProductOffering[0].category", Json.Null),
            ("relatedProductOffering[0].desc", "bundle_description"),
            ("relatedProductOffering[0].id", Id("KNPlimo")),
            ("relatedProductOffering[0].name", SecondFillerName),
            ("relatedProductOffering[0].status", Json.Null),
            ("relatedProductOffering[0].type", Json.Null),
            ("roles", Json.Null),
            ("shortDescription", ""),
            ("status", "selected"),
            ("type", "recharge"),
            ("url", Json.Null),
            ("validityPeriod.fromDate.date", Json.Null),
            ("validityPeriod.fromDate.dateString", Json.Null),
            ("validityPeriod.toDate.date", Json.Null),
            ("validityPeriod.toDate.dateString", Json.Null),
            ("version", Json.Null)
        );
    }
}
