using System.Text.Json.Nodes;

namespace Ovra.Operator.Loyalty;

/// <summary>The loyalty account of a line, in the two forms in which it is asked for.</summary>
sealed class LoyaltyDesk
{
    public LoyaltyDesk(LocalOperator local)
    {
        local.On("prepareGetDailyRate", call => Answer.Ok(new JsonArray(Games.Stairs.StairsDesk.AddProfile(DailyRate(call), call.Customer!, local.Time))));
        local.On("prepareRewardGetUserProfile", Account);
    }

    /// <summary>A postpaid line has no coins.</summary>
    static JsonObject Coins(Customer customer) => new() { ["value"] = customer.ClassOfService == "postpaid" ? null : customer.Coins.ToString() };

    static Answer Account(Call call)
    {
        var account = Records.Characteristics(("firstCall", "01-02-2026"));
        account["status"] = call.Customer!.LoyaltyStatus;
        account["details"] = new JsonObject
        {
            ["loyaltyAccountBalance"] = Coins(call.Customer),
            ["balance"] = new JsonArray(new JsonObject { ["amount"] = new JsonObject { ["value"] = call.Customer.Coins } }),
        };
        return Answer.Ok(account);
    }

    /// <summary>The coins, and what one is worth today.</summary>
    static JsonObject DailyRate(Call call)
    {
        static JsonObject Limit(string type, int value) => new() { ["type"] = type, ["amount"] = new JsonObject { ["value"] = value.ToString() } };
        return new JsonObject
        {
            ["details"] = new JsonObject
            {
                ["loyaltyAccountBalance"] = Coins(call.Customer!),
                ["balance"] = new JsonArray(Limit("daily_rate_min_value", 4), Limit("daily_rate_max_value", 9)),
            },
            ["parts"] = new JsonObject
            {
                ["specification"] = new JsonObject { ["characteristicsValue"] = new JsonArray(new JsonObject(), new JsonObject { ["value"] = "6", ["type"] = " KCoins" }) },
            },
        };
    }
}
