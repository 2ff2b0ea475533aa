/*
 * Registers three calls with the local operator: one lists the Video Pass, the other two sell it
 * for credit or for coins. Both sales go through Buy, which applies the same IsOffered rule as the
 * listing, then takes the payment, then adds the bundle. That bundle, kept on the customer, is
 * what closes the offer afterwards.
 */
using System.Text.Json.Nodes;

namespace Ovra.Operator.Offers;

/// <summary>A week of video for credit or for coins. A line that has it is not offered another one.</summary>
sealed class VideoPassDesk
{
    const string Pass = "VIDEO-PASS",
        ForCoins = "VIDEO-PASS-KCOIN";
    const int Price = 300,
        Coins = 100,
        Mb = 10 * 1024;

    readonly LocalOperator local;

    public VideoPassDesk(LocalOperator local)
    {
        this.local = local;
        local.On("prepareGetPromotionalProduct2", call => Answer.Ok(IsOffered(call.Customer!) ? new JsonArray(Offer(call.Customer!)) : []));
        // A product id other than this desk's yields null rather than a refusal.
        local.On("prepareActivatePromotionalProductWithAmount2", call => call["productID"] == Pass ? Buy(call, withCoins: false) : null);
        local.On(
            "prepareActivatePromotionalProductWithKCoin2",
            call => call["kCoinProductID"] == ForCoins ? Buy(call, withCoins: true) : null
        );
    }

    /// <summary>
    /// One lookup is enough for both ways of paying, because Buy stores the bundle under Pass even
    /// when coins paid for it.
    /// </summary>
    static bool IsOffered(Customer customer) => customer.IsSubscriber && customer.Bundle(Pass) == null;

    static JsonObject Offer(Customer customer)
    {
        // The type tells the app what this way leads to: with 35 coins the 100-coin way says
        // "recharge", with 120 it says "activate".
        static JsonObject Way(string id, int price, bool canPay) =>
            new()
            {
                ["id"] = new JsonObject { ["value"] = id },
                ["type"] = canPay ? "activate" : "recharge",
                ["finalPrice"] = new JsonObject { ["value"] = $"{price}" },
            };
        return new()
        {
            ["id"] = new JsonArray(
                new JsonObject { ["value"] = Pass, ["schemeName"] = "BALANCE_BUNDLE_ID" },
                new JsonObject { ["value"] = ForCoins, ["schemeName"] = "KCOIN_BUNDLE_ID" }
            ),
            ["category"] = new JsonArray(
                new JsonObject { ["value"] = "video", ["listHierarchyId"] = 1 },
                new JsonObject { ["value"] = "video_kcoin", ["listHierarchyId"] = 2 }
            ),
            ["parts"] = new JsonObject
            {
                ["price"] = new JsonArray(
                    Way("pay_with_balance", Price, customer.CanPay(Price)),
                    Way("pay_with_kcoin", Coins, customer.Coins >= Coins)
                ),
            },
        };
    }

    Answer Buy(Call call, bool withCoins)
    {
        var customer = call.Customer!;
        var name = new Words("Video Pass", "Video Pass");
        var now = local.Time.GetUtcNow();
        // The offer may have been listed before another purchase, so it is checked again here,
        // ahead of any payment.
        if (!IsOffered(customer))
            return Answer.Refused(call.Say("Video Pass nuk ofrohet tani për ty.", "The Video Pass is not on offer for you now."));
        // Pay and Spend do the charging inside this condition, and only the chosen one runs. A
        // false result ends the sale before the bundle is added.
        if (withCoins ? !customer.Spend(Coins, name, now) : !customer.Pay(Price, name, now))
            return withCoins ? Answer.NoCoins(call, Coins) : Answer.NoCredit(call, Price);
        customer.Bundles.Add(new(Pass, name, now.AddDays(7)) { DataMb = new(Mb) });
        return Answer.Ok();
    }
}
