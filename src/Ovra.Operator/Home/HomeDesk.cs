using System.Text.Json.Nodes;

namespace Ovra.Operator.Home;

/// <summary>The Configuration document, the profile and the error reports.</summary>
sealed class HomeDesk
{
    readonly LocalOperator local;

    public HomeDesk(LocalOperator local)
    {
        this.local = local;
        local.On("prepareGetSplash", call => Answer.Ok(local.Documents.Get(call.Language, call.Header("X-Source-System") != "youth_nkn", call.Asked("hash"))));
        local.On("prepareGetYouthProfile", call => Answer.Ok(new JsonArray(Profile(call.Customer!))));
        local.On("prepareGetDailyRate", DailyRate);
        local.On("prepareSendErrorDetails", _ => Answer.Ok());
    }

    JsonObject Profile(Customer customer) => new()
    {
        ["id"] = Records.Id(customer.Number),
        ["roles"] = new JsonObject
        {
            ["holder"] = new JsonArray(new JsonObject
            {
                ["name"] = $"{customer.FirstName} {customer.LastName}".Trim(),
                ["individualName"] = new JsonObject { ["firstName"] = customer.FirstName, ["familyName"] = customer.LastName },
                ["desc"] = customer.Picture == "" ? "" : local.Address + customer.Picture,
                ["birthDate"] = new JsonObject { ["date"] = customer.BirthDate },
            }),
        },
        ["parts"] = new JsonObject
        {
            ["specification"] = new JsonObject
            {
                ["characteristic"] = new JsonObject
                {
                    ["characteristicsValue"] = Records.Entries(("customer_type", customer.IsSubscriber ? "1" : "0"), ("update_app", "false")),
                },
            },
        },
    };

    static Answer DailyRate(Call call) => Answer.Ok(new JsonArray(new JsonObject
    {
        ["details"] = new JsonObject { ["loyaltyAccountBalance"] = new JsonObject { ["value"] = call.Customer!.Coins.ToString() } },
    }));
}
