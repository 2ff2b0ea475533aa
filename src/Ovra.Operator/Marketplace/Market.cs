using System.Text.Json.Serialization;

namespace Ovra.Operator.Marketplace;

/// <summary>Who trades on the marketplace, what they sell, and what they say of each other.</summary>
public sealed class Market
{
    public List<Trader> Traders { get; set; } = [];
    public List<Listing> Listings { get; set; } = [];
    public List<Sale> Sales { get; set; } = [];
    public List<Review> Reviews { get; set; } = [];
    public int LastNumber { get; set; } = 1000;

    public string NewId(string kind) => $"{kind}-{++LastNumber}";

    public Trader? Trader(string id) => Traders.Find(t => t.Id == id);

    /// <summary>Null for a customer without a profile.</summary>
    public Trader? TraderOf(Customer customer) => Traders.Find(t => t.Line == customer.Number);

    public Listing? Listing(string id) => Listings.Find(l => l.Id == id);
}

/// <summary>A customer's profile on the marketplace.</summary>
/// <param name="Line">The number that signs in, and that is paid.</param>
public sealed record Trader(string Id, string Line)
{
    public string Name { get; set; } = "";

    /// <summary>The number to be called on, which may be another one.</summary>
    public string Contact { get; set; } = "";
    public bool IsContactPublic { get; set; }
    public string BirthDate { get; set; } = "";
    public string Town { get; set; } = "";

    /// <summary>Where it lies on this server; "" for none.</summary>
    public string Picture { get; set; } = "";
}

/// <param name="Kind"><see cref="Physical"/>, <see cref="Digital"/> or <see cref="Data"/>.</param>
/// <param name="Seller">The id of a <see cref="Trader"/>.</param>
public sealed record Listing(string Id, string Kind, string Seller, DateTimeOffset Created)
{
    public const string Physical = "physical",
        Digital = "digital",
        Data = "korvanet";
    public const string Active = "active",
        Sold = "sold",
        Canceled = "canceled";

    public string Status { get; set; } = Active;

    /// <summary>When its seller said that it was sold or took it off the market.</summary>
    public DateTimeOffset? Ended { get; set; }

    /// <summary>What customers write themselves reads the same in both languages.</summary>
    public Words Name { get; set; } = new("", "");
    public Words Description { get; set; } = new("", "");
    public string Category { get; set; } = "";
    public string Subcategory { get; set; } = "";
    public string Town { get; set; } = "";
    public string Contact { get; set; } = "";
    public List<ListingPrice> Prices { get; set; } = [];

    /// <summary>Where they lie on this server.</summary>
    public List<string> Pictures { get; set; } = [];
    public List<string> Tags { get; set; } = [];

    /// <summary>What is left of a digital batch.</summary>
    public List<BatchCoupon> Coupons { get; set; } = [];

    /// <summary>The data that a data offer holds: taken from its seller's line when it was listed, given back when it is cancelled.</summary>
    public int DataMb { get; set; }

    /// <summary>How much of it came from which of the seller's bundles.</summary>
    public Dictionary<string, int> TakenFrom { get; set; } = [];

    /// <summary>The operator's own offer, which never runs out.</summary>
    public bool IsSponsored { get; set; }

    [JsonIgnore]
    public bool IsOnSale => Status == Active;
}

/// <param name="Unit">"Cash", "Exchange", "KCoins" or "Credit".</param>
/// <param name="Wanted">What the seller takes in exchange.</param>
public sealed record ListingPrice(string Unit, int Value, Words? Wanted = null);

public sealed record BatchCoupon(string Code, string Serial);

/// <summary>One coupon or data offer that has changed hands in the app.</summary>
/// <param name="Buyer">A line's number.</param>
public sealed record Sale(string Listing, string Buyer, DateTimeOffset At, ListingPrice Price, BatchCoupon? Coupon);

/// <summary>Stars for a seller. Without a comment they count, but are not listed.</summary>
public sealed record Review(string Id, string Seller, string Author, int Stars, DateTimeOffset At)
{
    public Words? Comment { get; set; }
    public Words? Reply { get; set; }
    public DateTimeOffset RepliedAt { get; set; }
}
