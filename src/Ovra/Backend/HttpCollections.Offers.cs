/*
 * Lists a customer's bundles and builds the orders that activate them or replace others. An offer
 * becomes an item through StandardItem or RecommendedItem, both of which end in PortfolioItem, and
 * PortfolioOrder wraps the items into one order and addresses it. Replacing needs the reply that
 * named the bundles in the way: the new offer goes first with the action add, followed by a delete
 * item for each entry of that reply's productOfferingQualification.
 */
using Ovra.Engine;
using Ovra.Values;

namespace Ovra.Backend;

/// <summary>How an offer of the portfolio is paid; the names are sent.</summary>
public enum PaymentMethod
{
    /// <summary>
    /// PortfolioItem writes the member with ToString, so airtime is sent as the text "airtime"
    /// under payment_methods. Renaming a member, even in case, changes the message. A number cast
    /// to this type without a member of its own would go out as digits.
    /// </summary>
    airtime,
    loan,
    bill,
}

/// <summary>The offers portfolio: standard offers for everybody and recommended ones for this customer.</summary>
public sealed partial class HttpCollections
{
    public WebRequest prepareGetPortofolioBundles() =>
        Get(
            Eu2WorkingEnviroment,
            $"digitalProductRecommendation/v1/digitalProductRecommendation?recommendationType=Davuzezed&relatedParty.id={msisdn}&relatedParty.role=subscriber",
            Kn("youth", "youth").With("Accept", "application/json")
        );

    /// <summary>
    /// The empty text before the unit leaves it as offered, for example "Leke"; the overwriting
    /// order puts a space there and sends " Leke".
    /// </summary>
    public WebRequest prepareActivatePortofolioStandardOffer(Json standardPackageJsonObject, PaymentMethod paymentMethod) =>
        PortfolioOrder(standardPackageJsonObject["channel"], [StandardItem(standardPackageJsonObject, paymentMethod, "")]);

    /// <param name="pendingOverwritePackageJsonObject">The reply that named the bundles to be replaced.</param>
    public WebRequest prepareOverwritePortofolioStandardOffer(
        Json standardPackageJsonObject,
        Json pendingOverwritePackageJsonObject,
        PaymentMethod paymentMethod
    ) =>
        PortfolioOrder(
            standardPackageJsonObject["channel"],
            [
                StandardItem(standardPackageJsonObject, paymentMethod, " "),
                .. pendingOverwritePackageJsonObject["productOfferingQualification"]
                    .Select(replaced =>
                        PortfolioItem(
                            replaced,
                            "delete",
                            paymentMethod,
                            Json.Object(("unit", " Leke"), ("value", 0)),
                            ("Category", "Paketa shtesë"),
                            ("paymentToken", "creditcard payment token"),
                            ("paymentTokenType", "default/token"),
                            ("type", "standard")
                        )
                    ),
            ],
            // The backend's own spelling of this item. Whole tokens are exchanged, so that no content can change.
            text => text.Replace("\" Leke\",\"value\":0}", "\" Leke\",\"value\": 0 }").Replace("\"default/token\"", "\"default\\/token\"")
        );

    /// <summary>
    /// The channel is taken from inside the first item of the recommendation, while a standard
    /// offer has it at the top level.
    /// </summary>
    public WebRequest prepareActivatePortofolioPegaOffer(Json recommendationPegaPackageJsonObject, PaymentMethod paymentMethod) =>
        PortfolioOrder(
            recommendationPegaPackageJsonObject["item"][0]["channel"],
            [RecommendedItem(recommendationPegaPackageJsonObject, paymentMethod)]
        );

    /// <param name="pendingOverwritePegaPackageJsonObject">The reply that named the bundles to be replaced.</param>
    public WebRequest prepareOverWritePortofolioPegaOffer(
        Json recommendationPegaPackageJsonObject,
        Json pendingOverwritePegaPackageJsonObject,
        PaymentMethod paymentMethod
    ) =>
        PortfolioOrder(
            recommendationPegaPackageJsonObject["channel"],
            [
                RecommendedItem(recommendationPegaPackageJsonObject, paymentMethod),
                .. pendingOverwritePegaPackageJsonObject["productOfferingQualification"]
                    .Select(replaced =>
                        PortfolioItem(
                            replaced,
                            "delete",
                            paymentMethod,
                            Json.Object(("value", "1000"), ("unit", "Lekë")),
                            ("Category", "Main Bundle"),
                            ("type", "recommendation"),
                            ("RecommendationIssue", "Acquisitions"),
                            ("RecommendationGroup", "PortIn")
                        )
                    ),
            ]
        );

    /// <summary>
    /// Of the channel list the first entry's id is used. The optional spelling works on the
    /// finished text of the whole order, not on its Json.
    /// </summary>
    WebRequest PortfolioOrder(Json channel, Json[] items, Func<string, string>? spelling = null)
    {
        // The order is written out here because a spelling needs text. Its replacements match the
        // exact output, unit before value and no blanks: " Leke","value":0} is found, but with the
        // two members in the other order nothing would match and the text would go out unchanged.
        var order = ProductOrder(channel[0]["id"], items, category: "offers").Write();
        // Without a spelling the written order is sent as it is.
        return Request(
            "POST",
            Eu2WorkingEnviroment.hostName,
            $"tmf-api/productOrderingManagement/v4/productOrder",
            Bearer(Eu2WorkingEnviroment.client_token)
                .With("x-source-system", "youth")
                .With("x-source-operator", "myoffers")
                .With("Accept", "application/json"),
            spelling?.Invoke(order) ?? order,
            Tail.Language | Tail.ContentType
        );
    }

    /// <summary>An offer without a price is not ordered.</summary>
    static Json StandardItem(Json offer, PaymentMethod method, string beforeUnit)
    {
        var category = Last(offer["category"], "categoryType", "category");
        // With two final prices of 100 and then 80, the 80 is ordered. If there is no final price,
        // Last gives Json.Missing and not null, so the next indexer has an object to work on.
        var price = Last(offer["digitalProductOfferingPrice"], "priceType", "final")["price"];
        // The category's id becomes the name of a characteristic and the category's name its
        // value: id "Category" with name "Paketa shtesë" gives a characteristic called Category.
        return PortfolioItem(
            offer,
            "add",
            method,
            Json.Object(("unit", beforeUnit + price["unit"]), ("value", NumberOf(price["value"]))),
            (category["id"], category["name"]),
            ("type", "standard")
        );
    }

    static Json RecommendedItem(Json offer, PaymentMethod method)
    {
        // Prices and categories come from the first item alone, but PortfolioItem takes the id and
        // name of the order item from the top level of the offer.
        var item = offer["item"][0];
        Json Category(string kind) => Last(item["category"], "@referredType", kind);
        var price = Last(item["offering"]["productPrice"], "priceType", "final")["price"]["taxIncludedAmount"];
        // A bonus may come without one.
        var amount = Figures.Read(price["value"]) is { } figure ? figure : price["value"];
        // The amount goes out as text, unlike the standard offer's, which passes through NumberOf.
        // When Figures.Read finds no figure, the value is sent as it came, so this step does not
        // turn the offer down.
        return PortfolioItem(
            offer,
            "add",
            method,
            Json.Object(("value", amount.Text), ("unit", price["unit"].Text)),
            (Category("category")["id"], Category("category")["name"]),
            ("type", "recommendation"),
            ("RecommendationIssue", Category("RecommendationIssue")["name"]),
            ("RecommendationGroup", Category("RecommendationGroup")["name"])
        );
    }

    /// <summary>
    /// Common shape of added and deleted items. The payment method comes first among the
    /// characteristics, then the caller's pairs in the order given, and the price object is placed
    /// unchanged under taxIncludedAmount.
    /// </summary>
    static Json PortfolioItem(
        Json offer,
        string action,
        PaymentMethod method,
        Json price,
        params (string Name, string Value)[] characteristics
    ) =>
        OrderItem(
            Ordered(offer["id"]),
            action,
            (
                "product",
                Tree(
                    ("name", offer["name"].Text),
                    (
                        "productCharacteristic",
                        Json.Array([
                            Json.Object(("name", "payment_methods"), ("value", method.ToString())),
                            .. characteristics.Select(c => Json.Object(("name", c.Name), ("value", c.Value))),
                        ])
                    ),
                    ("productPrice[0].price.taxIncludedAmount", price)
                )
            )
        );

    /// <summary>Of several entries of one kind the last one counts.</summary>
    static Json Last(Json list, string member, string kind) => list.LastOrDefault(entry => entry[member] == kind) ?? Json.Missing;
}
