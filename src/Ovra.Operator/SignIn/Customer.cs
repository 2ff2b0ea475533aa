namespace Ovra.Operator;

public sealed partial class Customer
{
    /// <summary>The code that the last SMS carried; "" once used.</summary>
    public string Pin { get; set; } = "";
    public DateTimeOffset PinUntil { get; set; }
}
