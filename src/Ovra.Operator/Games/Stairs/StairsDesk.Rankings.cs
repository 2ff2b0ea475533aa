/*
 * Builds the three leaderboards of the stairs game: all time, this month and last month. Ranking
 * mixes the customers who have a score with the made-up Rivals, sorts them, and sends the caller's
 * own entry ahead of the top ten. Customers' scores come from StairsPlayer.Bests, while a rival's
 * score is computed from its place in the list and the month, so nothing is stored for rivals.
 */
using System.Text.Json.Nodes;

namespace Ovra.Operator.Games.Stairs;

// The operator's own lines are ranked among players who exist only here.
sealed partial class StairsDesk
{
    const int Listed = 10;

    /// <summary>
    /// The position feeds RivalScore, so reordering changes the scores. Its factor of 5 shares no
    /// divisor with these 14 entries, which gives each rival a step of its own from 0 to 13. With
    /// 15 entries only three steps would be left.
    /// </summary>
    static readonly (string Name, string Face)[] Rivals =
    [
        ("Erisa M.", "era"),
        ("Gent H.", "gent"),
        ("Beni K.", "beni"),
        ("Lule S.", "lule"),
        ("Dori P.", "dori"),
        ("Klea B.", "ana"),
        ("Arbër Ç.", ""),
        ("Sara V.", "lule"),
        ("Noel T.", ""),
        ("Ina G.", "era"),
        ("Redi L.", "gent"),
        ("Megi Z.", "lule"),
        ("Olti R.", "dori"),
        ("Xhesi N.", ""),
    ];

    /// <summary>Another order in each month, and the same whenever that month is asked for.</summary>
    static int RivalScore(int rival, int month) =>
        40 + (int)(1500 * Math.Pow(0.79, (rival * 5 + month) % Rivals.Length)) + (rival * 37 + month * 11) % 23;

    /// <param name="monthsAgo">Null for all time.</param>
    Answer Ranking(Call call, int? monthsAgo)
    {
        // DefaultIfEmpty makes the best of an empty list 0, where Max alone would throw.
        int Best(StairsPlayer? player) =>
            player == null ? 0
            : monthsAgo is { } ago ? player.Bests.GetValueOrDefault(Month(local.Time, ago))
            : player.Bests.Values.DefaultIfEmpty().Max();
        // For all time a rival takes the best of this month and the two before it. Scores lie
        // between 110 and 1562, so no rival drops out for having none.
        int BestOfRival(int rival) =>
            monthsAgo is { } ago
                ? RivalScore(rival, Month(local.Time, ago))
                : Enumerable.Range(0, 3).Max(past => RivalScore(rival, Month(local.Time, past)));
        // Shortens names to the form the rivals have. The test for an empty last name keeps [0]
        // from throwing.
        Climber Of(Customer line) =>
            new(line.LastName == "" ? line.FirstName : $"{line.FirstName} {line.LastName[0]}.", line.Picture, Best(line.Stairs), line);

        // Called for its effect: it creates the caller's player if there is none yet. Best reads
        // line.Stairs directly, so a ready-made line that came here first would otherwise show 0.
        Player(call);
        // The sort is stable and customers come first, so a customer who ties with a rival is
        // ranked above it.
        var ranked = local
            .State.Customers.Values.Select(Of)
            .Where(climber => climber.Score > 0)
            .Concat(
                Rivals.Select(
                    (rival, index) =>
                        new Climber(rival.Name, rival.Face == "" ? "" : $"pictures/avatar-{rival.Face}.png", BestOfRival(index))
                )
            )
            .OrderByDescending(climber => climber.Score)
            .ToList();
        // Somebody who has not played has rank 0.
        var own = Member("master", Of(call.Customer!), ranked.FindIndex(climber => climber.Line == call.Customer) + 1);
        // Sends up to eleven entries. A caller in the top ten appears twice, first as "master" and
        // again as "member".
        var members = ranked.Take(Listed).Select((climber, index) => Member("member", climber, index + 1)).Prepend(own);
        return Answer.Ok(new JsonArray(new JsonObject { ["parts"] = new JsonObject { ["member"] = new JsonArray([.. members]) } }));
    }

    /// <summary>
    /// An empty picture stays empty, since the address alone would name no picture.
    /// </summary>
    JsonObject Member(string type, Climber climber, int rank) =>
        new()
        {
            ["type"] = type,
            ["name"] = climber.Name,
            ["desc"] = climber.Score.ToString(),
            ["category"] = Records.Id(rank.ToString()),
            ["id"] = new JsonArray(new JsonObject { ["schemeName"] = climber.Picture == "" ? "" : local.Address + climber.Picture }),
        };

    sealed record Climber(string Name, string Picture, int Score, Customer? Line = null);
}
