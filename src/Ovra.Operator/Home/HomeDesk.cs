using System.Text.Json.Nodes;

namespace Ovra.Operator.Home;

/// <summary>The Configuration document and the error reports.</summary>
sealed class HomeDesk
{
    public HomeDesk(LocalOperator local)
    {
        local.On("prepareGetSplash", call => Answer.Ok(local.Documents.Get(call.Language, call.Header("X-Source-System") != "youth_nkn", call.Asked("hash"))));
        local.On("prepareGetDailyRate", DailyRate);
        local.On("prepareSendErrorDetails", _ => Answer.Ok());
    }

    /// <summary>The coins of a line and what one is worth today. A postpaid line has no coins.</summary>
    static Answer DailyRate(Call call)
    {
        static JsonObject Limit(string type, int value) => new() { ["type"] = type, ["amount"] = new JsonObject { ["value"] = value.ToString() } };
        return Answer.Ok(new JsonArray(new JsonObject
        {
            ["details"] = new JsonObject
            {
                ["loyaltyAccountBalance"] = new JsonObject { ["value"] = call.Customer!.ClassOfService == "postpaid" ? null : call.Customer.Coins.ToString() },
                ["balance"] = new JsonArray(Limit("daily_rate_min_value", 4), Limit("daily_rate_max_value", 9)),
            },
            ["parts"] = new JsonObject
            {
                ["specification"] = new JsonObject { ["characteristicsValue"] = new JsonArray(new JsonObject(), new JsonObject { ["value"] = "6", ["type"] = " KCoins" }) },
            },
        }));
    }
}
