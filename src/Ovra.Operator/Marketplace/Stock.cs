/*
 * Builds the first marketplace and hands out the current one. The Market extension method is the
 * way in: it returns the market held in the state, or has Open create and store it. Open adds the
 * traders first, because List looks up each seller to copy their town and contact, and then the
 * listings and the reviews, dated back from the present. The small helpers below turn the short
 * rows of the tables into prices, picture paths and coupons.
 */
namespace Ovra.Operator.Marketplace;

/// <summary>The marketplace as its first visitor finds it. Of the ready-made customers Bora and Dritan trade already.</summary>
static partial class Stock
{
    /// <summary>
    /// These ids tie the tables together: they are the traders' ids, the sellers of listings and
    /// both sides of a review. Ovra also decides which listings are sponsored and so stay on sale
    /// after a purchase.
    /// </summary>
    const string Ovra = "MPU-ovra",
        Dritan = "MPU-dritan",
        Bora = "MPU-bora",
        Beni = "MPU-beni",
        Era = "MPU-era",
        Dori = "MPU-dori",
        Kafe = "MPU-kafe",
        Kino = "MPU-kino";

    /// <summary>
    /// Stores the market in the state on first use, so later calls return the same object with its
    /// sales and changes. Code that reads State.Market directly may still find null.
    /// </summary>
    public static Market Market(this LocalOperator local) => local.State.Market ??= Open(local.Time.GetUtcNow());

    /// <summary>
    /// Everything is dated relative to now. With the formula for listings below, the first thing is
    /// 1 hour old, the second 1.9 hours and the eleventh 1 + 100 * 0.9 = 91 hours; the 48th comes
    /// to about 83 days.
    /// </summary>
    static Market Open(DateTimeOffset now)
    {
        var market = new Market();
        // Dritan and Bora take the lines of ready-made customers, so a sale of theirs can be paid
        // out to a real account. The others have numbers of their own. The line serves as the
        // public contact too.
        foreach (
            var (id, line, name, town, picture) in ((string, string, string, string, string)[])
                [
                    (Dritan, ReadyMadeCustomers.Hybrid, "Dritan Kola", "Durrës", "profile-dritan"),
                    (Bora, ReadyMadeCustomers.Postpaid, "Bora Leka", "Tiranë", "profile-bora"),
                    (Beni, "355692204101", "Beni Hoxha", "Tiranë", "avatar-beni"),
                    (Era, "355692204102", "Era Shehu", "Vlorë", "avatar-era"),
                    (Dori, "355692204103", "Dori Marku", "Shkodër", "avatar-dori"),
                    (Kafe, "355692204104", "Kafe Mali", "Tiranë", "logo-kafe-mali"),
                    (Kino, "355692204105", "Kino Hëna", "Korçë", "logo-kino-hena"),
                    (Ovra, "355692204100", "Ovra", "Tiranë", "ovi"),
                ]
        )
            market.Traders.Add(
                new(id, line)
                {
                    Name = name,
                    Contact = line,
                    IsContactPublic = true,
                    BirthDate = "04/02/1999",
                    Town = town,
                    Picture = Picture(picture),
                }
            );

        // The older a listing, the further it is from the one before: some are of today, some months old.
        foreach (var (place, thing) in Things.Index())
            market.Listings.Add(List(market, thing, now.AddHours(-1 - place * place * 0.9)));

        // The first review is 20 hours old and each further one 53 hours older; the reply time is
        // 3 hours after the review. The third row, at index 2, is thus 126 hours old, with its
        // reply time 123 hours ago.
        foreach (var (place, (seller, author, stars, comment, reply)) in Opinions.Index())
            market.Reviews.Add(
                new(market.NewId("MPR"), seller, author, stars, now.AddHours(-20 - place * 53))
                {
                    Comment = comment,
                    Reply = reply,
                    RepliedAt = now.AddHours(-17 - place * 53),
                }
            );
        return market;
    }

    /// <summary>
    /// Turns one table row into a listing. The kind, category and data volume come from Categories
    /// and the town and contact from the seller, so a row need not repeat them.
    /// </summary>
    static Listing List(Market market, Thing thing, DateTimeOffset created)
    {
        // A subcategory that Categories does not know, or a seller not yet among the traders,
        // would end in a null reference here, while the market is being opened.
        var category = Categories.Above(thing.Subcategory)!;
        var seller = market.Trader(thing.Seller)!;
        var id = market.NewId("MP");
        // Only digital listings get coupons, between 4 and 12 of them, depending on the market's
        // last number: 20 gives 4 + 20 % 9 = 6. That number also serves as the batch from which
        // the codes are worked out.
        return new(id, category.Kind, seller.Id, created)
        {
            Name = thing.Name,
            Description = thing.Description,
            Category = category.Id,
            Subcategory = thing.Subcategory,
            Town = seller.Town,
            Contact = seller.Contact,
            Prices = [.. thing.Prices],
            DataMb = Categories.Sub(thing.Subcategory)!.DataMb,
            IsSponsored = seller.Id == Ovra,
            // Everything is pictured twice; "-b" shows the second picture first.
            Pictures =
            [
                Picture("market-" + thing.Picture),
                Picture("market-" + (thing.Picture.EndsWith("-b") ? thing.Picture[..^2] : thing.Picture + "-b")),
            ],
            Coupons =
                category.Kind != Listing.Digital
                    ? []
                    : [.. Enumerable.Range(1, 4 + market.LastNumber % 9).Select(n => Coupon(thing.Picture, market.LastNumber, n))],
        };
    }

    /// <summary>
    /// The code is the first four letters of the word and a number from 1000 to 9999. For "coffee",
    /// batch 2 and n 1, (15838 + 4583) % 9000 + 1000 = 3421 gives "COFF-3421", with "20001" as the
    /// second value. Within a batch the numbers do not repeat, since 4583 and 9000 share no factor.
    /// A word under four letters throws, so a digital thing needs a longer picture name than "bag".
    /// </summary>
    static BatchCoupon Coupon(string word, int batch, int n) =>
        new($"{word[..4].ToUpperInvariant()}-{(batch * 7919 + n * 4583) % 9000 + 1000}", $"{batch}{n:0000}");

    /// <summary>
    /// The path is relative; TraderDesk.Record puts the operator's address in front of it when it
    /// answers.
    /// </summary>
    static string Picture(string name) => $"pictures/{name}.png?v=1";

    /// <summary>
    /// One row of the table, before it has an id, a date or a category. Prices may hold several
    /// units, and the buyer chooses among those that Buy accepts.
    /// </summary>
    sealed record Thing(string Subcategory, string Seller, string Picture, Words Name, Words Description, params ListingPrice[] Prices);

    /// <summary>
    /// The unit names in these four helpers are compared as text in ShopWindowDesk.Buy, so they
    /// must change together with it.
    /// </summary>
    static ListingPrice Cash(int price) => new("Cash", price);

    static ListingPrice Coins(int price) => new("KCoins", price);

    static ListingPrice Credit(int price) => new("Credit", price);

    /// <summary>
    /// An exchange has no amount, so its value is 0 and the words say what the seller would like in
    /// return.
    /// </summary>
    static ListingPrice Swap(string al, string en) => new("Exchange", 0, new(al, en));
}
