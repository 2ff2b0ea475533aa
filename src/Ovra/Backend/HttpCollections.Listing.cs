/*
 * Builds the requests that put goods up for sale, change a listing and upload pictures. The three
 * sell methods bring their arguments into one shape through Listing, with Traits for the
 * characteristics and PriceList for the prices where these come as text, and SendListing posts the
 * result. An update builds its own body and patches the listing by id. Pictures go separately
 * through UploadToMarketplace; a listing holds just their addresses. The seller is msisdn, read at
 * the time of the call.
 */
using Avalonia.Media.Imaging;
using Ovra.Engine;

namespace Ovra.Backend;

/// <summary>One coupon of a digital batch that is put up for sale.</summary>
public readonly record struct digitalCouponDetails(string couponCode, string couponSerial);

/// <summary>The selling side of the marketplace: listing goods, changing a listing, pictures.</summary>
public sealed partial class HttpCollections
{
    // ---- new listings

    /// <param name="paymentMethods">Price entries as JSON, separated by commas.</param>
    public WebRequest prepareSellPhysicalProducts(
        string productName,
        string productDesc,
        string geographicalPlace,
        string categoryID,
        string subCategoryID,
        List<string> imageUrls,
        string formOfContact,
        string paymentMethods,
        bool isKorvanetProduct,
        string korvanetBundleName,
        List<string> tags
    ) =>
        SendListing(
            "marketplace_sell",
            Listing(
                productName,
                productDesc,
                "physical",
                categoryID,
                subCategoryID,
                formOfContact,
                geographicalPlace,
                Traits(imageUrls, isKorvanetProduct ? korvanetBundleName : null, tags),
                PriceList(paymentMethods)
            )
        );

    /// <param name="paymentMethods">Price entries as JSON, separated by commas.</param>
    public WebRequest prepareSellDigitalProducts(
        string productName,
        string productDesc,
        string geographicalPlace,
        string categoryID,
        string subCategoryID,
        IReadOnlyList<digitalCouponDetails> digitalCouponsDetails,
        string formOfContact,
        string paymentMethods,
        bool isKorvanetProduct,
        string korvanetBundleName,
        List<string> imageUrls,
        List<string> tags
    )
    {
        // Checked before anything is built, because each coupon becomes a line item and a batch
        // without one would be a listing with nothing to hand over.
        if (digitalCouponsDetails.Count == 0)
            throw new ArgumentException("A digital batch holds at least one coupon.");
        // The product_type "batch" is put ahead of the common traits, and the coupons go in as
        // parts.lineItem: two coupons give two active items, each with its own code and serial.
        // Physical goods and data offers pass no coupons, and Listing then leaves that member out.
        // Prices that cannot be parsed throw here, before a request exists.
        return SendListing(
            "marketplace_sell",
            Listing(
                productName,
                productDesc,
                "digital",
                categoryID,
                subCategoryID,
                formOfContact,
                geographicalPlace,
                [("product_type", "batch"), .. Traits(imageUrls, isKorvanetProduct ? korvanetBundleName : null, tags)],
                PriceList(paymentMethods),
                Json.Array(
                    digitalCouponsDetails.Select(coupon =>
                        Json.Object(
                            ("status", "active"),
                            (
                                "characteristicsValue",
                                Characteristics(("coupon_code", coupon.couponCode), ("coupon_serial", coupon.couponSerial))
                            )
                        )
                    )
                )
            )
        );
    }

    /// <summary>Sells a data offer of the operator for coins.</summary>
    public WebRequest prepareSellKorvanetProducts(
        string productName,
        string productDesc,
        string categoryID,
        string subCategoryID,
        List<string> tags,
        string kcoinsPrice
    ) =>
        SendListing(
            "marketplace",
            Listing(
                productName,
                productDesc,
                "korvanet",
                categoryID,
                subCategoryID,
                msisdn,
                "Tirane",
                Traits([], null, tags),
                Json.Array([
                    Tree(
                        ("text", ""),
                        ("unitOfMeasure", "KCoins"),
                        ("originalPrice.value", NumberOf(kcoinsPrice)),
                        ("originalPrice.currencyId", "KCoins"),
                        ("finalPrice.value", NumberOf(kcoinsPrice)),
                        ("finalPrice.currencyId", "KCoins"),
                        ("priceValue.discount", "token"),
                        ("priceValue.discountPrice.value", 0),
                        ("priceValue.discountPrice.currencyId", "KCoins")
                    ),
                ])
            )
        );

    /// <summary>
    /// The operator is used in the headers alone: marketplace_sell for a customer's own goods,
    /// marketplace for a data offer. The content type is set here with its charset, as it is for an
    /// update.
    /// </summary>
    WebRequest SendListing(string @operator, Json listing) =>
        Post(
            ApiKNZTWorkingEnviroment,
            $"auth/productOfferingAPI/v2/productOffering",
            X("youth", @operator, selectedLanguage).With("Content-Type", "application/json;charset=UTF-8"),
            listing
        );

    // The dates are fixed: the backend stamps a listing itself.
    Json Listing(
        string name,
        string desc,
        string type,
        string categoryID,
        string subCategoryID,
        string contact,
        string town,
        IEnumerable<(string Name, string Value)> characteristics,
        Json prices,
        Json? coupons = null
    ) =>
        Tree(
            ("name", name),
            ("desc", desc),
            ("type", type),
            ("category", CategoryLevels(categoryID, subCategoryID)),
            ("status", "Active"),
            ("created.value", "04/11/2020 06:00"),
            ("createdBy.value", contact),
            ("validityPeriod.toDate.date", "00.04:22:34"),
            ("lastActivityDate.value", "04/11/2020 20:59"),
            ("relatedParty[0].id[0]", ListingOwner),
            ("parts.geographicalPlace[0].name", town),
            ("parts.specification.characteristicsValue", Characteristics(characteristics)),
            ("parts.lineItem", coupons ?? Json.Missing),
            ("parts.price", prices),
            ("parts.shortDescription", "")
        );

    /// <summary>
    /// Shared by new listings and updates, so both name the same owner. It is built anew from
    /// msisdn at each read and therefore follows a change of customer.
    /// </summary>
    Json ListingOwner => Json.Object(("value", msisdn), ("schemeName", "Related Party ID"), ("schemeAgencyName", "Korvanet"));

    /// <summary>
    /// The level is told by listHierarchyId and not by position: "1" marks the category and "2" the
    /// subcategory. Both entries are sent even if an id is empty.
    /// </summary>
    static Json CategoryLevels(string categoryID, string subCategoryID) =>
        Json.Array(
            Json.Object(("value", categoryID), ("listHierarchyId", "1")),
            Json.Object(("value", subCategoryID), ("listHierarchyId", "2"))
        );

    /// <summary>
    /// Takes pairs written out in the call as well as a ready sequence such as that of Traits, and
    /// keeps their order. The pair coupon_code and AB12 becomes an object with characteristicName
    /// coupon_code and value AB12.
    /// </summary>
    static Json Characteristics(params IEnumerable<(string Name, string Value)> pairs) =>
        Json.Array(pairs.Select(pair => Json.Object(("characteristicName", pair.Name), ("value", pair.Value))));

    /// <param name="bundle">The operator's bundle that is for sale, if it is one.</param>
    static IEnumerable<(string Name, string Value)> Traits(List<string> imageUrls, string? bundle, List<string> tags)
    {
        // The names count from one while the list counts from zero: two pictures give img1Url and
        // img2Url. The order of the list decides the numbers, and an empty list gives no entry.
        for (var i = 0; i < imageUrls.Count; i++)
            yield return ($"img{i + 1}Url", imageUrls[i]);
        // The physical and digital sell methods pass null unless isKorvanetProduct is set, so a
        // bundle name given with other goods is dropped before it gets here.
        if (bundle != null)
            yield return ("bundle_id", bundle);
        // The tags share one characteristic: music and sport are sent as music|sport. Without tags
        // the characteristic is left out.
        if (tags.Count > 0)
            yield return ("tags", string.Join('|', tags));
    }

    /// <summary>The price list with the given entries, or an argument error when they are no JSON.</summary>
    static Json PriceList(string entries) =>
        Json.Read($"[{entries}]") is { Exists: true } list ? list : throw new ArgumentException("The prices are not written as JSON.");

    // ---- own listings

    /// <summary>Changes, cancels or marks as sold.</summary>
    /// <param name="paymentMethods">Price entries as JSON, separated by commas.</param>
    public WebRequest prepareUpdateMarketPlaceProduct(
        string productID,
        string productName,
        string productDesc,
        string productType,
        string geographicalPlace,
        string categoryID,
        string subCategoryID,
        List<string> tags,
        string paymentMethods,
        string status
    )
    {
        // Describes one way to sort: a label, a direction, and a description made of a sign and
        // the path of the field. DESC goes with minus and ASC with plus, so change direction and
        // sign together.
        static Json Sort(string value, string type, string description) =>
            Json.Object(("characteristicName", "sort"), ("value", value), ("type", type), ("description", description));
        // The product id is needed twice, in the address and in the body. Tags are written here
        // under the name "tag" and are sent even when the list is empty, unlike the "tags" of a
        // new listing. PriceList puts the entries between square brackets, so two objects
        // separated by a comma are read as one array; entries that cannot be read throw before
        // Patch is called. Cancelling or marking as sold is a matter of status, and still takes
        // the other fields.
        return Patch(
            ApiKNZTWorkingEnviroment,
            $"auth/productOfferingAPI/v2/productOffering/{productID}",
            X("youth", "marketplace", selectedLanguage).With("Content-Type", "application/json;charset=UTF-8"),
            Tree(
                ("id[0].value", productID),
                ("id[0].schemeName", "Product Offering ID"),
                ("id[0].schemeAgencyName", "Korvanet"),
                ("name", productName),
                ("desc", productDesc),
                ("type", productType),
                ("category", CategoryLevels(categoryID, subCategoryID)),
                ("status", status),
                // The backend keeps who made a listing, and when; these only fill the places.
                ("created.value", "18/12/2020 10:58"),
                ("createdBy.value", "00000000"),
                ("roles.provider.id[0].value", "00000000000000000000000000000000"),
                ("relatedParty[0].id[0]", ListingOwner),
                ("parts.geographicalPlace[0].name", geographicalPlace),
                (
                    "parts.specification.characteristicsValue",
                    Json.Array([
                        .. Characteristics(("tag", string.Join('|', tags)), ("product_type", "single")),
                        Json.Object(("characteristicName", "product_sponsor")),
                        Sort("Date", "DESC", "-$.validityPeriod.fromDate.date"),
                        Sort("Price", "DESC", "-$.parts.price.finalPrice.value"),
                        Sort("Date", "ASC", "+$.validityPeriod.fromDate.date"),
                        Sort("Seller", "ASC", "+$.createdBy.value"),
                        Sort("Price", "ASC", "+$.parts.price.finalPrice.value"),
                        Sort("Seller", "DESC", "-$.createdBy.value"),
                        Sort("creation_date", "DESC", "-$.created.value"),
                        Sort("creation_date", "ASC", "+$.created.value"),
                    ])
                ),
                ("parts.price", PriceList(paymentMethods))
            )
        );
    }

    // ---- pictures

    public WebRequest prepareMarketPlaceUploadProductImage(string productID, List<Bitmap> imageTextures, ImageType imageType) =>
        UploadToMarketplace(productID, "product", imageTextures, imageType);

    /// <summary>
    /// Differs from a product's picture in the document type and in whose id is given, here the
    /// profile's.
    /// </summary>
    public WebRequest prepareMarketPlaceUploadProfileImage(string profileID, List<Bitmap> imageTextures, ImageType imageType) =>
        UploadToMarketplace(profileID, "profile", imageTextures, imageType);

    /// <summary>
    /// Sends the pictures with three form fields. The id is the customer who uploads, while
    /// relatedPartyId is the product or profile that the pictures belong to; the two must not be
    /// swapped. Upload is given the host name and not the environment, so the Authorization header
    /// is made here from the environment's client_token, which must be present by then.
    /// </summary>
    WebRequest UploadToMarketplace(string owner, string documentType, List<Bitmap> pictures, ImageType type) =>
        Upload(
            ApiKNZTWorkingEnviroment.hostName,
            $"auth/documentAPI/v2.1/document",
            X("youth", "marketplace").With("Authorization", "Bearer " + ApiKNZTWorkingEnviroment.client_token),
            Tail.Language,
            pictures,
            type,
            ("id", msisdn),
            ("relatedPartyId", owner),
            ("documentType", documentType)
        );
}
