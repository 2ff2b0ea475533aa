/*
 * Holds the fixed catalogue that listings are filed under, with what each part of it allows. A
 * category has a kind, and the kind decides how its listings may be paid for. A sub-category of
 * data also carries an amount and a price range. SellingDesk leans on all of this when a seller
 * describes a listing: Above and the kind decide whether it may move there, PaymentMethodsOf
 * limits its prices, and Sub gives the size and range of a data offer.
 */
namespace Ovra.Operator.Marketplace;

/// <param name="Kind">Of the listings in it.</param>
/// <param name="Tags">Suggested to sellers, joined by vertical bars.</param>
sealed record Category(string Id, string Kind, Words Name, Words Tags, params Subcategory[] Subcategories)
{
    /// <summary>
    /// Worked out from the kind on each read, so the two cannot drift apart.
    /// </summary>
    public string[] PaymentMethods => PaymentMethodsOf(Kind);

    /// <summary>
    /// Static, because SellingDesk asks with the kind of a listing whose category may no longer be
    /// in the catalogue. The words are those of ListingPrice.Unit and are compared letter by
    /// letter. Data offers fall to the last arm and take KCoins only.
    /// </summary>
    public static string[] PaymentMethodsOf(string kind) =>
        kind switch
        {
            Listing.Physical => ["Cash", "Exchange"],
            Listing.Digital => ["KCoins", "Credit"],
            _ => ["KCoins"],
        };
}

/// <summary>Among data offers it is an amount of data, with the KCoins that may be asked for it.</summary>
sealed record Subcategory(string Id, Words Name, int DataMb = 0, int MinPrice = 0, int MaxPrice = 0);

/// <summary>
/// Listings store these ids as plain text. Once an id is renamed or removed here, a listing that
/// has it can keep it, but no listing can move to it.
/// </summary>
static class Categories
{
    /// <summary>The share of a data offer's price that the operator keeps, in per cent.</summary>
    public const int DataFee = 10;

    /// <summary>
    /// Both lookups search by sub-category id alone and take the first match, so such an id must be
    /// unique across all categories, not just within its own. The numbers of a data entry are
    /// megabytes, lowest price and highest price: "data-1024" is 1024 MB for 30 to 150 KCoins, both
    /// ends allowed. Elsewhere they stay 0.
    /// </summary>
    public static IReadOnlyList<Category> All { get; } =
    [
        new(
            "tech",
            Listing.Physical,
            new("Teknologji", "Tech"),
            new("si i ri|me garanci|me kuti|me karikues", "like new|warranty|boxed|with charger"),
            new("tech-phones", new("Telefona", "Phones")),
            new("tech-computers", new("Kompjuterë", "Computers")),
            new("tech-watches", new("Orë", "Watches")),
            new("tech-gadgets", new("Aksesorë", "Gadgets"))
        ),
        new(
            "food",
            Listing.Digital,
            new("Ushqim", "Food"),
            new("kupon|për dy|fundjavë", "coupon|for two|weekend"),
            new("food-coffee", new("Kafe", "Coffee")),
            new("food-pizza", new("Pica", "Pizza")),
            new("food-sweets", new("Ëmbëlsira", "Sweets"))
        ),
        new(
            "data",
            Listing.Data,
            new("Internet", "Data"),
            new("internet|menjëherë", "data|instant"),
            new("data-500", new("500 MB", "500 MB"), 500, 15, 90),
            new("data-1024", new("1 GB", "1 GB"), 1024, 30, 150),
            new("data-2048", new("2 GB", "2 GB"), 2048, 60, 300)
        ),
        new(
            "music",
            Listing.Physical,
            new("Muzikë", "Music"),
            new("pa tel|si i ri|me kuti", "wireless|like new|boxed"),
            new("music-headphones", new("Kufje", "Headphones")),
            new("music-speakers", new("Altoparlantë", "Speakers")),
            new("music-instruments", new("Vegla", "Instruments"))
        ),
        new(
            "style",
            Listing.Physical,
            new("Veshje", "Style"),
            new("e paveshur|vintage|punë dore", "never worn|vintage|handmade"),
            new("style-clothes", new("Rroba", "Clothes")),
            new("style-shoes", new("Atlete", "Trainers")),
            new("style-extras", new("Çanta e syze", "Bags and shades"))
        ),
        new(
            "sport",
            Listing.Physical,
            new("Sport", "Sport"),
            new("pak i përdorur|për fillestarë", "hardly used|for beginners"),
            new("sport-wheels", new("Mbi rrota", "On wheels")),
            new("sport-balls", new("Topa", "Balls"))
        ),
        new(
            "study",
            Listing.Physical,
            new("Studime", "Study"),
            new("pa shënime|viti i parë|për konvikt", "no notes|first year|for the dorm"),
            new("study-books", new("Libra", "Books")),
            new("study-room", new("Për dhomën", "For your room"))
        ),
        new(
            "out",
            Listing.Digital,
            new("Dalje", "Going out"),
            new("biletë|dhuratë|për dy", "ticket|gift|for two"),
            new("out-cinema", new("Kinema", "Cinema")),
            new("out-concerts", new("Koncerte", "Concerts")),
            new("out-gifts", new("Dhurata", "Gifts"))
        ),
    ];

    /// <summary>The category that a sub-category belongs to.</summary>
    public static Category? Above(string subcategory) => All.FirstOrDefault(c => c.Subcategories.Any(s => s.Id == subcategory));

    /// <summary>
    /// Null for an id that is not in the catalogue. SetDataAside then leaves the data of the
    /// listing as it is.
    /// </summary>
    public static Subcategory? Sub(string id) => All.SelectMany(c => c.Subcategories).FirstOrDefault(s => s.Id == id);
}
