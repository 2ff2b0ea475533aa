namespace Ovra.Operator;

public sealed partial class Customer
{
    /// <summary>Where the profile picture lies on this server, with a query; "" for none.</summary>
    public string Picture { get; set; } = "";
}
