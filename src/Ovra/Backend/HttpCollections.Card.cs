using Ovra.Engine;

namespace Ovra.Backend;

/// <summary>
/// Saved payment cards and the top-up with them. The cards live at a card processor, which answers only with a token that
/// the operator has issued for exactly one request and its body.
/// </summary>
public sealed partial class HttpCollections
{
    public WebRequest prepareGetCS_CustomerID() =>
        Get(
            Eu2WorkingEnviroment,
            $"csm-api/securityTokenAPI/v2/generateSecurityToken/{msisdn}",
            Kn("youth", "payments", null).With("X-Source-CountryCode", selectedLanguage)
        );

    /// <param name="CS_requestBody">The body that the token is for, in base64.</param>
    public WebRequest prepareGenerateCS_TOKEN(string CS_tokenPurpose, string CS_requestBody, string CS_methodType) =>
        Quietly(
            Post(
                Eu2WorkingEnviroment,
                $"csm-api/securityTokenAPI/v2/generateSecurityToken",
                Kn("youth", CS_tokenPurpose),
                Tree(
                    ("details.requestType", "generate"),
                    ("type", "payments"),
                    ("roles.requestor.id[0].value", msisdn),
                    ("parts.specification.characteristicsValue[0].characteristicName", "body"),
                    ("parts.specification.characteristicsValue[0].value", CS_requestBody),
                    ("parts.specification.characteristicsValue[1].characteristicName", "method"),
                    ("parts.specification.characteristicsValue[1].value", CS_methodType)
                ),
                Tail.Language | Tail.ContentType
            )
        );

    public WebRequest prepareSaveCS_CustomerDataKnzt(string customerToken) =>
        Post(
            Eu2WorkingEnviroment,
            $"csm-api/securityTokenAPI/v2/securityToken/{msisdn}",
            Kn("youth", "payments", null),
            Tree(
                ("id[0].value", msisdn),
                ("name", customerToken),
                ("type", "payments"),
                ("details.externalId.value", customerToken),
                ("details.externalId.schemeID", "PSPId"),
                ("roles.requestor.id[0].value", msisdn)
            ),
            Tail.Language | Tail.ContentType
        );

    public WebRequest prepareTopUpMe(
        string topUpValue,
        string paymentMethodToken,
        string paymentMethodType,
        string relatedPartyRole,
        string relatedPartyId,
        string expiry,
        string threeDS_refernceID,
        string PaymentFail_ID
    ) =>
        Quietly(
            Post(
                Eu2WorkingEnviroment,
                $"payments/v1/payment",
                Kn("youth", "payments", null).With("Accept", "application/json"),
                Tree(
                    ("name", "TopUp Payment"),
                    ("description", "TopUp Payment"),
                    ("authorizationCode", ""),
                    ("correlatorId", ""),
                    ("account.id", msisdn),
                    ("account.@referredType", "subscriber"),
                    ("channel.id", "mivra"),
                    ("channel.href", "Mivra App"),
                    ("payer.id", msisdn),
                    ("payer.role", "subscriber"),
                    ("payer.@referredType", ""),
                    ("totalAmount.unit", "ALL"),
                    ("totalAmount.value", NumberOf(topUpValue)),
                    ("paymentItem[0].id", PaymentFail_ID),
                    ("paymentItem[0].amount.unit", "ALL"),
                    ("paymentItem[0].amount.value", NumberOf(topUpValue)),
                    ("paymentItem[0].item.id", ""),
                    ("paymentItem[0].item.@referredType", "BalanceTopup"),
                    ("paymentMethod.token", paymentMethodToken),
                    ("paymentMethod.tokenType", paymentMethodType),
                    ("paymentMethod.paymentSessionIdentifier", threeDS_refernceID),
                    ("paymentMethod.relatedParty.id", relatedPartyId),
                    ("paymentMethod.relatedParty.role", relatedPartyRole),
                    ("paymentMethod.relatedParty.@referredType", ""),
                    ("paymentMethod.validFor.endDateTime", "2020-11-05")
                ),
                Tail.Language | Tail.ContentType
            )
        );

    // ---- at the card processor

    public WebRequest prepareCreateCustomer_CS(string CustomerID, string CS_AccessToken) =>
        Processor("POST", $"tms/v2/customers", CS_AccessToken, CardCustomerBody(CustomerID));

    /// <summary>Exchanges an encrypted card number for an identifier. The security code stays on the device.</summary>
    public WebRequest prepareCreateInstrumentID(
        string cardCypher,
        string cardType,
        string keyID,
        string expirationMonth,
        string expirationYear,
        string securityCode
    ) =>
        Request(
            "POST",
            from.Settings.TokenisationHost,
            $"cybersource/flex/v1/tokens",
            None.With("User-Agent", "DefaultBrowser"),
            Tree(
                    ("cardInfo.cardNumber", cardCypher),
                    ("cardInfo.expirationMonth", expirationMonth),
                    ("cardInfo.expirationYear", expirationYear),
                    ("cardInfo.cardType", cardType),
                    ("keyId", keyID)
                )
                .Write(),
            Tail.ContentType
        );

    public WebRequest prepareCreateCustomerPaymentInstrument(
        string customerTokenId,
        string CS_AccessToken,
        string instrumentId,
        string expirationMonth,
        string expirationYear,
        string cardType
    ) =>
        Processor(
            "POST",
            $"tms/v2/customers/{customerTokenId}/payment-instruments",
            CS_AccessToken,
            CardBody(instrumentId, expirationMonth, expirationYear, cardType)
        );

    public WebRequest prepareGetCustomerPaymentInstruments(string customerTokenId, string CS_AccessToken) =>
        Processor("GET", $"tms/v2/customers/{customerTokenId}/payment-instruments?offset=0&limit=20", CS_AccessToken);

    public WebRequest prepareUpdateDefaultPaymentMethod(string customerTokenId, string CS_AccessToken, string defaultCardId) =>
        Processor("PATCH", $"tms/v2/customers/{customerTokenId}", CS_AccessToken, DefaultCardBody(customerTokenId, defaultCardId));

    public WebRequest prepareDeletePaymentMethod(string customerTokenId, string CS_AccessToken, string CardId) =>
        Processor("DELETE", $"tms/v2/customers/{customerTokenId}/payment-instruments/{CardId}", CS_AccessToken);

    WebRequest Processor(string verb, Address address, string token, string? body = null) =>
        Request(
            verb,
            from.Settings.ProcessorHost,
            address,
            Bearer(token).With("host", new Uri(from.Settings.ProcessorHost).Host),
            body,
            Tail.ContentType
        );

    // ---- bodies that a token is asked for first: it covers their exact text, so the asking screen takes them from here too

    /// <param name="customerCode">The customer's number, hashed.</param>
    public static string CardCustomerBody(string customerCode) =>
        Tree(("buyerInformation.merchantCustomerID", customerCode), ("clientReferenceInformation.code", "")).Write();

    public static string CardBody(string instrumentId, string expirationMonth, string expirationYear, string cardType) =>
        Tree(
                ("card.expirationMonth", expirationMonth),
                ("card.expirationYear", expirationYear),
                ("card.type", cardType),
                ("instrumentIdentifier.id", instrumentId)
            )
            .Write();

    public static string DefaultCardBody(string customerTokenId, string defaultCardId) =>
        Tree(("buyerInformation.merchantCustomerID", customerTokenId), ("defaultPaymentInstrument.id", defaultCardId)).Write();

    /// <inheritdoc cref="CardCustomerBody"/>
    public static string PayerAuthenticationBody(string customerCode, string customerTokenId) =>
        Tree(("clientReferenceInformation.code", customerCode), ("paymentInformation.customer.customerId", customerTokenId)).Write();

    /// <summary>Asks for the key that a card number is encrypted with.</summary>
    /// <param name="webOrigin">The operator's web site, <see cref="Settings.OperatorWebOrigin"/>.</param>
    public static string CardKeyBody(string webOrigin) =>
        "{\n    \"encryptionType\": \"RsaOaep\",\n    \"targetOrigin\": " + ((Json)webOrigin).Write() + "\n}";
}
