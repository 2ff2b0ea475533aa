namespace Ovra.Operator;

public sealed partial class Customer
{
    /// <summary>Where the profile picture lies on this server, with a query; "" for none.</summary>
    public string Picture { get; set; } = "";

    /// <summary>How often the linked social account may be changed, in all and still.</summary>
    public int AccountChanges { get; set; } = 3;
    public int AccountChangesLeft { get; set; } = 3;

    /// <summary>The number on the registered student card; "" for none.</summary>
    public string StudentCard { get; set; } = "";

    /// <summary>What the customer has agreed to, by the consent's id.</summary>
    public HashSet<string> Consents { get; set; } = ["SMS", "push notification", "networkdataandtraffic"];

    /// <summary>Why the account was deleted; null while there is one.</summary>
    public string? LeftBecause { get; set; }
}
