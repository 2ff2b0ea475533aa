using Ovra.Engine;
using Ovra.Platform;

namespace Ovra.Foundation.Requesting;

/// <summary>
/// What has been ordered or won and is not answered for good: the next start goes on with it. It outlives the app, but no sign-out,
/// and is nobody else's.
/// </summary>
public sealed class UnderWay(PreferenceStore store, TimeProvider time)
{
    const string Key = "underWay";

    /// <param name="Kind">What the next start does with it.</param>
    /// <param name="Id">A second entry of the same kind and id replaces the first.</param>
    public sealed record Entry(string Kind, string Id, DateTimeOffset Since, Json Content);

    public IReadOnlyList<Entry> Of(string kind) => [.. All().Where(entry => entry.Kind == kind)];

    /// <summary>Nobody is signed in where the number is missing or has changed, and there is nobody to keep it for.</summary>
    /// <param name="number">Whose it is, where they may have signed out meanwhile.</param>
    public void Keep(string kind, string id, Json content, string? number = null)
    {
        if (Number != "" && (number ?? Number) == Number)
            Write([.. All().Where(entry => !Is(entry, kind, id)), new(kind, id, time.GetUtcNow(), content)]);
    }

    public void Forget(string kind, string id)
    {
        var all = All();
        if (all.RemoveAll(entry => Is(entry, kind, id)) > 0)
            Write(all);
    }

    /// <summary>Ends when all of it is on the disk, or the disk has refused it.</summary>
    public Task Saved() => Task.Run(store.Save);

    string Number => store.Text(Cons.authUserMsisdn);

    static bool Is(Entry entry, string kind, string id) => entry.Kind == kind && entry.Id == id;

    List<Entry> All() =>
        store.Has(Key) && Json.Read(store.Text(Key)) is var kept && kept["number"] == Number ? [.. kept["entries"].Select(Read)] : [];

    static Entry Read(Json entry) =>
        new(entry["kind"], entry["id"], DateTimeOffset.FromUnixTimeSeconds(entry["since"].Whole), entry["content"]);

    void Write(IEnumerable<Entry> entries)
    {
        var written = entries.Select(entry =>
            Json.Object(("kind", entry.Kind), ("id", entry.Id), ("since", entry.Since.ToUnixTimeSeconds()), ("content", entry.Content))
        );
        store.Set(Key, Json.Object(("number", Number), ("entries", Json.Array(written))).Write());
    }
}
