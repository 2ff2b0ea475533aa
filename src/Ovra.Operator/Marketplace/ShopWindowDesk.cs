/*
 * Serves the buying side of the marketplace: the category list, product searches, product details
 * and purchases. The constructor registers each handler with LocalOperator under a request name,
 * and a Call then leads to one Answer. Searches and details both draw on OnSale, so they share its
 * filter and its newest-first order. Buy checks everything it can before taking coins or credit,
 * and only then pays the seller, hands over the goods and records the sale. All handlers read and
 * change the one Market kept in the operator's state, so a purchase shows in the next search.
 */
using System.Globalization;
using System.Text.Json.Nodes;
using static Ovra.Operator.Marketplace.MarketRecords;

namespace Ovra.Operator.Marketplace;

/// <summary>What is on sale, and buying it.</summary>
sealed class ShopWindowDesk
{
    readonly LocalOperator local;

    public ShopWindowDesk(LocalOperator local)
    {
        this.local = local;
        // The request names and keys here, such as "qyeryID" in the search below, are the strings
        // that requests are matched by. Correcting the spelling on this side alone would cut the
        // handler off from its callers.
        local.On("prepareGetMarketPlaceBuyCagtegories", CategoryList);
        local.On("prepareGetMarketPlaceSellCagtegories", CategoryList);
        // The "is var id" pattern holds for null too; it is there to name the value once for three
        // comparisons. "all" lets each listing through, and otherwise the id may name a category
        // or a subcategory.
        local.On(
            "prepareGetProductsByCategoryOrSubCategory",
            call => Search(call, l => call["qyeryID"] is var id && (id == "all" || id == l.Category || id == l.Subcategory))
        );
        // The status narrows what OnSale has already let through, so asking for the status of sold
        // listings gives an empty list.
        local.On("prepareGetSellerProduts", call => Search(call, l => l.Seller == call["sellerID"] && l.Status == call["statusType"]));
        local.On("prepareGetProductDetails", Details);
        local.On("prepareBuyProductMP", Buy);
    }

    /// <summary>
    /// A lazy query: each enumeration filters and sorts the market's listings as they are at that
    /// moment. Paging in Search and the order of similar products in Details rest on the newest
    /// coming first.
    /// </summary>
    IEnumerable<Listing> OnSale => local.Market().Listings.Where(l => l.IsOnSale).OrderByDescending(l => l.Created);

    /// <summary>One list serves buyers and sellers: each reads what concerns them.</summary>
    Answer CategoryList(Call call) =>
        Answer.Ok(
            ListOf(
                Categories.All.Select(category =>
                {
                    // "payment_method" is repeated, one entry for each method of the category, so
                    // a reader has to collect the entries and not stop at the first.
                    var record = Records.Characteristics([
                        ("iconUrl", $"{local.Address}pictures/market-category-{category.Id}.png?v=1"),
                        ("tag", call.Say(category.Tags)),
                        .. category.PaymentMethods.Select(m => ("payment_method", m)),
                    ]);
                    record["id"] = Records.Id(category.Id);
                    record["name"] = call.Say(category.Name);
                    record["status"] = "active";
                    // The kind goes out with a capital, so that "data" would become "Data". The
                    // invariant culture keeps the result the same whatever the machine's language.
                    record["type"] = CultureInfo.InvariantCulture.TextInfo.ToTitleCase(category.Kind);
                    // This needs the "parts" object that Records.Characteristics has put in the
                    // record. Only subcategories with a data volume carry price limits and the
                    // fee; for the others the characteristics are an empty array.
                    record["parts"]!["lineItem"] = ListOf(
                        category.Subcategories.Select(sub => new JsonObject
                        {
                            ["id"] = Records.Id(sub.Id),
                            ["name"] = call.Say(sub.Name),
                            ["characteristicsValue"] =
                                sub.DataMb == 0
                                    ? []
                                    : Records.Entries(
                                        ("min_price", $"{sub.MinPrice}"),
                                        ("max_price", $"{sub.MaxPrice}"),
                                        ("transaction_fee", $"{Categories.DataFee}")
                                    ),
                        })
                    );
                    return record;
                })
            )
        );

    /// <summary>
    /// The filter comes before Page, so that pages are cut from the matches only, and Page comes
    /// before Select, so that product records are built for the requested page alone.
    /// </summary>
    Answer Search(Call call, Func<Listing, bool> fits) =>
        Answer.Ok(ListOf(OnSale.Where(fits).Page(call).Select(l => local.Product(call, l))));

    Answer Details(Call call)
    {
        // The pattern fails both for an unknown id and for a listing no longer on sale, so the two
        // get the same answer.
        if (local.Market().Listing(call["productId"]) is not { IsOnSale: true } listing)
            return Gone(call);
        var product = local.Product(call, listing);
        // False sorts before true, so listings of the same subcategory lead. The sort is stable
        // and keeps the newest first within both groups: with two from the same subcategory and
        // five from elsewhere in the category, the result is those two and then the four newest
        // others.
        var similar = OnSale
            .Where(l => l != listing && l.Category == listing.Category)
            .OrderBy(l => l.Subcategory != listing.Subcategory)
            .Take(6);
        product["parts"]!["lineItem"] = ListOf(similar.Select(l => local.Similar(call, l)));
        return Answer.Ok(new JsonArray(product));
    }

    /// <summary>
    /// Refusals that depend on the listing, the buyer or the price come first, while nothing has
    /// changed yet. Spend or Pay is the last step that can refuse, and the payout, the handover and
    /// the sale record follow only once it has succeeded.
    /// </summary>
    Answer Buy(Call call)
    {
        var market = local.Market();
        var buyer = call.Customer!;
        var now = local.Time.GetUtcNow();
        // Physical things cannot be bought here even while on sale; they are answered like a
        // listing that is gone.
        if (market.Listing(call["productId"]) is not { IsOnSale: true, Kind: not Listing.Physical } listing)
            return Gone(call);
        // The seller is taken to exist: a listing whose seller is missing from the market's
        // traders would throw at the next line.
        var seller = market.Trader(listing.Seller)!;
        // Compares phone lines, not trader ids, because a buyer need not have a marketplace
        // profile.
        if (seller.Line == buyer.Number)
            return Answer.Refused(call.Say("Këtë produkt e shet ti vetë.", "You are selling this product yourself."));
        // HandOver puts bought data on the buyer's own line as a bundle, hence the demand for a
        // subscriber whatever the means of payment.
        if (listing.Kind == Listing.Data && !buyer.IsSubscriber)
            return Answer.Refused(
                call.Say("Interneti blihet vetëm me një numër Korvanet.", "Data can only be bought with a Korvanet number.")
            );

        // Cash and Exchange prices never match, whatever the request says. The unit is compared
        // without regard to case, so "kcoins" finds "KCoins", and if a unit is listed twice the
        // last one counts.
        var price = listing.Prices.FindLast(p =>
            p.Unit is "KCoins" or "Credit" && p.Unit.Equals(call["paymentType"], StringComparison.OrdinalIgnoreCase)
        );
        // The buyer sends back the price they saw, and it is compared as text: 60 matches "60" but
        // not "60.0". This keeps a buyer from being charged an amount other than the one shown. A
        // means of payment that the listing does not offer ends here too.
        if (price == null || $"{price.Value}" != call["price"])
            return Answer.Refused(
                call.Say("Çmimi ka ndryshuar. Hape produktin edhe një herë.", "The price has changed. Please open the product again.")
            );
        if (price.Unit == "Credit" && !buyer.IsSubscriber)
            return Answer.Refused(
                call.Say("Me kredi paguhet vetëm nga një numër Korvanet.", "Only a Korvanet number can pay with credit.")
            );
        var what = new Words("Tregu: " + listing.Name.Al, "Market: " + listing.Name.En);
        // The unit is tested first, so Spend runs only for coins and Pay, below, only for credit.
        // Their result decides whether the purchase goes on, so neither may be called just to look
        // at the balance.
        if (price.Unit == "KCoins" && !buyer.Spend(price.Value, what, now))
            return Answer.NoCoins(call, price.Value);
        if (price.Unit == "Credit" && !buyer.Pay(price.Value, what, now))
            return Answer.NoCredit(call, price.Value);

        // The made-up sellers have no line to be paid on.
        if (local.State.Customers.GetValueOrDefault(seller.Line) is { } paid)
            PayOut(paid, listing, price, what, now);
        // Must follow the payment, because it uses up a coupon and may close the listing. The
        // coupon, or null for data, is kept with the sale and also decides the text of the answer.
        var coupon = HandOver(listing, buyer, what, now);
        market.Sales.Add(new(listing.Id, buyer.Number, now, price, coupon));
        return Answer.Ok(
            new JsonObject
            {
                ["desc"] = coupon?.Code ?? call.Say("Interneti është në numrin tënd për 24 orë.", "The data is on your line for 24 hours."),
            }
        );
    }

    /// <summary>
    /// Takes the next coupon off the listing, if it has one, and adds a data bundle to the buyer if
    /// the listing carries data. Returns the coupon, or null when there was none.
    /// </summary>
    static BatchCoupon? HandOver(Listing listing, Customer buyer, Words what, DateTimeOffset now)
    {
        var coupon = listing.Coupons.FirstOrDefault();
        if (coupon != null)
            listing.Coupons.RemoveAt(0);
        // The listing id joined with the time in ticks tells apart bundles bought from the same
        // listing at different moments. The bundle ends 24 hours after the purchase, as the answer
        // tells the buyer.
        if (listing.DataMb > 0)
            buyer.Bundles.Add(new($"{listing.Id}-{now.UtcTicks}", what, now.AddHours(24)) { DataMb = new(listing.DataMb) });
        // A listing with four coupons is sold at the fourth purchase. One without coupons, such as
        // data from a private seller, is sold at the first, while a sponsored one stays on sale
        // however often it is bought.
        if (listing.Coupons.Count == 0 && !listing.IsSponsored)
            listing.Status = Listing.Sold;
        return coupon;
    }

    /// <summary>
    /// Credits a seller who is also a customer of this operator. The buyer has already paid the
    /// full price, so what is held back here is the fee.
    /// </summary>
    static void PayOut(Customer seller, Listing listing, ListingPrice price, Words what, DateTimeOffset now)
    {
        if (price.Unit == "KCoins")
        {
            // Only data sold for coins bears the fee. With a fee of 10, a price of 60 would pay
            // out (100 - 10) * 60 / 100 = 54. Multiplying before dividing matters with whole
            // numbers, as 90 / 100 alone would come to 0.
            seller.Earn(listing.Kind == Listing.Data ? (100 - Categories.DataFee) * price.Value / 100 : price.Value, what, now);
            return;
        }
        // Credit is raised directly, so the matching activity has to be added by hand on the next
        // line to keep the seller's history in step with the balance.
        seller.Credit += price.Value;
        seller.Activities.Add(new(now, Activity.TopUp, what, price.Value, "ALL"));
    }
}
