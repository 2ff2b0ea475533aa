namespace Ovra.Platform;

/// <summary>Counts what customers use: an event with one name and one value.</summary>
public sealed class Analytics(Action<string, string> log)
{
    public event Action<string, string, string>? Tracked;

    public void Track(string name, string key, string value)
    {
        log(nameof(Analytics), $"{name} {key}={value}");
        Tracked?.Invoke(name, key, value);
    }
}
