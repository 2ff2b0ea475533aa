namespace Ovra.Backend;

/// <summary>What engineers read while they look for a fault. Secrets and phone numbers are masked before a line is kept.</summary>
/// <param name="maskContent">For a reply, whose secrets need not be known yet.</param>
public sealed class DebugLog(Func<string, string> mask, Func<string, string>? maskContent = null)
{
    const int Kept = 500,
        LongestContent = 4000;
    readonly Queue<string> lines = new();

    public IReadOnlyList<string> Lines
    {
        get
        {
            lock (lines)
                return [.. lines];
        }
    }

    public event Action<string>? Written;

    /// <summary>Without what takes time to write, for whoever measures the app by it.</summary>
    public bool IsShort { get; set; }

    /// <summary>Somebody reads along, so that what takes time to write is worth it.</summary>
    public bool IsDetailed => Written != null && !IsShort;

    /// <param name="content">A whole reply; only those who follow the log see it.</param>
    public void Write(string step, string text, string content = "")
    {
        var line = $"{step}: {mask(text)}";
        if (content != "" && IsDetailed)
        {
            var masked = mask((maskContent ?? mask)(content));
            line += " " + masked[..Math.Min(masked.Length, LongestContent)];
        }
        lock (lines)
        {
            lines.Enqueue(line);
            if (lines.Count > Kept)
                lines.Dequeue();
        }
        Written?.Invoke(line);
    }
}
