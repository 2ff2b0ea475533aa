using Ovra.Backend;
using Ovra.Engine;
using Ovra.Platform;

namespace Ovra.Games.Stairs;

/// <summary>What a report tells of a run. The megabytes are the player's total, so a report that comes twice adds nothing.</summary>
public sealed record RunFigures(string Time, string Id, bool IsFree, int Hearts, int Megabytes, int Points)
{
    public WebRequest In(Func<string, string, string, string, string, WebRequest> report) =>
        report(Time, Id, $"{Hearts}", $"{Megabytes}", $"{Points}");
}

/// <summary>The end of the last run, until the backend has answered its report. It outlives the app, but no sign-out.</summary>
public sealed class UnreportedRun(PreferenceStore store)
{
    const string Key = "gameUnreportedRun";

    public RunFigures? Run =>
        store.Has(Key) && Json.Read(store.Text(Key)) is var kept && IsSignedIn(kept["number"])
            ? new(
                kept["time"],
                kept["id"],
                kept["free"].Truth,
                (int)kept["hearts"].Whole,
                (int)kept["megabytes"].Whole,
                (int)kept["points"].Whole
            )
            : null;

    public void Keep(RunFigures run, string number)
    {
        if (!IsSignedIn(number))
            return;
        store.Set(
            Key,
            Json.Object(
                    ("number", number),
                    ("time", run.Time),
                    ("id", run.Id),
                    ("free", run.IsFree),
                    ("hearts", run.Hearts),
                    ("megabytes", run.Megabytes),
                    ("points", run.Points)
                )
                .Write()
        );
    }

    public void Forget() => store.Delete(Key);

    bool IsSignedIn(string number) => number == store.Text(Cons.authUserMsisdn);
}
