/*
 * Lists the tasks that earn coins and moves a task along when the customer starts it or claims its
 * reward. Only two facts are stored, the ids in StartedTasks and ClaimedTasks; Status derives the
 * rest by counting what is on the line at that moment. Both requests that change something go
 * through Move, which accepts a task only in the state it expects.
 */
using System.Text.Json.Nodes;

namespace Ovra.Operator.Loyalty;

/// <summary>Tasks that earn coins. How far one has come is read from the line itself.</summary>
sealed class TasksDesk
{
    /// <summary>
    /// Count is evaluated afresh on each use and compared with Goal; Coins is the reward for
    /// reaching it.
    /// </summary>
    sealed record Challenge(string Id, Words Name, int Coins, int Goal, Func<Customer, int> Count);

    readonly LocalOperator local;

    public TasksDesk(LocalOperator local)
    {
        this.local = local;
        local.On(
            "prepareRewardGetChallenges",
            call => Answer.Ok(new JsonArray([.. Challenges(call.Customer!).Select(c => Record(call, c))]))
        );
        local.On("prepareRewardStartChallenge", call => Move(call, from: "start", _ => call.Customer!.StartedTasks));
        local.On(
            "prepareRewardRedeemChallenge",
            call =>
                Move(
                    call,
                    from: "done",
                    challenge =>
                    {
                        // Move calls this only once the status has proved to be "done", so the
                        // coins are earned just before the id joins the claimed list.
                        call.Customer!.Earn(challenge.Coins, challenge.Name, local.Time.GetUtcNow());
                        return call.Customer.ClaimedTasks;
                    }
                )
        );
    }

    /// <summary>
    /// A line that collects no coins has no tasks, so its list is empty and Move finds nothing to
    /// start or claim.
    /// </summary>
    Challenge[] Challenges(Customer customer) =>
        !customer.CollectsCoins
            ? []
            :
            [
                new("task-picture", new("Vendos një foto profili", "Set a profile picture"), 10, 1, c => c.Picture == "" ? 0 : 1),
                new("task-favourites", new("Ruaj 3 kuponë te favoritet", "Save 3 favourite coupons"), 30, 3, c => c.FavouriteRewards.Count),
                new("task-coupons", new("Merr 2 kuponë", "Get 2 coupons"), 40, 2, c => c.RewardCodes.Count(code => code.IsPaid)),
                new(
                    "task-transfer",
                    new("Dërgoji KCoins një miku", "Send KCoins to a friend"),
                    15,
                    1,
                    c => c.CoinGifts.Count(gift => gift.Coins > 0)
                ),
                new(
                    "task-friends",
                    new("Sill 5 miq te Ovra", "Bring 5 friends to Ovra"),
                    200,
                    5,
                    c => local.State.Customers.Values.Count(friend => friend.InvitedBy == c.Number)
                ),
            ];

    /// <summary>
    /// The order matters: a claimed task stays "closed" even if its count drops later, and a task
    /// not yet started shows "start" even if its goal is already met. Before the claim, a drop
    /// counts: removing one of 3 favourites turns "done" back into "On going".
    /// </summary>
    static string Status(Customer customer, Challenge challenge) =>
        customer.ClaimedTasks.Contains(challenge.Id) ? "closed"
        : !customer.StartedTasks.Contains(challenge.Id) ? "start"
        : challenge.Count(customer) < challenge.Goal ? "On going"
        : "done";

    static JsonObject Record(Call call, Challenge challenge)
    {
        var status = Status(call.Customer!, challenge);
        // Progress is given in coins, not steps: 2 of 3 favourites for 30 coins make 30 * 2 / 3 =
        // 20. Multiplying first matters, as 2 / 3 in whole numbers would be 0.
        var progress = status switch
        {
            "start" => 0,
            "On going" => challenge.Coins * challenge.Count(call.Customer!) / challenge.Goal,
            _ => challenge.Coins,
        };
        var record = Records.Characteristics(("coins", challenge.Coins.ToString()), ("progress", progress.ToString()));
        record["id"] = Records.Id(challenge.Id);
        record["name"] = call.Say(challenge.Name);
        record["status"] = status;
        return record;
    }

    /// <param name="to">The list that the task joins.</param>
    Answer? Move(Call call, string from, Func<Challenge, List<string>> to)
    {
        if (Array.Find(Challenges(call.Customer!), c => c.Id == call["challengeID"]) is not { } challenge)
            return null;
        // This check also makes a repeated request harmless: after the first claim the status is
        // "closed" instead of "done", so nothing is paid twice.
        if (Status(call.Customer!, challenge) != from)
            return Answer.Refused(
                call.Say("Kjo detyrë ka ndryshuar ndërkohë. Rifresko listën.", "This task has changed meanwhile. Refresh the list.")
            );
        to(challenge).Add(challenge.Id);
        return Answer.Ok();
    }
}
