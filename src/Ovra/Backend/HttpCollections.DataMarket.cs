using Ovra.Engine;

namespace Ovra.Backend;

/// <summary>Data as goods: buying and selling it among customers, giving bundles away, and donations.</summary>
public sealed partial class HttpCollections
{
    /// <summary>The customer's coins and what a megabyte is worth today.</summary>
    public WebRequest prepareGetDailyRate() =>
        Get(
            ApiKNZTWorkingEnviroment,
            $"auth/loyaltyAccountAPI/v2/loyaltyAccount?type=game&customerAccountId={msisdn}",
            X("youth", "game", selectedLanguage)
        );

    // ---- buying

    public WebRequest prepareGetbBuyCagtegories() =>
        Get(
            ApiKNZTWorkingEnviroment,
            $"auth/productOfferingAPI/v2/productOffering?limit=1&count=10&relatedPartyId={msisdn}",
            X("youth", "videdevizor_buy", selectedLanguage)
        );

    /// <param name="limit">The page's number, from "0".</param>
    public WebRequest prepareGetBuyProductsByCagtegoryId(string categoryID, string limit) =>
        Post(
            ApiKNZTWorkingEnviroment,
            $"auth/productOfferingAPI/v2/productOffering/search",
            X("youth", "videdevizor_buy", selectedLanguage),
            Search(
                10,
                NumberOf(limit),
                "+$.validityPeriod.fromDate.date|+$.validityPeriod.toDate.date|+$.parts.price.finalPrice.value",
                ["$.category.id=" + categoryID, "$.parts.price.finalPrice.value>0", "$.status=active", "$.relatedParty.id<>" + msisdn]
            )
        );

    public WebRequest prepareGetBuyProductById(string productId, string categoryID) =>
        Post(
            ApiKNZTWorkingEnviroment,
            $"auth/productOfferingAPI/v2/productOffering/search",
            X("youth", "videdevizor_buy", selectedLanguage),
            Search(
                10,
                0,
                "+$.price",
                ["$.category.id=" + categoryID, "$.id=" + productId, "$.price>0", "$.status=active", "$.relatedParty.id<>" + msisdn]
            )
        );

    public WebRequest prepareBuyTheProduct(string productId, string categoryID) =>
        SalesOrder(X("youth", "videdevizor", selectedLanguage), [Offering(productId, "100 MB", "100 MB", "active", "", categoryID)]);

    // ---- selling

    public WebRequest prepareGetPredefinedProductsToSell() =>
        Get(
            ApiKNZTWorkingEnviroment,
            $"auth/productOfferingAPI/v2/productOffering?limit=1&count=10&categoryId=SELL&relatedPartyId={msisdn}",
            X("youth", "videdevizor_sell", selectedLanguage)
        );

    /// <summary>What the customer has on sale.</summary>
    public WebRequest prepareGetMarketTransfers() =>
        Post(
            ApiKNZTWorkingEnviroment,
            $"auth/productOfferingAPI/v2/productOffering/search",
            X("youth", "videdevizor_sell", selectedLanguage),
            Search(10, 0, "+$.price", ["$.category.id=transactions", "$.status=active", "$.relatedParty.id=" + msisdn])
        );

    /// <param name="serviceBalanceType">"data", or "balance" for the credit.</param>
    public WebRequest prepareGetAvailableBalanceToSell(string serviceBalanceType) =>
        Get(
            ApiKNZTWorkingEnviroment,
            $"auth/serviceBalanceAPI/v2/serviceBalance?serviceIdType=msisdn&serviceBalanceType={serviceBalanceType}&status&limit=0&count=1&serviceId={msisdn}",
            X("youth", "videdevizor", selectedLanguage)
        );

    public WebRequest prepareSellProduct(
        string selectedSellProductIdToSend,
        string selectedSellProductAmountToShowOnCofirmation,
        string selectedSellProductShortDescToSend,
        string selectedSellProductIdValueToSend,
        string selectedSellProductPriceToSend
    ) =>
        Post(
            ApiKNZTWorkingEnviroment,
            $"auth/productOfferingAPI/v2/productOffering",
            X("youth", "videdevizor_sell", selectedLanguage),
            Tree(
                ("name", selectedSellProductIdToSend),
                ("desc", selectedSellProductAmountToShowOnCofirmation),
                ("shortDescription", selectedSellProductShortDescToSend),
                ("type", "activate"),
                ("category[0].value", selectedSellProductIdValueToSend),
                ("category[0].listHierarchyId", "1"),
                ("relatedParty[0]", DataSeller("")),
                ("parts.price[0].text", ""),
                ("parts.price[0].unitOfMeasure", "Coin"),
                ("parts.price[0].finalPrice.value", NumberOf(selectedSellProductPriceToSend)),
                ("parts.price[0].finalPrice.currencyId", "K-Coin")
            )
        );

    public WebRequest prepareSellCancelProduct(
        string selectedSellProductIdToSend,
        string selectedSellProductAmountToShowOnCofirmation,
        string selectedSellProductShortDescToSend,
        string selectedSellProductIdValueToSend
    ) =>
        Patch(
            ApiKNZTWorkingEnviroment,
            $"auth/productOfferingAPI/v2/productOffering/{selectedSellProductIdValueToSend}",
            X("youth", "videdevizor", selectedLanguage),
            Tree(
                ("id", Id(selectedSellProductIdValueToSend, "Product Offering ID")),
                ("name", selectedSellProductIdToSend),
                ("desc", selectedSellProductAmountToShowOnCofirmation),
                ("shortDescription", selectedSellProductShortDescToSend),
                ("type", "activate"),
                ("category[0].value", "tm_sell"),
                ("category[0].listHierarchyId", "1"),
                ("status", "canceled"),
                ("relatedParty[0]", DataSeller("photo_url"))
            )
        );

    Json DataSeller(string desc) =>
        Json.Object(("id", Id(msisdn, "Related Party ID")), ("name", from.Settings.PlaceholderFirstName), ("desc", desc));

    // ---- giving

    public WebRequest prepareGetFreeProductsVidedEvizor() =>
        Get(
            ApiKNZTWorkingEnviroment,
            $"auth/productOfferingAPI/v2/productOffering?limit=10&count=0&categoryId=free&relatedPartyId={msisdn}",
            X("youth", "videdevizor_transfer").With("Cache-Control", "no-cache")
        );

    public WebRequest prepareGetPremiumProductsVidedEvizor() =>
        Get(
            ApiKNZTWorkingEnviroment,
            $"auth/productOfferingAPI/v2/productOffering?limit=0&count=10&categoryId=premium&relatedPartyId={msisdn}",
            X("youth", "videdevizor_transfer").With("Cache-Control", "no-cache")
        );

    public WebRequest prepareGetTransferHistoryVidedEvizor() =>
        Get(
            ApiKNZTWorkingEnviroment,
            $"auth/serviceAccountAdjustmentAPI/v2/serviceAccountAdjustment?receiverId={msisdn}",
            X("youth", "videdevizor_transfer")
        );

    public WebRequest prepareGetTransferLimitsVidedEvizor() =>
        Get(
            ApiKNZTWorkingEnviroment,
            $"auth/serviceAccountAdjustmentAPI/v2/serviceAccountAdjustment?fields=transfer_limits&type=transfer_limits&receiverId={msisdn}",
            X("youth", "videdevizor_transfer")
        );

    /// <summary>The backend finds the bundle by its name; the order says "free" for premium ones too.</summary>
    public WebRequest prepareTransferVidedEvizor(string productId, string receiverMsisdn, string category) =>
        Post(
            ApiKNZTWorkingEnviroment,
            $"auth/serviceAccountAdjustmentAPI/v2/serviceAccountAdjustment",
            X("youth", "videdevizor_transfer"),
            Tree(
                ("name", productId),
                ("desc", ""),
                ("type", "transfer"),
                ("category[0].value", "free"),
                ("category[0].listHierarchyId", "Korvanet"),
                ("status", "completed"),
                ("details.adjustmentAmount.value", "300"),
                ("roles.sender.id", Id(msisdn, "Sender ID")),
                ("roles.receiver.id", Id(receiverMsisdn, "Reciever ID")),
                ("parts.triggeredBy.id", Id("youth", "TriggeredBy ID")),
                ("parts.productOffering[0].id", Id("bundle_id", "string")),
                ("parts.productOffering[0].name", "100 MB + 100MB"),
                ("parts.productOffering[0].desc", ""),
                ("parts.productOffering[0].type", "activate/recharge"),
                ("parts.productOffering[0].category[0].value", "free"),
                ("parts.productOffering[0].category[0].listHierarchyId", "123")
            )
        );

    /// <param name="historyType">"BOUGHT", "SOLD", or "" for what was given.</param>
    public WebRequest prepareGetProductsHistory(string historyType) =>
        Get(
            ApiKNZTWorkingEnviroment,
            $"auth/serviceAccountAdjustmentAPI/v2/serviceAccountAdjustment?receiverId={msisdn}&fields={historyType}",
            X("youth", "videdevizor_transfer").With("Cache-Control", "no-cache")
        );

    // ---- donations

    public WebRequest prepareGetDonationsList() =>
        Get(
            ApiKNZTWorkingEnviroment,
            $"auth/productOfferingAPI/v2/productOffering?channelId=youth&limit=1&count=10&relatedPartyId={msisdn}&status=active",
            X("youth", "donation", selectedLanguage)
        );

    public WebRequest prepareGetDonationDetails(string donationId) =>
        Get(
            ApiKNZTWorkingEnviroment,
            $"auth/productOfferingAPI/v2/productOffering/{donationId}?channelId=youth&relatedPartyId={msisdn}&channelId=youth",
            X("youth", "donation", selectedLanguage)
        );

    public WebRequest prepareDonate(string donationId, string donatedAmount) =>
        Post(
            ApiKNZTWorkingEnviroment,
            $"auth/customerInteractionAPI/v2/customerInteraction",
            X("youth", "donation", selectedLanguage),
            Tree(
                ("name", "Donation"),
                ("desc", "Donation"),
                ("type", "donation"),
                ("category[0].listHierarchyId", "1"),
                ("category[0].listName", "Customer Interaction List Name"),
                ("category[0].value", "donation"),
                ("status", ""),
                ("details.reason.reasonCode", "donation"),
                ("details.reason.reasonText", donationId),
                ("details.reason.cataegory.listHierarchyId", "1"),
                ("details.reason.cataegory.value", "token"),
                ("roles.initiator.id", Id(msisdn, "Initiator Party ID")),
                ("parts.event[0].name", "Donated"),
                ("parts.event[0].desc", donatedAmount),
                ("parts.event[0].type", "donation"),
                ("parts.event[0].category[0].value", "donation"),
                ("parts.event[0].category[0].listHierarchyId", "1")
            )
        );
}
