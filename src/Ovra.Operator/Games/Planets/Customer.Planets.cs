namespace Ovra.Operator;

public sealed partial class Customer
{
    /// <summary>The last flight of the planet game.</summary>
    public PlanetFlight? Flight { get; set; }

    /// <summary>Flights that have been bought and not flown yet.</summary>
    public int BoughtFlights { get; set; }
}

/// <param name="OfTheDay">1 for the day's first flight.</param>
/// <param name="Levels">The megabytes behind each planet of each level; 0 is the monster.</param>
public sealed record PlanetFlight(string Id, DateOnly Day, int OfTheDay, int[][] Levels)
{
    /// <summary>The planet that was picked in each level so far.</summary>
    public List<int> Picks { get; set; } = [];

    /// <summary>The megabytes that it has brought onto the line.</summary>
    public int Granted { get; set; }

    internal IEnumerable<int> Found => Picks.Select((pick, level) => Levels[level][pick]);
    internal bool IsLost => Found.Contains(0);
    internal bool IsWon => !IsLost && Picks.Count == Levels.Length;
}
