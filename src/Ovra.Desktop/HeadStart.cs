using System.Runtime;

namespace Ovra.Desktop;

/// <summary>
/// Has the runtime note which code the start needs, and prepare on another core what the last start needed. The notes name
/// methods only; those of another build are ignored.
/// </summary>
sealed class HeadStart : IDisposable
{
    readonly string kept, mine;
    bool ended;

    public HeadStart(string folder)
    {
        // The runtime reads and writes one file. A start that only hands over a link must not leave its own short notes there.
        (kept, mine) = (Path.Combine(folder, "start"), Path.Combine(folder, "start." + Environment.ProcessId));
        try { if (File.Exists(kept)) File.Copy(kept, mine, overwrite: true); }
        catch (IOException) { } // a slower start is all that comes of it
        ProfileOptimization.SetProfileRoot(folder);
        ProfileOptimization.StartProfile(Path.GetFileName(mine));
        // Read by now; a start that is killed leaves nothing behind.
        if (File.Exists(mine)) File.Delete(mine);
    }

    /// <summary>Once the first screen is there and has filled, this start's notes become the next one's.</summary>
    public async Task KeepAfter(Task firstScreen)
    {
        await firstScreen.ConfigureAwait(false);
        await Task.Delay(500).ConfigureAwait(false);
        if (End() && File.Exists(mine)) File.Move(mine, kept, overwrite: true);
    }

    public void Dispose()
    {
        if (End() && File.Exists(mine)) File.Delete(mine);
    }

    bool End()
    {
        if (Interlocked.Exchange(ref ended, true)) return false;
        ProfileOptimization.StartProfile(null);
        return true;
    }
}
