/*
 * Builds the requests for a customer's coins: the account and its history, the rewards shop,
 * tasks, interests and gifts. A method puts msisdn and selectedLanguage, as they stand at the time
 * of the call, into the address, headers or body and returns a WebRequest; replies are read
 * elsewhere. Shop searches and the interests search pass through Rewards, which puts the
 * customer's condition first, and the two task updates share Challenge. Favouriting and activating
 * take a coupon as Json and send an altered copy of it, whereas submitting interests alters the
 * list it is given.
 */
using Ovra.Engine;

namespace Ovra.Backend;

/// <summary>The coins that customers collect: account and history, the rewards shop, tasks, interests and gifts of coins.</summary>
public sealed partial class HttpCollections
{
    public WebRequest prepareRewardGetUserProfile() =>
        Get(ApiKNZTWorkingEnviroment, $"auth/loyaltyAccountAPI/v2/loyaltyAccount/{msisdn}", Kn("ovra", "reward"));

    /// <summary>
    /// The number limits and the texts go into the query as given, with fieldsToSort sent under the
    /// name fields. There is no paging arithmetic here, so a caller that wants more history asks
    /// again with other numbers.
    /// </summary>
    public WebRequest prepareRewardGetHistory(string type, string sort, string fieldsToSort, int count, int limit) =>
        Get(
            ApiKNZTWorkingEnviroment,
            $"auth/loyaltyAccountAdjustment/v2/loyaltyAccountAdjustment?loyaltyAccountId={msisdn}&type={type}&count={count}&limit={limit}&sort={sort}&fields={fieldsToSort}",
            Kn("ovra", "reward")
        );

    // ---- the rewards shop; here count is the page and limit its size

    /// <summary>Every search for rewards begins with the customer.</summary>
    Json Rewards(int count, int limit, params string[] queries) => Search(count, limit, "", ["$.redeemerId=" + msisdn, .. queries]);

    /// <summary>The categories are the same whatever is asked for.</summary>
    public WebRequest prepareRewardGetCategories(string category, string channelId, string type) =>
        Post(
            ApiKNZTWorkingEnviroment,
            $"auth/paymentVoucherAPI/paymentVoucher/search",
            X("ovra", "reward", selectedLanguage),
            Rewards(0, 10, "$.type=reward", "$.channelId=ovra", "$.category=category")
        );

    /// <summary>
    /// The category condition is fixed to coupon, and category_id travels as the id condition. With
    /// "7" the conditions are, in order, the redeemer, type reward, channel ovra, category coupon,
    /// id 7 and version 2. The country header is fixed to al here, so selectedLanguage has no part
    /// in this call.
    /// </summary>
    public WebRequest prepareRewardGetProductsPerCategory(string category_id, int count, int limit) =>
        Post(
            ApiKNZTWorkingEnviroment,
            $"auth/paymentVoucherAPI/paymentVoucher/search",
            X("ovra", "reward").With("kn-country-code", "al"),
            Rewards(count, limit, "$.type=reward", "$.channelId=ovra", "$.category=coupon", "$.id=" + category_id, "$.version=2")
        );

    public WebRequest prepareRewardGetFavouriteProducts(int count, int limit) =>
        Post(
            ApiKNZTWorkingEnviroment,
            $"auth/paymentVoucherAPI/paymentVoucher/search",
            X("ovra", "reward", selectedLanguage),
            Rewards(count, limit, "$.type=reward", "$.channelId=ovra", "$.category=favourites")
        );

    /// <summary>Sends the coupon with the opposite heart. The given one stays as it is: whether the heart changes, the reply decides.</summary>
    public WebRequest prepareRewardAddRemoveFavourites(Json partnerCoupon) =>
        Patch(
            ApiKNZTWorkingEnviroment,
            $"auth/paymentVoucherAPI/paymentVoucher/{partnerCoupon["id"][0]["value"]}",
            X("ovra", "reward", selectedLanguage),
            Changed(
                partnerCoupon,
                ("status", partnerCoupon["status"].Text == "favourite" ? "unfavourite" : "favourite"),
                ("name", ""),
                ("desc", ""),
                ("parts.productOffering[0].name", ""),
                ("parts.productOffering[0].desc", ""),
                ("parts.productOffering[0].type", "")
            )
        );

    public WebRequest prepareRewardGetGift() =>
        Post(
            ApiKNZTWorkingEnviroment,
            $"auth/paymentVoucherAPI/paymentVoucher/search",
            X("ovra", "reward", selectedLanguage),
            Rewards(10, 0, "$.type=reward", "$.channelId=ovra", "$.category=gift")
        );

    /// <summary>
    /// Goes to the public address instead of the auth one, with a fixed country code in place of
    /// selectedLanguage. The body still names the customer, because Rewards adds the redeemer to
    /// whatever conditions it receives.
    /// </summary>
    public WebRequest prepareRewardGetFilters() =>
        Post(
            ApiKNZTWorkingEnviroment,
            $"public/paymentVoucherAPI/paymentVoucher/search",
            X("ovra", "reward").With("kn-country-code", "al"),
            Rewards(10, 0, "$.type=reward", "$.channelId=ovra", "$.category=filters")
        );

    /// <summary>
    /// The scanned code passes through Ordered before it becomes the id condition, and the category
    /// qr separates this search from the coupon lists.
    /// </summary>
    public WebRequest prepareRewardGetCouponCode(string qrCode) =>
        Post(
            ApiKNZTWorkingEnviroment,
            $"auth/paymentVoucherAPI/paymentVoucher/search",
            X("ovra", "reward", selectedLanguage),
            Rewards(0, 10, "$.id=" + Ordered(qrCode), "$.type=reward", "$.channelId=ovra", "$.category=qr", "$.version=2")
        );

    public WebRequest prepareRewardCreateQRCode(string couponCode) =>
        Post(
            ApiKNZTWorkingEnviroment,
            $"auth/documentAPI/v2/document",
            X("ovra", "reward", selectedLanguage),
            QrDocument("96240899", "96240899", couponCode)
        );

    /// <summary>
    /// When the product has no id of its own, Ordered is run on the offering's id and its result
    /// dropped. The call therefore counts for what Ordered itself does with that id, and must not
    /// be removed as a statement without use.
    /// </summary>
    public WebRequest prepareRewardActivateProduct(Json product)
    {
        // A code may come without an id of its own beside that of its offering.
        if (product["id"][0]["value"].Text == "")
            Ordered(product["parts"]["productOffering"][0]["id"][0]["value"]);
        // Both descriptions are blanked in the copy that Changed makes, so the caller's product
        // keeps its texts and can still be shown afterwards.
        return Post(
            ApiKNZTWorkingEnviroment,
            $"auth/processPaymentVoucherAPI/v2/processPaymentVoucher/redeem",
            X("ovra", "reward", selectedLanguage),
            Changed(product, ("desc", ""), ("parts.productOffering[0].desc", ""))
        );
    }

    /// <summary>
    /// Shares the whole path of an ordinary product, so a change to prepareRewardActivateProduct
    /// reaches promotional ones too.
    /// </summary>
    public WebRequest prepareRewardActivatePromotionalProduct(Json product) => prepareRewardActivateProduct(product);

    // ---- tasks

    public WebRequest prepareRewardGetChallenges() =>
        Get(
            ApiKNZTWorkingEnviroment,
            $"auth/customerRequestAPI/v2/customerRequest?customerId={msisdn}&type=reward&id=all",
            Kn("challenge", "youth", null).With("X-Source-CountryCode", selectedLanguage)
        );

    /// <summary>
    /// The id is sent twice, in the address and in the body. Starting and redeeming put to the same
    /// address and differ in the status, here "start" and there "completed", and in the language
    /// header, which is added here alone.
    /// </summary>
    public WebRequest prepareRewardStartChallenge(string challengeID) =>
        Put(
            ApiKNZTWorkingEnviroment,
            $"auth/customerRequestAPI/v2/customerRequest/{challengeID}",
            Kn("challenge", "reward", null).With("X-Source-CountryCode", selectedLanguage),
            Challenge(challengeID, "start")
        );

    public WebRequest prepareRewardRedeemChallenge(string challengeID) =>
        Put(
            ApiKNZTWorkingEnviroment,
            $"auth/customerRequestAPI/v2/customerRequest/{challengeID}",
            Kn("challenge", "reward"),
            Challenge(challengeID, "completed")
        );

    /// <summary>The backend knows a task by its id; the rest is the same for all of them.</summary>
    Json Challenge(string id, string status)
    {
        // Amounts travel as text: Amount("coins", "300") gives a characteristic whose value is the
        // string 300, with type and description present but empty.
        static Json Amount(string name, string value) =>
            Json.Object(("characteristicName", name), ("value", value), ("type", ""), ("description", ""));
        // The names are paths, so the two that begin with category[0] fill one and the same entry.
        // Of the values, the id, the status and the customer's number vary; coins 300 and progress
        // 0 go out on completion just as on the start.
        return Tree(
            ("id", Id(id, "")),
            ("name", "Activate a Davuzezed bundle"),
            ("desc", ""),
            ("type", "challenges"),
            ("category[0].value", "davuzezed"),
            ("category[0].listHierarchyId", "2"),
            ("status", status),
            ("parts.specification.characteristicsValue", Json.Array(Amount("coins", "300"), Amount("progress", "0"))),
            ("relatedParty[0].id", Id(msisdn, "Related Party ID"))
        );
    }

    // ---- interests

    public WebRequest prepareRewardGetPreferences() =>
        Post(
            ApiKNZTWorkingEnviroment,
            $"auth/customerPreference/v2/customerPreference/search",
            X("ovra", "reward", selectedLanguage),
            Rewards(0, 10, "$.type=reward", "$.channelId=ovra", "$.category=preferences")
        );

    /// <param name="preferences">A list of interests as received; they lose their names.</param>
    public WebRequest prepareRewardSubmitPreferences(Json preferences)
    {
        // This writes into the caller's own entries, unlike Changed, which leaves its argument
        // alone. A screen that still needs the names has to read them before this call. An empty
        // list passes through and is sent as empty.
        foreach (var preference in preferences)
            preference["name"] = "";
        // The key in the address and the id in the body are the same for each customer, and
        // relatedParty is null, so within address and body the preferences are the one part that
        // varies.
        return Patch(
            ApiKNZTWorkingEnviroment,
            $"auth/customerPreference/v2/customerPreference/PREFERENCES_KEY",
            X("ovra", "reward", selectedLanguage),
            Tree(
                ("_links", Json.Null),
                ("id[0].value", "aaaa"),
                ("id[0].schemeID", Json.Null),
                ("id[0].schemeName", "CustomerPreference ID"),
                ("id[0].schemeAgencyName", "Korvanet"),
                ("name", "Reward Preferences"),
                ("desc", Json.Null),
                ("type", "reward"),
                ("category[0].value", "preferences"),
                ("category[0].listHierarchyId", "Customer Preference Category Code"),
                ("status", "active"),
                ("version", Json.Null),
                ("created", Json.Null),
                ("createdBy", Json.Null),
                ("lastModified", Json.Null),
                ("lastModifiedBy", Json.Null),
                ("validityPeriod", Json.Null),
                ("lastActivityDate", Json.Null),
                ("details", Json.Null),
                ("relatedPreference", preferences),
                ("parts", Json.Null),
                ("relatedParty", Json.Null)
            )
        );
    }

    // ---- coins for a friend

    public WebRequest prepareRewardGetTransferKCoinsConfigs() =>
        Get(
            ApiKNZTWorkingEnviroment,
            $"auth/serviceAccountAdjustmentAPI/v2/serviceAccountAdjustment?relatedPartyId={msisdn}&senderId={msisdn}",
            Kn("ovra", "reward")
        );

    /// <param name="product">The chosen way of giving, with the receiver filled in.</param>
    public WebRequest prepareRewardPostShareKcoinsTransaction(Json product) =>
        Post(ApiKNZTWorkingEnviroment, $"auth/serviceAccountAdjustmentAPI/v2/serviceAccountAdjustment", Kn("ovra", "reward"), product);
}
