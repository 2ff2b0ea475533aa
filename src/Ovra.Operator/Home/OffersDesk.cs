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
        local.On("preparePowerUpPromo", call => Answer.Ok(IsOffered(call.Customer!) ? new JsonArray(Offer(call.Language)) : []));
        local.On("prepareActivateSummerDayPromo", Buy);
    }

    static bool IsOffered(Customer customer) =>
        customer.IsSubscriber && customer.DataLeft < LowMb && customer.CanPay(Price) && customer.Bundle(PowerUp) == null;

    static JsonObject Offer(string language) =>
        new()
        {
            ["id"] = Records.Id(PowerUp),
            ["category"] = Records.Id("power_up"),
            ["name"] = $"{PowerUpMb} MB",
            ["desc"] = language == "en" ? "for 24 hours" : "për 24 orë",
            ["shortDescription"] = $"{Price} ALL",
        };

    Answer? Buy(Call call)
    {
        var customer = call.Customer!;
        if (call["productID"] != PowerUp)
            return null;
        if (customer.Bundle(PowerUp) != null)
            return Answer.Refused(
                call.Say("E ke tashmë. Mund ta marrësh përsëri nesër.", "You have it already. Catch the next one tomorrow.")
            );
        var name = new Words("Power-up", "Power-up");
        var now = local.Time.GetUtcNow();
        if (!customer.Pay(Price, name, now))
            return Answer.NoCredit(call, Price);
        customer.Bundles.Add(new Bundle(PowerUp, name, now.AddDays(1)) { DataMb = new(PowerUpMb) });
        return Answer.Ok();
    }
}
