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

    static Answer DailyRate(Call call) => Answer.Ok(new JsonArray(new JsonObject
    {
        ["details"] = new JsonObject { ["loyaltyAccountBalance"] = new JsonObject { ["value"] = call.Customer!.Coins.ToString() } },
    }));
}
