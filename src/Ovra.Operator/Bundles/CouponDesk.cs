using System.Globalization;
using System.Text.Json.Nodes;

namespace Ovra.Operator.Bundles;

/// <summary>The coupons of a line: a few to begin with, and one more each month.</summary>
sealed class CouponDesk
{
    readonly LocalOperator local;

    public CouponDesk(LocalOperator local)
    {
        this.local = local;
        local.On("prepareGetCouponListRequest", call => List(call, call.Asked("status")));
        local.On("prepareGetHistoryCouponListRequest", call => List(call, call.Asked("status")));
        local.On("prepareGetHeroCoupons", call => List(call, "presented"));
    }

    DateTimeOffset Now => local.Time.GetUtcNow();

    /// <summary>The coupon with this code, if the line holds it and can still use it.</summary>
    public BundleCoupon? Usable(Customer customer, string code) =>
        Of(customer).Find(c => c.Code == code && c.StatusOn(local.Today) == "presented");

    Answer List(Call call, string statuses) =>
        Answer.Ok(
            new JsonArray([
                .. Of(call.Customer!).Where(c => statuses.Split(',').Contains(c.StatusOn(local.Today))).Select(c => Voucher(call, c)),
            ])
        );

    List<BundleCoupon> Of(Customer customer)
    {
        var month = new DateOnly(Now.Year, Now.Month, 1);
        if (!customer.IsSubscriber || customer.CouponsGiven >= month)
            return customer.Coupons;
        if (customer.CouponsGiven == default)
            customer.Coupons.AddRange(First());
        var code = string.Create(CultureInfo.InvariantCulture, $"MUAJI{month:MMyy}");
        customer.Coupons.Add(new(code, new("Kuponi i muajit", "Monthly coupon"), 10, IsPercent: true, Now.AddDays(30)));
        customer.CouponsGiven = month;
        local.Keep();
        return customer.Coupons;
    }

    BundleCoupon[] First() =>
        [
            new("STUDENT200", new("Java e studentit", "Student week"), 200, IsPercent: false, Now.AddDays(21)),
            new("MIRESEVJEN", new("Mirë se vjen", "Welcome"), 25, IsPercent: true, Now.AddDays(60)),
            new("SHOKU100", new("Fto një mik", "Invite a friend"), 100, IsPercent: false, Now.AddDays(-12)) { Status = "redeemed" },
            new("FESTA15", new("Festa e Ovrës", "Ovra party"), 15, IsPercent: true, Now.AddDays(-34)),
            new("KINEMA50", new("Nata e kinemasë", "Cinema night"), 50, IsPercent: false, Now.AddDays(-58)) { Status = "cancelled" },
        ];

    JsonObject Voucher(Call call, BundleCoupon coupon) =>
        new()
        {
            ["name"] = call.Say(coupon.Name),
            ["desc"] = call.Say("Ulje për një paketë", "A discount on one bundle"),
            ["status"] = coupon.StatusOn(local.Today),
            ["details"] = new JsonObject { ["voucherValue"] = new JsonObject { ["value"] = coupon.Code } },
            ["validityPeriod"] = new JsonObject { ["toDate"] = new JsonObject { ["date"] = Records.Day(coupon.Until) } },
            ["parts"] = new JsonObject
            {
                ["specification"] = new JsonObject
                {
                    ["characteristicsValue"] = new JsonArray(
                        new JsonObject { ["value"] = coupon.Discount, ["type"] = coupon.IsPercent ? "%" : Offering.Currency }
                    ),
                },
            },
        };
}
