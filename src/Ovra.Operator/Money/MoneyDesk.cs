using System.Globalization;
using System.Text.Json.Nodes;

namespace Ovra.Operator.Money;

/// <summary>Credit, coins and data of a line.</summary>
sealed class MoneyDesk
{
    public MoneyDesk(LocalOperator local)
    {
        local.On("prepareGetAvailableBalanceToSell", Balance);
        local.On("prepareGetBalanceCheck", call => Answer.Ok(new JsonArray([.. local.ServiceBalances.SelectMany(desk => desk(call))])));
    }

    static Answer Balance(Call call)
    {
        var customer = call.Customer!;
        var left = customer.DataLeft;
        static JsonObject Allowance(string type, decimal value, string unit) => new()
        {
            ["name"] = type, ["type"] = type,
            ["details"] = new JsonObject { ["balanceAllowance"] = new JsonArray(new JsonObject { ["allowance"] = new JsonObject { ["value"] = value.ToString("0.##", CultureInfo.InvariantCulture), ["unitCode"] = unit } }) },
        };
        var (amount, data) = left < 1024 ? (left, "MB") : (Math.Floor(left / 102.4m) / 10, "GB");
        return Answer.Ok(new JsonArray(
            Allowance("balance", customer.Credit, "ALL"),
            Allowance("kcoins", customer.Coins, "KCoins"),
            new JsonObject
            {
                ["name"] = "data", ["type"] = "data",
                ["details"] = new JsonObject { ["balanceAmount"] = new JsonArray(new JsonObject { ["amount"] = new JsonObject { ["value"] = amount.ToString("0.#", CultureInfo.InvariantCulture), ["currencyID"] = data } }) },
            }));
    }
}
