namespace Ovra.Backend;

/// <summary>What engineers read while they look for a fault. Secrets are masked before a line is kept.</summary>
public sealed class DebugLog(Func<string, string> mask)
{
    const int Kept = 500;
    readonly Queue<string> lines = new();

    public IReadOnlyList<string> Lines { get { lock (lines) return [.. lines]; } }

    public event Action<string>? Written;

    public void Write(string step, string text)
    {
        var line = $"{step}: {mask(text)}";
        lock (lines)
        {
            lines.Enqueue(line);
            if (lines.Count > Kept) lines.Dequeue();
        }
        Written?.Invoke(line);
    }
}
