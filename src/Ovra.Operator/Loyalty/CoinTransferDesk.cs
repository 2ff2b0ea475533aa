/*
 * Offers fixed amounts of coins for sending to a friend and carries out the transfer. The
 * constructor registers two handlers: one lists the options with the month's usage beside them,
 * the other is Send. Neither keeps a running total: ThisMonth works the usage out anew from
 * Customer.CoinGifts, where Send records a transfer on both lines with opposite signs. The
 * balances themselves move through Customer.Spend and Customer.Earn.
 */
using System.Text.Json.Nodes;

namespace Ovra.Operator.Loyalty;

/// <summary>Coins from one line to another, within monthly limits.</summary>
sealed class CoinTransferDesk
{
    const int MostTransfers = 5,
        MostSent = 300,
        MostReceived = 500;

    /// <summary>
    /// Coins doubles as the key of an option: Option builds the id "coins-50" from it and Send
    /// matches on the same text. Amounts must therefore be unique, and above zero, since Send reads
    /// 0 as no match.
    /// </summary>
    static readonly (int Coins, int Fee)[] Options = [(10, 1), (25, 2), (50, 3), (100, 5)];

    readonly LocalOperator local;

    public CoinTransferDesk(LocalOperator local)
    {
        this.local = local;
        local.On(
            "prepareRewardGetTransferKCoinsConfigs",
            call => Answer.Ok(new JsonArray([.. Options.Select(o => Option(call, o.Coins, o.Fee))]))
        );
        local.On("prepareRewardPostShareKcoinsTransaction", Send);
    }

    (int Transfers, int Sent, int Received) ThisMonth(Customer customer)
    {
        // Months are calendar months in UTC, so the limits start over at midnight UTC on the
        // first.
        var now = local.Time.GetUtcNow();
        var gifts = customer.CoinGifts.Where(g => g.At.Year == now.Year && g.At.Month == now.Month).Select(g => g.Coins).ToList();
        // Gifts of 50, 25 and -10 give 2 transfers, 75 sent and 10 received.
        return (gifts.Count(c => c > 0), gifts.Where(c => c > 0).Sum(), -gifts.Where(c => c < 0).Sum());
    }

    JsonObject Option(Call call, int coins, int fee)
    {
        var (transfers, sent, received) = ThisMonth(call.Customer!);
        return new()
        {
            ["id"] = Records.Id($"coins-{coins}"),
            ["name"] = $"{coins} KCoins",
            ["desc"] = call.Say($"Tarifa: {fee}.", $"Fee: {fee}."),
            ["roles"] = new JsonObject { ["receiver"] = new JsonObject { ["id"] = Records.Id("") } },
            ["parts"] = new JsonObject
            {
                ["adjustmentSpecification"] = new JsonObject
                {
                    ["characteristicsValue"] = Records.Entries(
                        ("transaction_value", $"{coins}"),
                        ("transaction_fee", $"{fee}"),
                        ("number_of_transfer_value", $"{transfers}"),
                        ("number_of_transfer_limit", $"{MostTransfers}"),
                        ("transfering_actual_value", $"{sent}"),
                        ("transfering_max_value", $"{MostSent}"),
                        ("receiving_actual_value", $"{received}"),
                        ("receiving_max_value", $"{MostReceived}")
                    ),
                },
            },
        };
    }

    /// <summary>
    /// Checks come first and Spend is the last of them, so a refusal leaves both lines as they
    /// were.
    /// </summary>
    Answer? Send(Call call)
    {
        var sender = call.Customer!;
        var now = local.Time.GetUtcNow();
        // With no matching option, Array.Find returns the default tuple (0, 0), which the next
        // line turns into null.
        var (coins, fee) = Array.Find(Options, o => $"coins-{o.Coins}" == (string?)call.Json!["id"]?[0]?["value"]);
        if (coins == 0)
            return null;
        var friend = local.State.Customers.GetValueOrDefault((string?)call.Json!["roles"]?["receiver"]?["id"]?[0]?["value"] ?? "");
        if (friend == sender)
            return Answer.Refused(call.Say("Ky është numri yt. Zgjidh numrin e një miku.", "This is your own number. Choose a friend's."));
        if (friend is not { IsRegistered: true, IsSubscriber: true })
            return Answer.Refused(call.Say("Ky numër nuk mbledh KCoins.", "This number does not collect KCoins."));
        var month = ThisMonth(sender);
        // This transfer is not yet in the count, hence >= for the number but > for the sum: after
        // 250 sent, 50 more just reaches 300 and passes, while 100 is refused. Fees do not count
        // towards the limit.
        if (month.Transfers >= MostTransfers || month.Sent + coins > MostSent)
            return Answer.Refused(call.Say("Kjo e kalon kufirin tënd për këtë muaj.", "This is over your limit for this month."));
        if (ThisMonth(friend).Received + coins > MostReceived)
            return Answer.Refused(
                call.Say("Miku yt nuk mund të marrë më KCoins këtë muaj.", "Your friend cannot receive more KCoins this month.")
            );
        // The fee falls on the sender alone: the option of 50 takes 53 coins here, and the friend
        // earns 50.
        if (!sender.Spend(coins + fee, new($"Dërguar te {Name(friend)}", $"Sent to {Name(friend)}"), now))
            return Answer.NoCoins(call, coins + fee);

        friend.Earn(coins, new($"Dhuratë nga {Name(sender)}", $"Gift from {Name(sender)}"), now);
        // The sign tells the direction: above zero on the sender's line, below zero on the
        // friend's. ThisMonth and the transfer task in TasksDesk both rely on it.
        sender.CoinGifts.Add(new(now, coins));
        friend.CoinGifts.Add(new(now, -coins));
        return Answer.Ok();
    }

    // By number: who owns a line is not for whoever types it to learn.
    static string Name(Customer customer) => "0" + customer.Number[3..];
}
