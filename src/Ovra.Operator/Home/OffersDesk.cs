using System.Text.Json.Nodes;

namespace Ovra.Operator.Home;

/// <summary>What the home screen offers: a power-up for lines that run low, and a box a day.</summary>
sealed class OffersDesk
{
    const string PowerUp = "POWER-UP-500";
    const int PowerUpMb = 500, Price = 50, LowMb = 3072, BoxMb = 200;

    readonly LocalOperator local;

    public OffersDesk(LocalOperator local)
    {
        this.local = local;
        local.On("preparePowerUpPromo", call => Answer.Ok(IsOffered(call.Customer!) ? new JsonArray(Offer(call.Language)) : []));
        local.On("prepareActivateSummerDayPromo", Buy);
        local.On("prepareGetBalanceCheck", call => Answer.Ok(new JsonArray(Box(call.Customer!))));
        local.On("prepareRedeemRedBox", OpenBox);
    }

    DateOnly Today => DateOnly.FromDateTime(local.Time.GetLocalNow().Date);

    static string Say(Call call, string al, string en) => call.Language == "en" ? en : al;

    /// <summary>The data that a line has, with what a power-up has added for a day.</summary>
    public static int DataOf(Customer customer, DateTimeOffset now) => customer.DataMb + (customer.PowerUpUntil > now ? PowerUpMb : 0);

    bool IsOffered(Customer customer) => customer.IsSubscriber && customer.DataMb < LowMb && customer.Credit >= Price && customer.PowerUpUntil <= local.Time.GetUtcNow();

    static JsonObject Offer(string language) => new()
    {
        ["id"] = Records.Id(PowerUp),
        ["category"] = Records.Id("power_up"),
        ["name"] = $"{PowerUpMb} MB",
        ["desc"] = language == "en" ? "for 24 hours" : "për 24 orë",
        ["shortDescription"] = $"{Price} ALL",
    };

    Answer Buy(Call call)
    {
        var customer = call.Customer!;
        if (call["productID"] != PowerUp) return Answer.Refused(Say(call, "Kjo ofertë nuk ekziston më.", "This offer no longer exists."));
        if (customer.PowerUpUntil > local.Time.GetUtcNow()) return Answer.Refused(Say(call, "E ke tashmë. Mund ta marrësh përsëri nesër.", "You have it already. Catch the next one tomorrow."));
        if (customer.Credit < Price) return Answer.Refused(Say(call, $"Të duhen {Price} ALL kredi për këtë ofertë.", $"You need {Price} ALL of credit for this offer."));
        customer.Credit -= Price;
        customer.PowerUpUntil = local.Time.GetUtcNow().AddDays(1);
        return Answer.Ok();
    }

    JsonObject Box(Customer customer) => new()
    {
        ["type"] = new JsonObject { ["$"] = "lovebox" },
        ["status"] = new JsonObject { ["$"] = customer.BoxOpened == Today ? "opened" : "presented" },
        ["categories"] = new JsonArray(new JsonObject { ["$"] = "activate", ["@list-name"] = "DAILY-BOX" }),
    };

    Answer OpenBox(Call call)
    {
        var customer = call.Customer!;
        if (customer.BoxOpened == Today) return Answer.Refused(Say(call, "Kutinë e sotme e ke hapur. Nesër vjen një tjetër.", "You have opened today's box. Another one comes tomorrow."));
        customer.BoxOpened = Today;
        customer.DataMb += BoxMb;
        return Answer.Ok(new JsonObject { ["name"] = BoxMb.ToString(), ["desc"] = "MB" });
    }
}
