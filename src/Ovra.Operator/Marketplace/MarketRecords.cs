/*
 * Turns listings into the JSON that the desks send, and reads prices and paging out of what they
 * receive. Product builds the full record and Similar the flat one; both start from the pictures
 * that Traits gives and add further traits to the same array. With then puts a coupon's secrets
 * into a finished product, which keeps them out of the record that everybody gets. ReadPrices goes
 * the other way and takes back what Prices has written. Nothing is stored here: what is read comes
 * from the arguments and the market.
 */
using System.Globalization;
using System.Text.Json.Nodes;

namespace Ovra.Operator.Marketplace;

/// <summary>Listings as they travel.</summary>
static class MarketRecords
{
    /// <summary>What everybody may know of a listing.</summary>
    public static JsonObject Product(this LocalOperator local, Call call, Listing listing)
    {
        // All but the seller's name comes from the listing passed in. OwnShopDesk relies on that:
        // it passes a copy with another date, price and status to show a sale.
        var traits = Traits(local, listing);
        // SellingDesk splits at the same bar when the listing comes back changed, and looks for
        // this trait name.
        if (listing.Tags.Count > 0)
            traits.AddTrait("tag", string.Join('|', listing.Tags));
        // Only the number of coupons left goes out, not their codes.
        if (listing.Kind == Listing.Digital)
            traits.AddTrait("productSize", listing.Coupons.Count.ToString(CultureInfo.InvariantCulture));
        if (listing.Kind == Listing.Data)
            traits.AddTrait("amountOfData", listing.DataMb.ToString(CultureInfo.InvariantCulture));
        if (listing.IsSponsored)
            traits.AddTrait("product_sponsor", 1);
        // The two levels are told apart by this number: "1" for the category, "2" for the
        // sub-category.
        static JsonObject Level(string id, string level) => new() { ["value"] = id, ["listHierarchyId"] = level };
        return new JsonObject
        {
            ["id"] = Records.Id(listing.Id),
            ["name"] = call.Say(listing.Name),
            ["desc"] = call.Say(listing.Description),
            ["type"] = listing.Kind,
            ["status"] = listing.Status,
            ["category"] = new JsonArray(Level(listing.Category, "1"), Level(listing.Subcategory, "2")),
            ["created"] = new JsonObject { ["value"] = local.Stamp(listing.Created) },
            ["createdBy"] = new JsonObject { ["value"] = listing.Contact },
            ["roles"] = new JsonObject
            {
                ["provider"] = new JsonObject
                {
                    ["id"] = Records.Id(listing.Seller),
                    ["name"] = local.Market().Trader(listing.Seller)?.Name,
                },
            },
            ["parts"] = new JsonObject
            {
                ["geographicalPlace"] = new JsonArray(new JsonObject { ["name"] = listing.Town }),
                ["price"] = Prices(call, listing.Prices),
                ["specification"] = new JsonObject { ["characteristicsValue"] = traits },
            },
        };
    }

    /// <summary>The flat form in which a listing stands below another one.</summary>
    public static JsonObject Similar(this LocalOperator local, Call call, Listing listing)
    {
        var traits = Traits(local, listing);
        // The flat form has no field of its own for the date, so it goes among the traits. The
        // operator's own offers go without one.
        if (!listing.IsSponsored)
            traits.AddTrait("creation_date", local.Stamp(listing.Created));
        return new JsonObject
        {
            ["id"] = Records.Id(listing.Id),
            ["name"] = call.Say(listing.Name),
            ["desc"] = call.Say(listing.Description),
            ["price"] = Prices(call, listing.Prices),
            ["characteristicsValue"] = traits,
        };
    }

    /// <summary>Only for its owner's eyes.</summary>
    public static JsonObject With(this JsonObject product, BatchCoupon? coupon)
    {
        // Goods have no coupon, so callers may pass null without asking first.
        if (coupon == null)
            return product;
        // This is the array that Product has put there, so the product itself changes. The path
        // must follow Product if that is rearranged; it does not fit the flat form of Similar.
        var traits = product["parts"]!["specification"]!["characteristicsValue"]!.AsArray();
        traits.AddTrait("coupon_code", coupon.Code);
        traits.AddTrait("coupon_serial", coupon.Serial);
        return product;
    }

    /// <summary>
    /// Listings keep paths without the server's address, which is put in front here with nothing
    /// between the two.
    /// </summary>
    static JsonArray Traits(LocalOperator local, Listing listing) =>
        Records.Entries([.. listing.Pictures.Select(p => ("imgUrl", local.Address + p))]);

    /// <summary>
    /// The cast picks the plain Add. Without it the compiler would prefer the generic one, which is
    /// flagged for trimming and native AOT.
    /// </summary>
    static void AddTrait(this JsonArray traits, string name, JsonNode value) =>
        traits.Add((JsonNode)new JsonObject { ["characteristicName"] = name, ["value"] = value });

    /// <summary>
    /// Cash and credit are both counted in lek, so only "unitOfMeasure" tells them apart. For the
    /// other units the currency repeats the unit.
    /// </summary>
    public static JsonArray Prices(Call call, IEnumerable<ListingPrice> prices) =>
        ListOf(
            prices.Select(price => new JsonObject
            {
                ["text"] = price.Wanted == null ? "" : call.Say(price.Wanted),
                ["unitOfMeasure"] = price.Unit,
                ["finalPrice"] = new JsonObject
                {
                    ["value"] = price.Value,
                    ["currencyId"] = price.Unit is "Cash" or "Credit" ? "ALL" : price.Unit,
                },
            })
        );

    /// <summary>The prices that a seller has sent; null when there is none, or one that nobody could pay.</summary>
    /// <param name="before">What the listing costs now. A price that stays may come back as a gateway has written it: 1.500 for 1500.</param>
    public static List<ListingPrice>? ReadPrices(JsonNode? sent, List<ListingPrice> before)
    {
        // One bad entry refuses the whole list, so a seller never ends up with only some of the
        // prices sent.
        var prices = new List<ListingPrice>();
        foreach (var price in sent as JsonArray ?? [])
        {
            // Interpolation turns a missing field into "", which no branch below accepts as a unit
            // or an amount.
            var unit = $"{price?["unitOfMeasure"]}";
            var wanted = $"{price?["text"]}".Trim();
            var written = $"{price?["finalPrice"]?["value"]}";
            // With 1500 KCoins before, "1.500" loses its dot, matches and keeps the old price.
            // Without such a match "1.500" fails to parse as a whole number, and the list is
            // refused. Exchange is left out because its value is 0 throughout, and a match would
            // hide a change in what is wanted.
            if (before.Find(p => p.Unit == unit && unit != "Exchange" && $"{p.Value}" == written.Replace(".", "")) is { } kept)
                prices.Add(kept);
            else if (unit == "Exchange" && wanted != "")
                prices.Add(new(unit, 0, new(wanted, wanted)));
            else if (unit is "Cash" or "KCoins" or "Credit" && int.TryParse(written, out var value) && value > 0)
                prices.Add(new(unit, value));
            else
                return null;
        }
        // Callers may therefore count on a first price whenever the result is not null.
        return prices.Count == 0 ? null : prices;
    }

    /// <summary>
    /// Day before month and 24 hours, in the operator's own time zone whatever offset the time was
    /// stored with.
    /// </summary>
    public static string Stamp(this LocalOperator local, DateTimeOffset time) =>
        TimeZoneInfo.ConvertTime(time, local.Time.LocalTimeZone).ToString("dd'/'MM'/'yyyy HH':'mm", CultureInfo.InvariantCulture);

    /// <summary>
    /// Runs the query and puts its records into a new array. A node can have only one parent, so
    /// records that already sit in another array or object make this throw.
    /// </summary>
    public static JsonArray ListOf(IEnumerable<JsonNode> records) => new([.. records]);

    /// <summary>The page of a search. Here "count" is the size of a page and "limit" its number.</summary>
    public static IEnumerable<T> Page<T>(this IEnumerable<T> all, Call call)
    {
        // The request's JSON comes first; call.Asked is tried for each value that is missing
        // there.
        var paging = call.Json?["queryOptions"]?["pagination"];
        int Asked(string name) => int.TryParse(paging?[name]?.ToString() ?? call.Asked(name), out var number) ? number : 0;
        // Pages count from 0: a count of 10 with a limit of 2 skips 20 and takes the next 10.
        // Without a readable count the page is empty. Callers must sort and filter before this, or
        // pages would overlap or have gaps.
        return all.Skip(Asked("count") * Asked("limit")).Take(Asked("count"));
    }

    /// <summary>
    /// Also the answer when a listing is unknown or belongs to another seller, so the caller does
    /// not learn which it was.
    /// </summary>
    public static Answer Gone(Call call) =>
        Answer.Refused(call.Say("Ky produkt nuk është më në shitje.", "This product is no longer on sale."), status: 404);

    /// <summary>
    /// Rate and Create give this before they store anything.
    /// </summary>
    public static Answer NoProfile(Call call) =>
        Answer.Refused(call.Say("Nuk ke ende profil në treg.", "You have no market profile yet."), "216");
}
