/*
 * Turns the fixed list in Partners into answers about deals, partners, coupons and the youth pass.
 * The constructor ties each call name to a handler; those that list coupons filter Coupons and
 * build each record with CouponType, which itself starts from Voucher. Of the methods here only
 * Favourite changes state: it edits the customer's FavouriteDeals, which CouponType reads back as
 * a status. Coupon records therefore need a call that has a customer.
 */
using System.Text.Json.Nodes;

namespace Ovra.Operator.Offers;

/// <summary>The partners' deals, a customer's favourites among them, and the pass that is shown for them.</summary>
sealed class DealsDesk
{
    const string Prefix = "ZONKI-";

    readonly LocalOperator local;

    public DealsDesk(LocalOperator local)
    {
        this.local = local;
        // Featured ids are looked up when the call comes, not at start, and First throws if no
        // coupon bears the id.
        local.On("prepareGetZonkiDeals", call => List(Partners.Featured.Select(id => Deal(call, Coupons.First(c => c.Coupon.Id == id)))));
        // A partner shows the picture of its first coupon, so it needs at least one.
        local.On(
            "prepareGetZonkiPartners",
            call => List(Partners.All.Select(p => Voucher(p.Id, p.Name, p, ("imageURL", Picture("deal-" + p.Coupons[0].Id)))))
        );
        // The category asked for here is a partner's id, which is what Voucher writes under that
        // name; the youth pass call below compares with Partner.Category.
        local.On("prepareGetZonkiCouponTypesPerPartner", call => CouponTypes(call, c => c.Partner.Id == call.Asked("category")));
        local.On(
            "prepareGetFavoriteCouponTypesPerCategory",
            call => CouponTypes(call, c => call.Customer!.FavouriteDeals.Contains(c.Coupon.Id))
        );
        local.On("prepareUpdateFavoritesPerPartner", Favourite);

        local.On("prepareGetYouthPassDetails", call => List([new() { ["id"] = Records.Id(call.Customer!.OvraPass) }]));
        local.On("prepareGetYouthPassQRCode", QrCodes.Draw);
        local.On(
            "prepareGetYouthPassCategories",
            call => List(Partners.Categories.Select(c => new JsonObject { ["id"] = Records.Id(c.Id), ["name"] = call.Say(c.Name) }))
        );
        local.On("prepareGetYouthPassCouponTypesPerCategory", call => CouponTypes(call, c => c.Partner.Category == call.Asked("id")));
    }

    /// <summary>
    /// The pairs are value tuples, so a search that finds nothing gives a pair with a null Coupon,
    /// which Favourite tests for.
    /// </summary>
    static IEnumerable<(Partner Partner, PartnerCoupon Coupon)> Coupons => Partners.All.SelectMany(p => p.Coupons, (p, c) => (p, c));

    static Answer List(IEnumerable<JsonObject> vouchers) => Answer.Ok(new JsonArray([.. vouchers]));

    string Picture(string name) => $"{local.Address}pictures/{name}.png";

    static JsonObject Voucher(string id, string name, Partner partner, params (string, string)[] values)
    {
        var voucher = Records.Characteristics(values);
        voucher["id"] = Records.Id(id);
        voucher["name"] = name;
        voucher["category"] = Records.Id(partner.Id);
        return voucher;
    }

    /// <summary>
    /// Takes the whole coupon record and overwrites three fields: "seats" becomes DEAL-seats, named
    /// "Kino Hëna: 2 for 1", and its type now holds the coupon's name instead of the benefit.
    /// </summary>
    JsonObject Deal(Call call, (Partner Partner, PartnerCoupon Coupon) of)
    {
        var deal = CouponType(call, of.Partner, of.Coupon);
        deal["id"] = Records.Id("DEAL-" + of.Coupon.Id);
        deal["name"] = $"{of.Partner.Name}: {call.Say(of.Coupon.Benefit)}";
        deal["type"] = call.Say(of.Coupon.Name);
        return deal;
    }

    Answer CouponTypes(Call call, Func<(Partner Partner, PartnerCoupon Coupon), bool> wanted) =>
        List(Coupons.Where(wanted).Select(c => CouponType(call, c.Partner, c.Coupon)));

    JsonObject CouponType(Call call, Partner partner, PartnerCoupon coupon)
    {
        (string, string)[] pictures = [("imageURL", Picture("deal-" + coupon.Id)), ("iconURL", Picture("logo-" + partner.Id))];
        var type = Voucher(Prefix + coupon.Id, call.Say(coupon.Name), partner, coupon.IsNew ? [.. pictures, ("ribbon", "new")] : pictures);
        type["type"] = call.Say(coupon.Benefit);
        type["desc"] = call.Say(coupon.About);
        type["status"] = call.Customer!.FavouriteDeals.Contains(coupon.Id) ? "favorite" : "standart";
        var now = local.Time.GetLocalNow();
        // Going back to the first of the month before adding months keeps AddMonths from cutting
        // the day short. On 31 January, one month gives 1 February less a day, 31 January; two
        // give the last day of February.
        type["parts"]!["productOffering"] = new JsonArray([
            .. Enumerable
                .Range(1, coupon.Months)
                .Select(months => new JsonObject
                {
                    ["desc"] = $"{partner.Name} · {call.Say(coupon.Terms)}",
                    ["toDate"] = new JsonObject { ["date"] = Records.Day(now.AddDays(1 - now.Day).AddMonths(months).AddDays(-1)) },
                }),
        ]);
        return type;
    }

    static Answer? Favourite(Call call)
    {
        // The slash and the prefix make the whole last segment of the path match, so an id that
        // merely ends like another is not taken for it.
        if (Coupons.FirstOrDefault(c => call.Path.EndsWith("/" + Prefix + c.Coupon.Id, StringComparison.Ordinal)).Coupon is not { } coupon)
            return null;
        // Any other status, or no body, takes the deal off. The set holds bare coupon ids, and
        // repeating either request changes nothing.
        if (call.Json?["status"]?.ToString() == "favorite")
            call.Customer!.FavouriteDeals.Add(coupon.Id);
        else
            call.Customer!.FavouriteDeals.Remove(coupon.Id);
        return Answer.Ok();
    }
}
