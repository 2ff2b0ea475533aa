using Ovra.Backend;

namespace Ovra.Platform;

/// <summary>Counts what customers use: an event with one name and one value.</summary>
public sealed class Analytics(DebugLog log)
{
    public event Action<string, string, string>? Tracked;

    public void Track(string name, string key, string value)
    {
        log.Write(nameof(Analytics), $"{name} {key}={value}");
        Tracked?.Invoke(name, key, value);
    }
}
