/*
 * Runs the stairs game for a customer: it hands out daily plays, starts runs and books what the
 * app reports about them. The constructor ties the app's calls to their handlers, including those
 * for the rankings and the shop. State lives in the customer's StairsPlayer, which the Player
 * methods create on first use and refill for the day. Start must come before Count, because a
 * report is accepted only for the run that was started last.
 */
using System.Text.Json.Nodes;

namespace Ovra.Operator.Games.Stairs;

/// <summary>The stairs game: the day's plays, the runs and what they collect.</summary>
sealed partial class StairsDesk
{
    // The app is told the same in _config.stairs.json.
    const int Prize = 500,
        RefillHour = 6;
    const int PlaysADay = 3;

    /// <summary>More than this no honest run collects.</summary>
    const int MostInRun = 120;

    readonly LocalOperator local;

    public StairsDesk(LocalOperator local)
    {
        this.local = local;
        local.On("prepareOpenGame", _ => Answer.Ok());
        local.On("prepareStartGame", call => Start(call, isPaid: true));
        local.On("prepareStartGameFree", call => Start(call, isPaid: false));
        // The four reports share one handler. Whether a run can earn megabytes is read from the
        // run itself and not from the name of the call.
        foreach (var report in (string[])["prepareGameIsPlaying", "prepareGameIsPlayingFree", "prepareEndGame", "prepareEndGameFree"])
            local.On(report, Count);

        local.On("prepareGetGameAllTimeLeaderboard", call => Ranking(call, monthsAgo: null));
        local.On("prepareGetGameCurrentMonthLeaderboard", call => Ranking(call, monthsAgo: 0));
        local.On("prepareGetGameLastMonthLeaderboard", call => Ranking(call, monthsAgo: 1));

        local.On("prepareGetZelvoGameElementsRequest", Offers);
        local.On("prepareActivateZelvoGameProductElement", SellPlays);
        local.On("prepareActivateGameBoundle", call => call["productID"] == PlainPrize ? GivePrize(call, times: 1) : null);
        local.On(
            "prepareActivateDoubleAmountGameBoundle",
            call => call["boundleName"] == DoubledPrizeFor(call.Customer!) ? GivePrize(call, times: 2) : null
        );
        local.On("prepareGetGameProducts", Catalogue);
        local.On("prepareGameProductRedeem", SellCharacter);
    }

    /// <summary>The game's figures travel in the loyalty account, which others answer.</summary>
    public static JsonObject AddProfile(JsonObject account, Customer customer, TimeProvider time)
    {
        // Goes through Player, so the "lives" below already include the day's refill. The account
        // must come with its details and their balance list, and is changed in place.
        var player = Player(customer, time);
        var details = account["details"]!;
        details["loyaltyAccountAmount"] = new JsonObject { ["value"] = player.Bests.Values.DefaultIfEmpty().Max() };
        foreach (
            var (type, value) in ((string, int)[])
                [("MB", player.Megabytes), ("lives", player.Plays), ("min_value", 0), ("max_value", Prize)]
        )
            details["balance"]!
                .AsArray()
                .Add(
                    (JsonNode)
                        new JsonObject
                        {
                            ["type"] = type,
                            ["amount"] = new JsonObject { ["value"] = value },
                        }
                );
        return account;
    }

    StairsPlayer Player(Call call) => Player(call.Customer!, local.Time);

    /// <summary>With the day's plays.</summary>
    static StairsPlayer Player(Customer customer, TimeProvider time)
    {
        // The ready-made lines have played before, so that the prize can be tried out.
        var player = customer.Stairs ??= customer.Number switch
        {
            ReadyMadeCustomers.Prepaid => new() { Megabytes = 460, Bests = { [Month(time, 1)] = 204 } },
            ReadyMadeCustomers.Postpaid => new() { Megabytes = Prize, Bests = { [Month(time, 0)] = 655 } },
            _ => new(),
        };
        // The game's day starts at 6:00 local time: at 5:30 on the 9th, taking off six hours still
        // gives the 8th.
        var today = DateOnly.FromDateTime(time.GetLocalNow().AddHours(-RefillHour).DateTime);
        if (player.Refilled < today)
        {
            // Tops up to three and does not add three: one play left becomes 3, while five, some
            // of them bought, stay 5.
            player.Plays = Math.Max(player.Plays, PlaysADay);
            player.Refilled = today;
        }
        return player;
    }

    static int Month(TimeProvider time, int ago)
    {
        // AddMonths stops at the end of a shorter month, so one month before 31 March falls in
        // February. It also crosses years, so January leads back to December of the year before.
        var then = time.GetLocalNow().AddMonths(-ago);
        return then.Year * 100 + then.Month;
    }

    Answer Start(Call call, bool isPaid)
    {
        var player = Player(call);
        if (isPaid && player.Plays < 1)
            return Answer.Refused(call.Say("Lojërat e sotme mbaruan.", "Today's plays are used up."));
        if (isPaid)
            player.Plays--;
        // Takes the present megabytes as the baseline for Count. The new run replaces the last
        // one, whose reports are refused from now on.
        player.Run = new($"stairs-{Guid.NewGuid():N}", isPaid, player.Megabytes);
        return Answer.Ok(new JsonObject { ["id"] = Records.Id(player.Run.Id) });
    }

    /// <summary>A report names the player's total, so one that comes twice or late adds nothing.</summary>
    Answer Count(Call call)
    {
        // Null when the report has no event of that name. Without valid "Points" the whole report
        // is refused, while without "MB" only the best score is updated.
        string? Counter(string name) =>
            call.Json!["parts"]!["event"]!.AsArray().FirstOrDefault(e => (string?)e!["name"] == name)?["desc"]?.ToString();

        var player = Player(call);
        if (player.Run is not { } run || run.Id != call["gameID"] || !int.TryParse(Counter("Points"), out var points))
            return Answer.Refused(call.Say("Kjo lojë nuk njihet.", "This run is not known."));
        var month = Month(local.Time, 0);
        // Free runs count towards the month's best too, but only paid ones earn megabytes below.
        player.Bests[month] = Math.Max(points, player.Bests.GetValueOrDefault(month));
        if (run.IsPaid && int.TryParse(Counter("MB"), out var total) && total > run.Counted)
        {
            // With 460 at the start, a report of 490 adds 30. A report of 600 then adds 90 and not
            // 110, because the run has reached its 120.
            var more = Math.Min(total - run.Counted, MostInRun - run.Collected);
            player.Megabytes += more;
            // Counted moves to the full total even when less was added, so the part above the
            // limit is not added by a later report.
            player.Run = run with { Counted = total, Collected = run.Collected + more };
        }
        return Answer.Ok();
    }
}
