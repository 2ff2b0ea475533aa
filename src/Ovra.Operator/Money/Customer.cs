namespace Ovra.Operator;

public sealed partial class Customer
{
    /// <summary>In lekë.</summary>
    public decimal Credit { get; set; }
    /// <summary>KCoins.</summary>
    public int Coins { get; set; }
    public int DataMb { get; set; }
}
