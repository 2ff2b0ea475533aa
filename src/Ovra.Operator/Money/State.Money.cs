namespace Ovra.Operator;

public sealed partial class State
{
    /// <summary>The card processor's customers by their ids.</summary>
    public Dictionary<string, Wallet> Wallets { get; set; } = [];
}
