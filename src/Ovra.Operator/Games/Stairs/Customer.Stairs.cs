namespace Ovra.Operator;

public sealed partial class Customer
{
    /// <summary>Null until the line has met the stairs game.</summary>
    public StairsPlayer? Stairs { get; set; }
}

public sealed class StairsPlayer
{
    public int Plays { get; set; }

    /// <summary>The plays have been refilled for this day.</summary>
    public DateOnly Refilled { get; set; }

    /// <summary>Collected towards the prize; not on the line yet.</summary>
    public int Megabytes { get; set; }

    /// <summary>The best score of each month, by year × 100 + month.</summary>
    public Dictionary<int, int> Bests { get; set; } = [];
    public List<string> Characters { get; set; } = [];

    /// <summary>The last one that was started.</summary>
    public StairsRun? Run { get; set; }
}

/// <param name="Counted">The megabytes that the player had at the run's last report.</param>
public sealed record StairsRun(string Id, bool IsPaid, int Counted)
{
    public int Collected { get; init; }
}
