/*
 * Builds the wheel's three requests, all to the national gateway with the same routing headers.
 * The catalog and the spin share one address and differ only in its type; the confirming order
 * then takes a transaction id and a product id from the caller.
 */
using Ovra.Engine;

namespace Ovra.Backend;

/// <summary>The prize wheel. The backend draws the prize; the app confirms it once the wheel has stopped.</summary>
public sealed partial class HttpCollections
{
    public WebRequest prepareGetWheelCategoriesAndEligibility() =>
        Get(
            ApiKNZTWorkingEnviroment,
            $"tmf-api/productOfferingPurchasing/v4/queryProductRecommendation?relatedPartyId={msisdn}&type=catalog",
            Kn("ovra", "stw")
        );

    public WebRequest prepareGetSpinWheelResult() =>
        Get(
            ApiKNZTWorkingEnviroment,
            $"tmf-api/productOfferingPurchasing/v4/queryProductRecommendation?relatedPartyId={msisdn}&type=spin",
            Kn("ovra", "stw")
        );

    /// <summary>
    /// The product is named by its id alone, and the order is marked "free".
    /// </summary>
    public WebRequest prepareSendSpinWheelResult(string transactionId, string productId) =>
        Post(
            ApiKNZTWorkingEnviroment,
            $"tmf-api/productOrderingManagement/v4/productOrder",
            Kn("ovra", "stw"),
            ProductOrder("OVRA", [OrderItem(transactionId, "add", ("productOffering", Json.Object(("id", productId))))], type: "free")
        );
}
