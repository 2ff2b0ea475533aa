/*
 * Builds the requests for collecting hearts, spending them on prizes, opening a box and pairing by
 * QR code. A prize found through prepareGetHeartProducts is handed to prepareRedeemHearts, and a
 * scanned code to prepareRedeemValentineQRPromo. These two and prepareRedeemRedBox end in
 * RedeemVoucher, which posts a voucher to one address, so they differ in headers and in how much
 * of the voucher they fill in. The customer is taken from msisdn at the time of the call.
 */
using Ovra.Engine;

namespace Ovra.Backend;

/// <summary>The heart boxes: hearts collected, prizes for them, the box itself and the match by QR code.</summary>
public sealed partial class HttpCollections
{
    /// <summary>Asked in one language and as one version of the app, whatever the customer has.</summary>
    public WebRequest prepareServiceBalanceForValentine() =>
        Get(
            ApiKNZTWorkingEnviroment,
            $"enterprise-resources/public/service/service-balances/",
            X("youth", "mivra").With("Accept-Language", "al").With("X-Application-Version", "9.0.1"),
            Tail.ContentType
        );

    /// <summary>
    /// The balance is looked up by the customer's number in the path, so msisdn must be known
    /// before this is called; no language is handed to Kn here.
    /// </summary>
    public WebRequest prepareGetHeartsAmount() =>
        Get(ApiKNZTWorkingEnviroment, $"auth/loyaltyAccountAPI/v2/loyaltyAccount/{msisdn}", Kn("love_box", "reward"));

    /// <summary>
    /// Each condition names a voucher field by its path from the root $ and the value wanted there.
    /// Together they ask for one voucher id, limited to reward coupons of the love_box channel for
    /// this customer. The elements of the answer are what prepareRedeemHearts expects.
    /// </summary>
    public WebRequest prepareGetHeartProducts() =>
        Post(
            ApiKNZTWorkingEnviroment,
            $"auth/paymentVoucherAPI/paymentVoucher/search",
            X("love_box", "reward", selectedLanguage),
            Search(
                count: 0,
                limit: 10,
                sorting: "",
                [
                    "$.redeemerId=" + msisdn,
                    "$.type=reward",
                    "$.channelId=love_box",
                    "$.category=coupon",
                    "$.id=8983BB8912273302E053020011AC0BA8",
                ]
            )
        );

    /// <param name="product">A prize as the search gave it.</param>
    public WebRequest prepareRedeemHearts(Json product) => RedeemVoucher(Kn("love_box", "reward"), product);

    /// <summary>Opens a box. The backend wants the whole voucher, also where it says nothing.</summary>
    public WebRequest prepareRedeemRedBox(string status, string id)
    {
        // One fixed day fills the places for dates in this voucher, so no clock is read and two
        // calls with the same arguments and customer give the same body. Being a constant, it can
        // be used by the static helpers below, which capture nothing.
        const string day = "2015-04-01";
        // Writes an identifier in the voucher's form: first the value, then the name of its
        // scheme. The schemeID is an explicit null, since Json.Null keeps the member in the body
        // where Json.Missing would leave it out; the other helpers use null for the same reason.
        static Json Scheme(string value, string name) =>
            Json.Object(("value", value), ("schemeID", Json.Null), ("schemeName", name), ("schemeAgencyName", "Korvanet"));
        // Midnight on the fixed day, that is 2015-04-01T00:00:00, for the members that hold a
        // moment and not a bare date.
        static Json Moment() => Json.Object(("value", day + "T00:00:00"), ("format", Json.Null));
        // Takes the date as an argument because the offering's toDate is sent with an empty one,
        // while the other dates use the fixed day.
        static Json Date(string date) => Json.Object(("dateString", Json.Null), ("date", date));
        // Begins and ends on the same day; used for the voucher and again for its pin.
        static Json Period() => Json.Object(("fromDate", Date(day)), ("toDate", Date(day)));
        static Json Price() => Json.Object(("value", ""), ("currencyID", Json.Null), ("currencyCodeListVersionID", Json.Null));

        // The arguments land in different places: status on the voucher itself, id as the product
        // offering in parts. The voucher's own id is sent with an empty value, so the box is
        // identified by the offering and by the redeemer, who is msisdn. The members set to
        // Json.Null are part of what the backend expects; removing one changes the shape of the
        // voucher.
        return RedeemVoucher(
            Kn("ovra", "love_box"),
            Tree(
                ("id[0]", Scheme("", "Payment Voucher ID")),
                ("name", ""),
                ("desc", ""),
                ("type", "mysterybox"),
                ("category[0].value", "token"),
                ("category[0].listHierarchyId", "bundle"),
                ("status", status),
                ("version", Json.Null),
                ("created", Moment()),
                ("createdBy", Scheme("korvanet", "UserID")),
                ("lastModified", Moment()),
                ("lastModifiedBy", Scheme("korvanet.agent", "UserID")),
                ("validityPeriod", Period()),
                ("lastActivityDate", Moment()),
                ("details.serialNumberId", Scheme("Voucher Serial Number", "")),
                ("details.voucherValue", Json.Null),
                ("details.reasonCode", Json.Null),
                ("relatedPaymentVoucher", Json.Null),
                ("roles.redeemer.id[0]", Scheme(msisdn, "Party Role id")),
                ("roles.redeemer.name", Json.Null),
                ("roles.redeemer.desc", Json.Null),
                ("roles.redeemer.type", Json.Null),
                ("roles.redeemer.category", Json.Null),
                ("roles.redeemer.status", Json.Null),
                ("roles.redeemer._links", Json.Null),
                ("roles.manager", Json.Null),
                ("roles.agent", Json.Null),
                ("relatedParty", Json.Null),
                (
                    "parts.channel[0]",
                    Tree(
                        ("id[0]", Scheme("selfcare", "Channel ID")),
                        ("name", "Mivra"),
                        ("desc", "Mivra"),
                        ("type", "digital"),
                        ("category[0].value", "token"),
                        ("category[0].listHierarchyId", "mobile"),
                        ("status", Json.Null),
                        ("_links", Json.Null),
                        ("version", Json.Null)
                    )
                ),
                (
                    "parts.pin",
                    Json.Object(
                        ("typeCode", "token"),
                        ("value", ""),
                        ("status", "Active"),
                        ("creationTime", Moment()),
                        ("validityPeriod", Period())
                    )
                ),
                (
                    "parts.productOffering[0]",
                    Tree(
                        ("id[0]", Scheme(id, "Product Offering ID")),
                        ("name", "Bundle Name"),
                        ("desc", "Bundle description"),
                        ("type", "activate"),
                        ("category[0].value", ""),
                        ("category[0].listHierarchyId", ""),
                        ("status", "Active"),
                        ("_links", Json.Null),
                        ("version", "13.0"),
                        ("createdBy", Json.Null),
                        ("fromDate", Date(day)),
                        ("toDate", Date("")),
                        ("priceChargeFrecuency.value", ""),
                        ("priceChargeFrecuency.format", Json.Null),
                        ("priceFinalPrice", Price()),
                        ("priceOriginalPrice", Price()),
                        ("priceText", ""),
                        ("priceType", "")
                    )
                ),
                ("parts.service", Json.Null),
                ("parts.serviceSpecification", Json.Null),
                ("parts.specification", Json.Null),
                ("parts.marketingCampaign", Json.Null)
            )
        );
    }

    // ---- the other half by QR code

    public WebRequest prepareGetValentineQRPromo() =>
        Post(
            ApiKNZTWorkingEnviroment,
            $"auth/documentAPI/v2/document",
            X("youth", "youth").With("kn-country-code", "al"),
            QrDocument("month_of_love", "qr_code", "qr_code", specified: false)
        );

    /// <summary>
    /// The scanned code travels as the id of the product offering, and the redeemer is the customer
    /// who scans it. This voucher is much shorter than that of a box: it has no null members, and
    /// its status is fixed to "generated". The country is passed to Kn as null and the language is
    /// sent under kn-CountryCode instead, so the two settings belong together.
    /// </summary>
    public WebRequest prepareRedeemValentineQRPromo(string qrcode) =>
        RedeemVoucher(
            Kn("youth", "lovebox", country: null).With("kn-CountryCode", selectedLanguage),
            Tree(
                ("name", ""),
                ("desc", ""),
                ("type", "lovebox"),
                ("category[0].listHierarchyId", "bundle"),
                ("category[0].value", "token"),
                ("status", "generated"),
                ("created.value", "2015-04-01T00:00:00"),
                ("roles.redeemer.id[0].value", msisdn),
                ("roles.redeemer.id[0].schemeName", "Party Role id"),
                ("roles.redeemer.id[0].schemeAgencyName", "Korvanet"),
                ("parts.channel[0].id[0].value", "youth"),
                ("parts.channel[0].id[0].schemeAgencyName", "Korvanet"),
                ("parts.channel[0].id[0].schemeName", "Channel ID"),
                ("parts.channel[0].name", "Youth"),
                ("parts.channel[0].desc", "Youth"),
                ("parts.channel[0].type", "digital"),
                ("parts.channel[0].category[0].listHierarchyId", "mobile"),
                ("parts.channel[0].category[0].value", "token"),
                ("parts.productOffering[0].id[0].value", qrcode),
                ("parts.productOffering[0].id[0].schemeAgencyName", "Korvanet"),
                ("parts.productOffering[0].id[0].schemeName", "Product Offering ID")
            )
        );

    /// <summary>
    /// The common end of redeeming a prize, a box or a scanned code. The voucher is posted as the
    /// caller built it, without a check or an added member, so a missing field has to be put right
    /// in the calling method. The headers differ by caller and are therefore a parameter.
    /// </summary>
    WebRequest RedeemVoucher(Headers headers, Json voucher) =>
        Post(ApiKNZTWorkingEnviroment, $"auth/processPaymentVoucherAPI/v2/processPaymentVoucher/redeem", headers, voucher);
}
