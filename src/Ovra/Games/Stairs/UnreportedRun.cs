using Ovra.Backend;
using Ovra.Engine;
using Ovra.Foundation.Requesting;

namespace Ovra.Games.Stairs;

/// <summary>What a report tells of a run. The megabytes are the player's total, so a report that comes twice adds nothing.</summary>
public sealed record RunFigures(string Time, string Id, bool IsFree, int Hearts, int Megabytes, int Points)
{
    public WebRequest In(Func<string, string, string, string, string, WebRequest> report) =>
        report(Time, Id, $"{Hearts}", $"{Megabytes}", $"{Points}");

    public WebRequest AsEnd(HttpCollections http) => In(IsFree ? http.prepareEndGameFree : http.prepareEndGame);

    public static RunFigures Read(Json kept) =>
        new(
            kept["time"],
            kept["id"],
            kept["free"].Truth,
            (int)kept["hearts"].Whole,
            (int)kept["megabytes"].Whole,
            (int)kept["points"].Whole
        );

    public Json Write() =>
        Json.Object(("time", Time), ("id", Id), ("free", IsFree), ("hearts", Hearts), ("megabytes", Megabytes), ("points", Points));
}

/// <summary>The end of the last run, until the backend has answered its report.</summary>
public sealed class UnreportedRun(UnderWay underWay)
{
    public const string Kind = "run";

    public RunFigures? Run => underWay.Of(Kind) is [.., var last] ? RunFigures.Read(last.Content) : null;

    public void Keep(RunFigures run, string number) => underWay.Keep(Kind, run.Id, run.Write(), number);

    public void Forget()
    {
        foreach (var run in underWay.Of(Kind))
            underWay.Forget(Kind, run.Id);
    }
}
