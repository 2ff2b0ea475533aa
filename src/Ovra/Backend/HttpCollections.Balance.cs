namespace Ovra.Backend;

/// <summary>Balances, usage, bills and the top-up on a hosted page.</summary>
public sealed partial class HttpCollections
{
    /// <summary>What the balance services take as the country, whatever the language.</summary>
    const string BalanceCountry = "al|3.6.0";

    public WebRequest prepareGetBalanceCheck() =>
        Get(ApiKNZTWorkingEnviroment, $"enterprise-resources/public/service/service-balances/", X("youth", "youth", BalanceCountry));

    public WebRequest prepareGetBalanceCheckDetails() =>
        Get(
            ApiKNZTWorkingEnviroment,
            $"enterprise-resources/public/customer/customer-service-usages?customerAccountId={msisdn}",
            X("selfcare", "mivra", BalanceCountry)
        );

    public WebRequest prepareGetBalanceCheckV2() =>
        Get(
            Eu2WorkingEnviroment,
            $"productsAndServices/v1/activeProductsStatus?product.relatedParty.id={msisdn}&product.relatedParty.role=subscriber&product.id=myPlan",
            Kn("youth", "mivra").With("Accept", "application/json"),
            Tail.Language
        );

    /// <param name="msisdn">The number that owns the box.</param>
    public WebRequest prepareRedeemMysteryBox(string status, string msisdn, string price, string type, string bundle_id) =>
        Post(
            ApiKNZTWorkingEnviroment,
            $"auth/processPaymentVoucherAPI/v2/processPaymentVoucher/redeem",
            Kn("youth", "mysterybox", null),
            Tree(
                ("id[0].value", ""),
                ("id[0].schemeAgencyName", "Korvanet"),
                ("id[0].schemeName", "Payment Voucher ID"),
                ("name", ""),
                ("desc", ""),
                ("type", "mysterybox"),
                ("category[0].listHierarchyId", "bundle"),
                ("category[0].value", "token"),
                ("status", status),
                ("created.value", "2015-04-01T00:00:00"),
                ("createdBy.value", "korvanet"),
                ("createdBy.schemeAgencyName", "Korvanet"),
                ("createdBy.schemeName", "UserID"),
                ("lastModified.value", "2015-04-01T00:00:00"),
                ("lastModifiedBy.value", "korvanet.agent"),
                ("lastModifiedBy.schemeAgencyName", "Korvanet"),
                ("lastModifiedBy.schemeName", "UserID"),
                ("validityPeriod.fromDate.date", "2015-04-01"),
                ("validityPeriod.toDate.date", "2015-04-01"),
                ("lastActivityDate.value", "2015-04-01T00:00:00"),
                ("details.serialNumberId.value", "Voucher Serial Number"),
                ("details.serialNumberId.schemeAgencyName", "Korvanet"),
                ("details.serialNumberId.schemeName", ""),
                ("roles.redeemer.id[0].value", msisdn),
                ("roles.redeemer.id[0].schemeName", "Party Role id"),
                ("roles.redeemer.id[0].schemeAgencyName", "Korvanet"),
                ("parts.channel[0].id[0].value", "youth"),
                ("parts.channel[0].id[0].schemeAgencyName", "Korvanet"),
                ("parts.channel[0].id[0].schemeName", "Channel ID"),
                ("parts.channel[0].name", "Mivra"),
                ("parts.channel[0].desc", "Mivra"),
                ("parts.channel[0].type", "digital"),
                ("parts.channel[0].category[0].listHierarchyId", "mobile"),
                ("parts.channel[0].category[0].value", "token"),
                ("parts.pin.typeCode", "token"),
                ("parts.pin.value", ""),
                ("parts.pin.status", "Active"),
                ("parts.pin.creationTime.value", "2015-04-01T00:00:00"),
                ("parts.pin.validityPeriod.fromDate.date", "2015-04-01"),
                ("parts.pin.validityPeriod.toDate.date", "2015-04-01"),
                ("parts.productOffering[0].id[0].value", bundle_id),
                ("parts.productOffering[0].id[0].schemeAgencyName", "Korvanet"),
                ("parts.productOffering[0].id[0].schemeName", "Product Offering ID"),
                ("parts.productOffering[0].name", "Bundle Name"),
                ("parts.productOffering[0].desc", "Bundle description"),
                ("parts.productOffering[0].type", type),
                ("parts.productOffering[0].category[0].listHierarchyId", ""),
                ("parts.productOffering[0].category[0].value", ""),
                ("parts.productOffering[0].status", "Active"),
                ("parts.productOffering[0].version", "13.0"),
                ("parts.productOffering[0].fromDate.date", "2015-04-01"),
                ("parts.productOffering[0].toDate.date", ""),
                ("parts.productOffering[0].priceChargeFrecuency.value", ""),
                ("parts.productOffering[0].priceFinalPrice.value", ""),
                ("parts.productOffering[0].priceOriginalPrice.value", ""),
                ("parts.productOffering[0].priceText", ""),
                ("parts.productOffering[0].priceType", "")
            )
        );

    // ---- bills

    public WebRequest prepareGetPlanAndCustomerAccountId() =>
        Get(
            ApiKNZTWorkingEnviroment,
            $"enterprise-resources/public/customer/customer-accounts/{msisdn}",
            X("selfcare", "mivra", selectedLanguage)
        );

    public WebRequest prepareGetBills() =>
        Get(
            ApiKNZTWorkingEnviroment,
            $"enterprise-resources/public/payment/customer-bill?holder-id={msisdn}",
            X("selfcare", "mivra", selectedLanguage)
        );

    public WebRequest prepareGetLastBill() =>
        Get(
            ApiKNZTWorkingEnviroment,
            $"enterprise-resources/public/technical/documents/{msisdn}/binary-attachments/lastBill",
            X("selfcare", "mivra", selectedLanguage)
        );

    // ---- top-up on a hosted page

    public WebRequest prepareOnlineRecharge(string rechargeAmount, string receiverMsisdn) =>
        Post(
            ApiKNZTWorkingEnviroment,
            $"enterprise-resources/public/service/service-account-adjustments",
            X("youth", "recharge", selectedLanguage),
            Tree(
                ("type.$", "recharge"),
                ("categories[0].$", ""),
                ("details.adjustment-quantity.$", rechargeAmount),
                ("details.adjustment-quantity.@unit-code", ""),
                ("details.adjustment-quantity.@unit-code-list-id", ""),
                ("roles.sender.ids[0].$", msisdn),
                ("roles.receiver.ids[0].$", receiverMsisdn),
                ("roles.receiver.ids[0].@scheme-name", "receiver party id"),
                ("roles.receiver.ids[0].@scheme-agency-name", "Korvanet"),
                ("parts.triggered-by.ids[0].$", "youth"),
                ("parts.triggered-by.ids[0].@scheme-name", "Party ID"),
                ("parts.triggered-by.ids[0].@scheme-agency-name", "Korvanet")
            )
        );

    public WebRequest prepareGetRechargeHistory() =>
        Get(
            ApiKNZTWorkingEnviroment,
            $"enterprise-resources/public/service/service-balances/?type=onlinerecharge",
            X("youth", "mivra", selectedLanguage)
        );
}
