namespace Ovra.Operator;

public sealed partial class State
{
    /// <summary>The data that is on sale now, oldest first.</summary>
    public List<DataListing> DataListings { get; set; } = [];
    public int LastDataListing { get; set; }

    /// <summary>The day on which the people around have last put data on sale.</summary>
    public DateOnly DataMarketStocked { get; set; }

    /// <summary>Every bundle that one line has given to another, oldest first.</summary>
    public List<GivenBundle> GivenBundles { get; set; } = [];
}

/// <summary>Data on sale. It has left its seller's line, and goes back there unless somebody buys it in time.</summary>
/// <param name="Seller">A number; "" for the made-up people who keep the market going.</param>
public sealed record DataListing(
    string Id,
    string Seller,
    string SellerName,
    int Mb,
    int Price,
    DateTimeOffset Listed,
    DateTimeOffset Until
)
{
    /// <summary>The megabytes that it has taken from each of its seller's bundles.</summary>
    public Dictionary<string, int> TakenFrom { get; set; } = [];
}

public sealed record DataTrade(DateTimeOffset At, int Mb, int Coins);

public sealed record GivenBundle(DateTimeOffset At, string Sender, string Receiver, Words Name);
