namespace Ovra.Operator;

public sealed partial class Customer
{
    /// <summary>In lekë.</summary>
    public decimal Credit { get; set; }
    /// <summary>KCoins.</summary>
    public int Coins { get; set; }
    public int DataMb { get; set; }
    /// <summary>The extra data of a power-up lasts until then.</summary>
    public DateTimeOffset PowerUpUntil { get; set; }
    /// <summary>The day's box has been opened on this day.</summary>
    public DateOnly BoxOpened { get; set; }
}
