/*
 * Builds the requests by which customers keep a profile, look through goods and buy from one
 * another. Profiles are read, created and patched under the customer's msisdn, and the creation
 * sends fixed sample values beside the placeholder names from the settings. Searches over the
 * goods get their body from MarketSearch, while the customer's own transactions go through the
 * shared Search. A purchase is a sales order with a single line, handed to SendSalesOrder. Mind
 * the argument order: the public searches take limit before count, the body builders count before
 * limit, and since both are int the compiler will not notice a swap.
 */
using Ovra.Engine;

namespace Ovra.Backend;

/// <summary>The marketplace between customers: profiles, looking around and buying. Here count is the size of a page and limit its number.</summary>
public sealed partial class HttpCollections
{
    // ---- profiles

    public WebRequest prepareGetUserProfile() =>
        Get(
            ApiKNZTWorkingEnviroment,
            $"auth/customerSystemUserAccountAPI/v2/customerSystemUserAccount/{msisdn}",
            X("youth", "marketplace", selectedLanguage)
        );

    /// <summary>The first profile holds placeholders until the customer fills it in.</summary>
    public WebRequest prepareCreateUserProfile() =>
        Post(
            ApiKNZTWorkingEnviroment,
            $"auth/customerSystemUserAccountAPI/v2/customerSystemUserAccount",
            X("youth", "marketplace", selectedLanguage),
            Tree(
                ("roles.holder[0].id", Id(msisdn)),
                ("roles.holder[0].name", from.Settings.PlaceholderFirstName + " " + from.Settings.PlaceholderFamilyName),
                ("roles.holder[0].type", "Consumer Party"),
                ("roles.holder[0].individualName.firstName", from.Settings.PlaceholderFirstName),
                ("roles.holder[0].individualName.familyName", from.Settings.PlaceholderFamilyName),
                ("roles.holder[0].birthDate.date", "04/02/1999"),
                ("roles.holder[0]._links[0].self.href", "image url"),
                ("roles.holder[0].contactPoint[0].id.value", msisdn),
                ("roles.holder[0].contactPoint[0].preferred.indicator", false),
                ("roles.holder[0].contactPoint[0].postal.town", "Tirane"),
                ("roles.holder[0].contactPoint[0].postal.country", "United Kingdom"),
                ("roles.holder[0].contactPoint[0].postal.county", "City")
            )
        );

    /// <param name="userRequestedMsisdn">The number that others are shown, which may be another than the customer's own.</param>
    /// <param name="privacyIndicator">"true" or "false".</param>
    public WebRequest prepareUpdateUserProfile(
        string profileID,
        string name,
        string birthdate,
        string userRequestedMsisdn,
        string profilePictureUrl,
        string privacyIndicator,
        string location
    ) =>
        Patch(
            ApiKNZTWorkingEnviroment,
            $"auth/customerSystemUserAccountAPI/v2/customerSystemUserAccount/{msisdn}",
            X("youth", "marketplace", selectedLanguage).With("Content-Type", "application/json;charset=UTF-8"),
            Json.Array([
                Tree(
                    ("op", "replace"),
                    ("path", "/customerSystemUserAccount"),
                    ("value.id", Id(profileID)),
                    ("value.type", "nonpartner"),
                    ("value.status", "active"),
                    ("value.roles.holder[0].id", Id(userRequestedMsisdn)),
                    ("value.roles.holder[0].name", name),
                    ("value.roles.holder[0].type", "Consumer Party"),
                    ("value.roles.holder[0].individualName", Json.Object()),
                    ("value.roles.holder[0].birthDate.date", birthdate),
                    ("value.roles.holder[0]._links[0].self.href", profilePictureUrl),
                    ("value.roles.holder[0].contactPoint[0].id", Json.Object()),
                    ("value.roles.holder[0].contactPoint[0].preferred.indicator", TruthOf(privacyIndicator)),
                    ("value.roles.holder[0].contactPoint[0].postal.town", location),
                    (
                        "value.parts.specification.characteristic.characteristicsValue",
                        Json.Array(
                            Json.Object(("characteristicName", "customer_type"), ("value", "1")),
                            Json.Object(("characteristicName", "class_of_service"), ("value", "COSPPlimo")),
                            Json.Object(("characteristicName", "tariff_plan"), ("value", "Plimo"))
                        )
                    )
                ),
            ])
        );

    /// <summary>
    /// Finds a profile by its holder through the query, whereas prepareGetUserProfile puts the
    /// customer's own number in the path. The two lookups are not interchangeable:
    /// prepareUpdateUserProfile can send a holder id that differs from msisdn, so a person's holder
    /// id and account number need not agree. The customer who is asking does not appear in this
    /// address.
    /// </summary>
    public WebRequest prepareGetSellerProfile(string sellerID) =>
        Get(
            ApiKNZTWorkingEnviroment,
            $"auth/customerSystemUserAccountAPI/v2/customerSystemUserAccount?holderId={sellerID}",
            X("youth", "marketplace", selectedLanguage)
        );

    // ---- looking around

    public WebRequest prepareGetMarketPlaceBuyCagtegories() => MarketCategories("marketplace_buy");

    /// <summary>
    /// Asks at the same address as the buying categories. What tells the two requests apart is the
    /// role given to X, so the role text must stay exact; a wrong one would still compile and be
    /// sent.
    /// </summary>
    public WebRequest prepareGetMarketPlaceSellCagtegories() => MarketCategories("marketplace_sell");

    /// <summary>
    /// Paging is fixed to page 0 with 20 entries, and there is no parameter for a further page, so
    /// a caller cannot reach a twenty-first category through this method. The role goes to X
    /// unchecked and does not appear in the address. Both public methods return this request as it
    /// is, so a change to the paging or the address affects buying and selling alike.
    /// </summary>
    WebRequest MarketCategories(string role) =>
        Get(
            ApiKNZTWorkingEnviroment,
            $"auth/productOfferingAPI/v2/productOffering?relatedPartyId={msisdn}&limit=0&count=20",
            X("youth", role, selectedLanguage)
        );

    /// <param name="qyeryID">A category, a sub-category, or "all" for the whole market.</param>
    public WebRequest prepareGetProductsByCategoryOrSubCategory(string qyeryID, int limit, int count) =>
        Post(
            ApiKNZTWorkingEnviroment,
            $"auth/productOfferingAPI/v2/productOffering/search",
            X("youth", "marketplace_buy", selectedLanguage),
            MarketSearch(count, limit, "$.category.id=" + qyeryID, "$.status=active", "$.relatedParty.id=" + msisdn)
        );

    /// <summary>
    /// A single product is fetched by a search too, so the reply has to be read as a search result.
    /// With productId "55" the conditions are the id 55 and the customer as related party, on page
    /// 0 with a size of 10. Unlike the category search it sets no condition on the status, so the
    /// request does not itself leave out things that are no longer active.
    /// </summary>
    public WebRequest prepareGetProductDetails(string productId) =>
        Post(
            ApiKNZTWorkingEnviroment,
            $"auth/productOfferingAPI/v2/productOffering/search",
            X("youth", "marketplace_buy", selectedLanguage),
            MarketSearch(10, 0, "$.id=" + productId, "$.relatedParty.id=" + msisdn)
        );

    /// <summary>
    /// Two people take part: the seller is the provider of the goods, and the related party is the
    /// customer who is looking. Putting msisdn in the provider's place would ask for the customer's
    /// own goods instead. statusType goes into its condition unchecked. The paging arguments change
    /// places on the way to MarketSearch: a call with limit 2 and count 20 gives a pagination of
    /// count 20 and limit 2, which is the third page of twenty if the first is page 0.
    /// </summary>
    public WebRequest prepareGetSellerProduts(string statusType, string sellerID, int limit, int count) =>
        Post(
            ApiKNZTWorkingEnviroment,
            $"auth/productOfferingAPI/v2/productOffering/search",
            X("youth", "marketplace_buy", selectedLanguage),
            MarketSearch(count, limit, "$.roles.provider.id=" + sellerID, "$.status=" + statusType, "$.relatedParty.id=" + msisdn)
        );

    /// <summary>The customer's own things: "active", "sold" or "bought".</summary>
    public WebRequest prepareGetTransactionHistory(string statusType, int limit, int count) =>
        Post(
            ApiKNZTWorkingEnviroment,
            $"auth/productOfferingAPI/v2/productOffering/search",
            X("youth", "marketplace", selectedLanguage),
            Search(count, limit, "", ["$.category.id=transactions", "$.status=" + statusType, "$.relatedParty.id=" + msisdn])
        );

    /// <summary>A search as the shop window writes it, conditions first.</summary>
    static Json MarketSearch(int count, int limit, params string[] queries) =>
        Json.Object(
            ("queries", Conditions(queries)),
            (
                "queryOptions",
                Json.Object(
                    ("fields", Json.Null),
                    ("filter", ""),
                    ("pagination", Json.Object(("count", count), ("limit", limit))),
                    ("sorting", "")
                )
            )
        );

    // ---- buying

    /// <param name="paymentType">"kcoins" or "credit"; the price is in that unit.</param>
    public WebRequest prepareBuyProductMP(string productId, string productType, string productCategory, string paymentType, string price) =>
        SendSalesOrder(
            X("youth", "marketplace", selectedLanguage),
            Tree(
                ("parts.channel.id", Id("marketplace", "string")),
                ("parts.customerAccount.id", Id(msisdn)),
                ("parts.lineItem[0].productOffering[0].id", Id(productId)),
                ("parts.lineItem[0].productOffering[0].name", "Marketplace Product"),
                ("parts.lineItem[0].productOffering[0].type", productType),
                ("parts.lineItem[0].productOffering[0].category", Id(productCategory)),
                ("parts.totalPrice.type", paymentType),
                ("parts.totalPrice.finalPrice.value", price),
                ("parts.totalPrice.finalPrice.currencyId", "ALL")
            )
        );
}
