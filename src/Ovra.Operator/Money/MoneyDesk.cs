/*
 * Answers what a line has left, in two shapes. One request joins the entries of all functions in
 * ServiceBalances, a list that this desk and others add to. The other puts credit, coins and data
 * into a single answer. Both read the customer and change nothing.
 */
using System.Globalization;
using System.Text.Json.Nodes;

namespace Ovra.Operator.Money;

/// <summary>Credit, coins and data of a line.</summary>
sealed class MoneyDesk
{
    public MoneyDesk(LocalOperator local)
    {
        local.On("prepareGetAvailableBalanceToSell", call => call["serviceBalanceType"] == "data" ? null : Balance(call));
        // The list is read when the call comes, so desks built later take part too, in the order
        // in which they were added.
        local.On("prepareGetBalanceCheck", call => Answer.Ok(new JsonArray([.. local.ServiceBalances.SelectMany(desk => desk(call))])));
        local.ServiceBalances.Add(call => ServiceBalances(call.Customer!));
    }

    static IEnumerable<JsonNode> ServiceBalances(Customer customer)
    {
        if (!customer.IsSubscriber)
            yield break;
        static JsonObject Entry(string type, JsonObject details) => new() { ["type"] = Enterprise.Value(type), ["details"] = details };
        yield return Entry("balance", new() { ["amount"] = Enterprise.Money(customer.Credit) });
        foreach (var units in Units.All)
        {
            // Covers all bundles and, for data, what belongs to none. An unlimited sum has a Total
            // and Left of -1, which are written as "-1".
            var sum = units.Sum(customer);
            // The unit is chosen for each amount by itself: a total of 6144 MB becomes 6 GB beside
            // a used 512 MB.
            JsonObject Figure(int amount) => Enterprise.Value(units.Write(amount), units.Unit(amount));
            yield return Entry(
                units.Type,
                new()
                {
                    ["amount"] = Figure(sum.Total),
                    ["allowance"] = new JsonObject { ["available-allowance"] = Figure(sum.Left), ["used-allowance"] = Figure(sum.Used) },
                }
            );
        }
        // Hints at the next step when the line has no allowance whatever. A used-up bundle still
        // has its Total and so prevents the hint. Without credit to charge, as on a postpaid line,
        // CanPay(100) holds and the hint is to activate a bundle.
        if (Units.All.All(units => units.Sum(customer).Total == 0))
            yield return Entry(customer.CanPay(100) ? "ActivateBundle" : "ActivateRecharge", []);
    }

    static Answer Balance(Call call)
    {
        var customer = call.Customer!;
        var left = customer.DataLeft;
        static JsonObject Allowance(string type, decimal value, string unit) =>
            new()
            {
                ["name"] = type,
                ["type"] = type,
                ["details"] = new JsonObject
                {
                    ["balanceAllowance"] = new JsonArray(
                        new JsonObject
                        {
                            ["allowance"] = new JsonObject
                            {
                                ["value"] = value.ToString("0.##", CultureInfo.InvariantCulture),
                                ["unitCode"] = unit,
                            },
                        }
                    ),
                },
            };
        // Cut to one decimal and not rounded, so that no more is shown than is there: 1535 MB /
        // 102.4 is 14.99, which gives 1.4 GB. Unlimited bundles add nothing to DataLeft.
        var (amount, data) = left < 1024 ? (left, "MB") : (Math.Floor(left / 102.4m) / 10, "GB");
        // Home reads the data as an amount, the marketplace as an allowance.
        var dataLeft = Allowance("data", amount, data);
        dataLeft["details"]!["balanceAmount"] = new JsonArray(
            new JsonObject
            {
                ["amount"] = new JsonObject { ["value"] = amount.ToString("0.#", CultureInfo.InvariantCulture), ["currencyID"] = data },
            }
        );
        return Answer.Ok(
            new JsonArray(Allowance("balance", customer.Credit, "ALL"), Allowance("kcoins", customer.Coins, "KCoins"), dataLeft)
        );
    }
}
