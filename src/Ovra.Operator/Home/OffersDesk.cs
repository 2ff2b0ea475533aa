/*
 * Offers a power-up to subscribers who run low on data, and sells it. The constructor registers
 * both requests; IsOffered decides whether the offer is listed, and Buy takes the payment and adds
 * the bundle. Both use the same constants, so what is advertised is what is charged.
 */
using System.Text.Json.Nodes;

namespace Ovra.Operator.Home;

/// <summary>What the home screen offers: a power-up for lines that run low.</summary>
sealed class OffersDesk
{
    const string PowerUp = "POWER-UP-500";
    const int PowerUpMb = 500,
        Price = 50,
        LowMb = 3072;

    readonly LocalOperator local;

    public OffersDesk(LocalOperator local)
    {
        this.local = local;
        local.On("preparePowerUpPromo", call => Answer.Ok(IsOffered(call.Customer!) ? new JsonArray(Offer(call)) : []));
        local.On("prepareActivateSummerDayPromo", Buy);
    }

    /// <summary>
    /// With 3071 left and credit for 50 the offer shows; with 3072 it does not.
    /// </summary>
    static bool IsOffered(Customer customer) => customer.IsSubscriber && customer.DataLeft < LowMb && customer.CanPay(Price);

    static JsonObject Offer(Call call)
    {
        var offer = new Offering(PowerUp, $"{PowerUpMb} MB", call.Say("për 24 orë", "for 24 hours"))
        {
            Category = "power_up",
            Price = Price,
        };
        var record = offer.ToJson();
        record["shortDescription"] = call.Say("Kur paketa po të mbaron", "For when your bundle runs low");
        return record;
    }

    /// <summary>
    /// Null for another product passes the order on to the next desk under this name. Payment comes
    /// first, so a failed one leaves no bundle behind.
    /// </summary>
    Answer? Buy(Call call)
    {
        var customer = call.Customer!;
        if (call["productID"] != PowerUp)
            return null;
        var name = new Words("Power-up", "Power-up");
        var now = local.Time.GetUtcNow();
        if (!customer.Pay(Price, name, now))
            return Answer.NoCredit(call, Price);
        customer.Bundles.Add(new Bundle(PowerUp, name, now.AddDays(1)) { DataMb = new(PowerUpMb) });
        return Answer.Ok();
    }
}
