/*
 * Puts listings on the market and changes them while they are on sale. Create builds a listing of
 * one of three kinds, and Describe checks and fills in what the seller says of it; a later change
 * goes through Own to the same Describe, so both obey the same rules. For data offers SetDataAside
 * also moves data between the seller's line and the listing. The order matters throughout:
 * whatever can refuse comes before whatever changes something, and a new listing joins the market
 * last.
 */
using System.Text.Json.Nodes;
using static Ovra.Operator.Marketplace.MarketRecords;

namespace Ovra.Operator.Marketplace;

/// <summary>New listings, their pictures, and changes to what is on sale.</summary>
sealed class SellingDesk
{
    const int MostPictures = 5;

    readonly LocalOperator local;

    public SellingDesk(LocalOperator local)
    {
        this.local = local;
        local.On("prepareSellPhysicalProducts", call => Create(call, Listing.Physical));
        local.On("prepareSellDigitalProducts", call => Create(call, Listing.Digital));
        local.On("prepareSellKorvanetProducts", call => Create(call, Listing.Data));
        // OwnShopDesk registers for the same request and takes "sold" and "canceled". Each desk
        // returns null for a status that is the other's, so the two must not overlap.
        local.On(
            "prepareUpdateMarketPlaceProduct",
            call =>
                call["status"] == Listing.Active ? Own(call, call["productID"], listing => Describe(call, listing) ?? Answer.Ok()) : null
        );
        // The field for the related party holds the id of the listing here.
        local.On(
            "prepareMarketPlaceUploadProductImage",
            call =>
                call.Part("documentType") == "product"
                    ? Own(call, call.Part("relatedPartyId"), listing => AddPictures(call, listing))
                    : null
        );
    }

    /// <summary>
    /// Runs the action only on a listing that is still on sale and is the caller's own. A customer
    /// without a profile has no id to match and is told that it is gone.
    /// </summary>
    Answer Own(Call call, string id, Func<Listing, Answer> answer) =>
        local.Market().Listing(id) is { IsOnSale: true } listing && listing.Seller == local.Market().TraderOf(call.Customer!)?.Id
            ? answer(listing)
            : Gone(call);

    Answer Create(Call call, string kind)
    {
        var market = local.Market();
        if (market.TraderOf(call.Customer!) is not { } seller)
            return NoProfile(call);
        // Not on the market yet: a refusal below just drops it, and the number it took stays
        // unused.
        var listing = new Listing(market.NewId("MP"), kind, seller.Id, local.Time.GetUtcNow()) { Town = seller.Town };
        // Coupons are read only here. Describe does not touch them, so changing a listing leaves
        // its batch as it is.
        if (kind == Listing.Digital)
            listing.Coupons =
            [
                .. call.Json!["parts"]!["lineItem"]!
                    .AsArray()
                    .Select(c => new BatchCoupon(Trait(c, "coupon_code").Trim(), Trait(c, "coupon_serial").Trim())),
            ];
        if (kind == Listing.Data)
            listing.Pictures = ["pictures/market-sim.png?v=1"];
        else
            listing.Contact = call["formOfContact"];

        // The sample number serves only for its length, 12 characters with the country code and no
        // plus sign.
        if (kind == Listing.Physical && listing.Contact.Length != "355690000000".Length)
            return Answer.Refused(call.Say("Ky nuk është numër celular shqiptar.", "That is not an Albanian mobile number."));
        // Codes were trimmed above, so "A1" and "A1 " count as the same. Other kinds have no
        // coupons and pass.
        if (listing.Coupons.DistinctBy(c => c.Code).Count() < listing.Coupons.Count)
            return Answer.Refused(call.Say("Dy kuponë kanë të njëjtin kod.", "Two coupons have the same code."));
        // Must stay the last check: for a data offer it takes the data off the line, and a refusal
        // after it would lose that data with the dropped listing.
        if (Describe(call, listing) is { } refusal)
            return refusal;
        market.Listings.Add(listing);
        return Answer.Ok(new JsonObject { ["id"] = Records.Id(listing.Id) });
    }

    /// <summary>Takes over what a seller may say of a listing, new or not. A refusal changes nothing.</summary>
    static Answer? Describe(Call call, Listing listing)
    {
        var parts = call.Json!["parts"]!;
        var name = call["productName"].Trim();
        var description = call["productDesc"].Trim();
        if (name == "" || description == "")
            return Answer.Refused(call.Say("Produktit i duhet një emër dhe një përshkrim.", "The product needs a name and a description."));
        // A listing may stay where it is, also when that category has been closed since.
        var categoryId = call["categoryID"];
        var subcategoryId = call["subCategoryID"];
        // Compared with what the listing has now, so this must be read before the new values are
        // written below.
        var stays = categoryId == listing.Category && subcategoryId == listing.Subcategory;
        // A move needs a known sub-category, under the category that was sent, of the listing's
        // own kind. Goods may go to "tech" with "tech-phones", but not to "food" with
        // "food-pizza", which is digital.
        if (!stays && (Categories.Above(subcategoryId) is not { } category || category.Id != categoryId || category.Kind != listing.Kind))
            return Answer.Refused(call.Say("Zgjidh një kategori tjetër.", "Please choose another category."));
        // The present prices go along so that an unchanged one is recognised in the gateway's
        // spelling. A unit that the kind does not allow, such as Credit for goods, gets the same
        // refusal as a bad amount.
        if (
            ReadPrices(parts["price"], listing.Prices) is not { } prices
            || prices.Exists(p => !Category.PaymentMethodsOf(listing.Kind).Contains(p.Unit))
        )
            return Answer.Refused(call.Say("Vendos një çmim më të madh se zero.", "Please set a price above zero."));
        // The last step that can refuse, because it already moves data. ReadPrices never returns
        // an empty list, so there is a first price.
        if (listing.Kind == Listing.Data && SetDataAside(call, listing, prices[0].Value) is { } refusal)
            return refusal;

        listing.Name = new(name, name);
        listing.Description = new(description, description);
        listing.Prices = prices;
        listing.Category = categoryId;
        listing.Subcategory = subcategoryId;
        // Other kinds keep the town that Create took from the seller's profile.
        if (listing.Kind == Listing.Physical)
            listing.Town = call["geographicalPlace"];
        // A new listing sends them as "tags", a changed one as "tag".
        listing.Tags =
        [
            .. (Trait(parts["specification"], "tags") + Trait(parts["specification"], "tag")).Split(
                '|',
                StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries
            ),
        ];
        return null;
    }

    /// <summary>Data on sale leaves its seller's line at once, so that it is there when somebody buys it.</summary>
    static Answer? SetDataAside(Call call, Listing listing, int price)
    {
        // Describe lets an unknown sub-category through only when the listing stays where it is.
        // Its amount then stays too, and there is no price range to hold it to.
        if (Categories.Sub(call["subCategoryID"]) is not { } offer)
            return null;
        var line = call.Customer!;
        // Checked before any data moves, so that a wrong price leaves the line alone.
        if (price < offer.MinPrice || price > offer.MaxPrice)
            return Answer.Refused(
                call.Say(
                    $"Çmimi duhet të jetë nga {offer.MinPrice} deri në {offer.MaxPrice} KCoins.",
                    $"The price must be between {offer.MinPrice} and {offer.MaxPrice} KCoins."
                )
            );
        // Only the difference moves. A new offer holds 0, so 1024 MB are taken in full; going from
        // 500 to 1024 takes 524 more, and from 2048 to 500 gives 1548 back. TakenFrom goes along
        // both ways to keep track of the bundles.
        if (offer.DataMb < listing.DataMb)
            line.ReturnData(listing.DataMb - offer.DataMb, listing.TakenFrom);
        else if (!line.TakeData(offer.DataMb - listing.DataMb, listing.TakenFrom))
            return Answer.Refused(call.Say($"Nuk ke {offer.Name.Al} për të shitur.", $"You do not have {offer.Name.En} to sell."));
        // Must match what was moved: the next change counts from it, and OwnShopDesk passes it to
        // ReturnData when the listing ends.
        listing.DataMb = offer.DataMb;
        return null;
    }

    Answer AddPictures(Call call, Listing listing)
    {
        var files = call.Files;
        // Checked before the old pictures are dropped, so that a refused upload leaves them in
        // place.
        if (files.Count is 0 or > MostPictures)
            return Answer.Refused(call.Say($"Dërgo nga një deri në {MostPictures} foto.", $"Please send one to {MostPictures} photos."));
        // They replace what is there: an upload whose answer got lost may come again.
        foreach (var old in listing.Pictures)
            local.Uploads.Drop(old);
        listing.Pictures = [.. files.Select(local.Uploads.Keep)];
        return Answer.Ok();
    }

    /// <summary>
    /// Gives "" when the holder, the list or the trait is missing, so callers can trim and join
    /// without asking. If a name comes twice, the last one counts.
    /// </summary>
    static string Trait(JsonNode? holder, string name) =>
        $"{holder?["characteristicsValue"]?.AsArray().LastOrDefault(c => $"{c!["characteristicName"]}" == name)?["value"]}";
}
