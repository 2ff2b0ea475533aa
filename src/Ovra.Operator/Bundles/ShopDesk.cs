/*
 * Shows, prices and sells the shop's bundles, with or without a coupon. The constructor maps many
 * request names to a few shared handlers. Products come from Catalogue, coupons from CouponDesk,
 * and IsOffered decides who may have a product, both when Offers lists it and when Sell takes the
 * order. Price hands out an id that ends in WithCoupon; Sell recognises that ending and then
 * demands a usable coupon. Sell makes all its checks first and changes the customer only
 * afterwards.
 */
using System.Text.Json.Nodes;

namespace Ovra.Operator.Bundles;

/// <summary>The bundle shop: packages to combine, ready-made bundles and personal offers, with and without a coupon.</summary>
sealed class ShopDesk
{
    /// <summary>Ends the id under which a bundle is ordered with a coupon.</summary>
    const string WithCoupon = "-COUPON";
    /// <summary>
    /// The special offer shows only while DataLeft is below this; with exactly 5120 left it does
    /// not.
    /// </summary>
    const int LowMb = 5120;

    readonly LocalOperator local;
    readonly CouponDesk coupons;

    public ShopDesk(LocalOperator local, CouponDesk coupons)
    {
        this.local = local;
        this.coupons = coupons;
        local.On("prepareGetKUVOCategoryItemValuesRequest", Packages);
        local.On("prepareGetKUVOProductsRequest", FindPair);
        local.On("prepareSaveBundleCombination", Save);
        local.On("prepareGetHeroByIdList", call => call["category"] == "kuvo_hero" ? Offers(call, Catalogue.Heroes) : null);
        local.On("prepareGetKUVOSpecialOffer", call => Offers(call, Catalogue.Special));
        local.On("prepareGetHeroCVMOffers", call => Offers(call, Catalogue.Upgrade));
        local.On("prepareGetProductWhenCouponIsAppliedRequest", call => Price(call, call["productId"], call["couponId"]));
        local.On("prepareGetHeroBundleByVoucherID", call => Price(call, call["productID"], call["voucherID"]));
        local.On("prepareCheckForOverrideBundles", call => Replaced(call, call["productIdTryingToActivate"]));
        local.On("prepareGetHeroKUVOBundleOverwrite", call => Replaced(call, call["productID"]));

        // These orders name no bundle to replace, so a running bundle of the same family stops
        // them.
        foreach (
            var name in (string[])
                ["prepareActivateBundle", "prepareActivateBundleWithCoupon", "prepareHeroActivateBundle", "prepareHeroActivateCVMBundle"]
        )
            local.On(name, call => Sell(call, call["productID"], replacedId: null));
        foreach (var name in (string[])["prepareReplaceBundle", "prepareReplaceBundleWithCoupon"])
            local.On(name, call => Sell(call, call["newProductID"], call["existingProductID"]));
        // Here activeProductID is the bundle being bought and inactiveProductID the one that gives
        // way, as the order of Sell's arguments shows. Swapping them would order the old bundle
        // again.
        foreach (var name in (string[])["prepareHeroReplaceBundle", "prepareHeroReplaceCVMBundle"])
            local.On(name, call => Sell(call, call["activeProductID"], call["inactiveProductID"]));
    }

    static bool IsOffered(Product product, Customer customer)
    {
        if (product.Category != "cvm")
            return true;
        // A cvm offer goes away once the customer has that bundle, and Sell refuses it then too.
        if (!customer.IsSubscriber || customer.Bundle(product.Id) != null)
            return false;
        // Apart from the special offer, a prepaid line sees a cvm product only if it would replace
        // a running bundle of the same family; postpaid and hybrid lines see it without one.
        return product == Catalogue.Special
            ? customer.DataLeft < LowMb
            : customer.ClassOfService != "prepaid" || product.ConflictOn(customer) != null;
    }

    Answer Offers(Call call, params Product[] products) =>
        Answer.Ok(Offering.List(products.Where(p => IsOffered(p, call.Customer!)).Select(p => Offer(call, p))));

    Offering Offer(Call call, Product product) =>
        new(product.Id, call.Say(product.Name), call.Say(product.Desc))
        {
            Category = product.Category,
            Status = "inactive",
            Type = Offering.TypeFor(call.Customer!, product.Price),
            Price = product.Price,
            OriginalPrice = product.OriginalPrice,
            Components = product.Lines.Select(line => new Offering(line.Id, call.Say(line.Name), call.Say(line.Amount))
            {
                Type = line.Kind,
            }),
            Characteristics = product.HasPass
                ?
                [
                    ("contains_pass", "true"),
                    ("pass_short_text", call.Say(Catalogue.PassName)),
                    ("pass_image", local.Address + "pictures/bubble-heart.png"),
                ]
                : [("contains_pass", "false")],
        };

    static Answer? Packages(Call call)
    {
        if (!Catalogue.Packages.TryGetValue(call["categoryItemId"], out var packages))
            return null;
        // Null when no pair has the saved id; then no package is marked as selected.
        var saved = Array.Find(Catalogue.Pairs, pair => pair.Product.Id == call.Customer!.SavedPair);
        return Answer.Ok(
            Offering.List(
                packages.Select(package => new Offering(package.Id, package.Name, call.Say(package.Desc))
                {
                    Category = call["categoryItemId"],
                    Status = saved?.Holds(package.Id) == true ? "selected" : "",
                })
            )
        );
    }

    /// <summary>The two packages may come in either order.</summary>
    Answer FindPair(Call call)
    {
        var (one, other) = (call["package1"], call["package2"]);
        // The first test is needed since one package named twice would satisfy both Holds calls
        // and bring up a pair that merely contains it.
        if (one != other && Array.Find(Catalogue.Pairs, p => p.Holds(one) && p.Holds(other)) is { } pair)
            return Offers(call, pair.Product);
        return Answer.Refused(call.Say("Këto dy gjysma nuk shkojnë bashkë.", "These two halves do not go together."));
    }

    static Answer? Save(Call call)
    {
        // From a body like {"id":[{"value":"X"}]} this reads X. An id that belongs to no pair
        // leaves the earlier choice in place.
        var id = call.Json?["id"]?[0]?["value"]?.ToString();
        if (Array.Find(Catalogue.Pairs, p => p.Product.Id == id) is not { } pair)
            return null;
        call.Customer!.SavedPair = pair.Product.Id;
        return Answer.Ok();
    }

    Answer? Price(Call call, string productId, string code)
    {
        if (Catalogue.Find(productId) is not { } product)
            return null;
        // This only quotes a price: the coupon's status is left alone here, and it is Sell that
        // redeems it.
        if (coupons.Usable(call.Customer!, code) is not { } coupon)
            return SpentCoupon(call);
        // With 15 per cent off 350, the discount of 52.5 rounds to the even 52 and the price is
        // 298. A fixed discount above the price gives 0, not a negative price.
        var price = coupon.Reduce(product.Price);
        return Answer.Ok(
            new JsonObject
            {
                ["id"] = Records.Id(product.Id + WithCoupon),
                ["name"] = call.Say(product.Name),
                ["desc"] = call.Say(product.Desc),
                ["status"] = "inactive",
                ["type"] = Offering.TypeFor(call.Customer!, price),
                ["priceOriginalPrice"] = new JsonObject { ["value"] = product.Price },
                ["priceFinalPrice"] = new JsonObject { ["value"] = price },
                ["priceText"] = Offering.Currency,
            }
        );
    }

    /// <summary>
    /// X-COUPON is looked up as X, and any other id as it stands. The ending must match in case.
    /// </summary>
    static Product? Ordered(string id) => Catalogue.Find(id.EndsWith(WithCoupon, StringComparison.Ordinal) ? id[..^WithCoupon.Length] : id);

    static JsonArray Running(Call call, Bundle bundle) =>
        Offering.List([new(bundle.Id, call.Say(bundle.Name)) { Status = "active", Category = Catalogue.Find(bundle.Id)?.Category ?? "" }]);

    static Answer? Replaced(Call call, string productId)
    {
        if (Ordered(productId) is not { } product)
            return null;
        // An empty list says that nothing stands in the way, whereas null above means that the
        // product is unknown.
        if (product.ConflictOn(call.Customer!) is not { } running)
            return Answer.Ok(new JsonArray());
        return Answer.Ok(new JsonArray(new JsonObject { ["relatedProductOffering"] = Running(call, running) }));
    }

    /// <summary>All or nothing: a refused order leaves credit, coupon and the old bundle as they were.</summary>
    Answer? Sell(Call call, string productId, string? replacedId)
    {
        var customer = call.Customer!;
        var now = local.Time.GetUtcNow();
        if (Ordered(productId) is not { } product || !IsOffered(product, customer))
            return null;

        BundleCoupon? coupon = null;
        // The ids differ when Ordered has cut off the coupon ending. A couponID sent with a plain
        // id is therefore ignored and the full price charged.
        if (productId != product.Id && (coupon = coupons.Usable(customer, call["couponID"])) == null)
            return SpentCoupon(call);
        var price = coupon?.Reduce(product.Price) ?? product.Price;
        if (!customer.CanPay(price))
            return Answer.NoCredit(call, price);

        var running = product.ConflictOn(customer);
        // The caller must have named the very bundle that would be lost; a null replacedId matches
        // none. If nothing is running, a replacement goes through as a plain purchase.
        if (running != null && running.Id != replacedId)
            return Conflict(call, running);

        // From here on nothing refuses the order, so a new check belongs above this line. Payment
        // and points both use the reduced price.
        customer.Pay(price, product.Name, now);
        customer.EarnForBundle(price, product.Name, now);
        coupon?.Status = "redeemed";
        // Without this the customer would hold two bundles of one family, and ConflictOn would go
        // on finding the old one first.
        if (running != null)
            customer.Bundles.Remove(running);
        var bundle = product.Start(now);
        customer.Bundles.Add(bundle);
        var name = call.Say(product.Name);
        var until = Records.Day(bundle.Until);
        return Answer.Ok(
            new JsonObject { ["status"] = "success", ["desc"] = call.Say($"{name} vlen deri më {until}.", $"{name} runs until {until}.") }
        );
    }

    /// <summary>Orders that name their version are told which bundle is in the way; older ones are refused.</summary>
    static Answer Conflict(Call call, Bundle running) =>
        call.Json?["version"] == null
            ? Answer.Refused(call.Say($"Ke aktive “{running.Name.Al}”.", $"“{running.Name.En}” is still running."))
            : Answer.Ok(
                new JsonObject
                {
                    ["status"] = "bundle_conflict",
                    ["parts"] = new JsonObject
                    {
                        ["lineItem"] = new JsonArray(new JsonObject { ["productOffering"] = Running(call, running) }),
                    },
                }
            );

    /// <summary>
    /// Price and Sell both answer with this when Usable returns no coupon.
    /// </summary>
    static Answer SpentCoupon(Call call) =>
        Answer.Refused(call.Say("Ky kupon është përdorur ose ka skaduar.", "This coupon has been used or has expired."));
}
