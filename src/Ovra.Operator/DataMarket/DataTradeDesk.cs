/*
 * Runs a market where customers put data on sale for KCoins and buy it from others. Each handler
 * is registered through On, which first takes expired listings off the market, so the handlers
 * work on State.DataListings without them. Sell takes the data from the seller at once and the
 * listing holds it until Buy passes it on or GiveBack returns it, after a cancellation or when
 * time runs out. Stock adds offers with an empty seller once a day, when somebody looks at the
 * market. The operator's own offers are made anew for each request and are not kept in the list.
 */
using System.Globalization;
using System.Text.Json.Nodes;

namespace Ovra.Operator.DataMarket;

/// <summary>Customers sell data to each other for KCoins; the operator keeps a fee, and sells some of its own.</summary>
sealed class DataTradeDesk
{
    /// <summary>
    /// Fee is a percentage of the price. PageSize is the length of a page of offers and also the
    /// most listings that one seller may have. OwnStock is only a number to show: buying from the
    /// operator does not lower it.
    /// </summary>
    const int Fee = 10,
        PageSize = 10,
        OwnStock = 5;
    /// <summary>
    /// Three kinds of id share the prefix: sizes such as "DATA-500MB", listings such as "DATA-17"
    /// and the operator's offers such as "DATA-OVRA-500".
    /// </summary>
    const string Prefix = "DATA-",
        OwnPrefix = Prefix + "OVRA-";
    /// <summary>
    /// OnSale runs from the time of listing, Usable from the time of purchase.
    /// </summary>
    static readonly TimeSpan OnSale = TimeSpan.FromDays(7),
        Usable = TimeSpan.FromDays(7);

    /// <param name="Crowd">How many offers the people around keep up.</param>
    sealed record Size(int Mb, int MinPrice, int MaxPrice, int Crowd)
    {
        /// <summary>
        /// Built from Mb and not from Name, so 1 GB has the id "DATA-1024MB".
        /// </summary>
        public string Id => $"{Prefix}{Mb}MB";
        public string Name => NameOf(Mb);
    }

    /// <summary>
    /// Record looks up a listing's size here by Mb and throws if there is none, so a size must stay
    /// while listings of it are kept. A Crowd of 0 means that 5 GB is on offer only when a customer
    /// sells it.
    /// </summary>
    static Size[] Sizes =>
        field ??= [
            new(100, 5, 30, 5),
            new(250, 10, 60, 7),
            new(500, 20, 120, 13),
            new(1024, 40, 200, 6),
            new(2048, 70, 350, 3),
            new(5120, 150, 700, 0),
        ];
    static string[] People =>
        field ??= [
            "Arbër K.",
            "Megi S.",
            "Endri H.",
            "Sara M.",
            "Klea B.",
            "Redi T.",
            "Noel P.",
            "Ina D.",
            "Gerti L.",
            "Livia Z.",
            "Eno C.",
        ];

    readonly LocalOperator local;

    public DataTradeDesk(LocalOperator local)
    {
        this.local = local;
        On("prepareGetbBuyCagtegories", Categories);
        // The value named "limit" is used as a page number that starts at zero: 0 gives offers 1
        // to 10, 1 gives offers 11 to 20.
        On(
            "prepareGetBuyProductsByCagtegoryId",
            call =>
                Offers(
                    call,
                    all => all.Skip(PageSize * call.Json!["queryOptions"]!["pagination"]!["limit"]!.GetValue<int>()).Take(PageSize)
                )
        );
        On("prepareGetBuyProductById", call => Offers(call, all => all.Where(offer => offer.Id == call["productId"])));
        On("prepareBuyTheProduct", Buy);
        On("prepareGetAvailableBalanceToSell", call => call["serviceBalanceType"] == "data" ? Balance(call) : null);
        On("prepareGetPredefinedProductsToSell", Amounts);
        On("prepareSellProduct", Sell);
        On("prepareGetMarketTransfers", OwnListings);
        On("prepareSellCancelProduct", Cancel);
        On("prepareGetProductsHistory", History);
    }

    DateTimeOffset Now => local.Time.GetUtcNow();
    List<DataListing> Listings => local.State.DataListings;

    /// <summary>
    /// Whole division, exact for the sizes sold here: 2048 gives "2 GB", but 1536 would give "1
    /// GB".
    /// </summary>
    internal static string NameOf(int mb) => mb < 1024 ? $"{mb} MB" : $"{mb / 1024} GB";

    /// <summary>
    /// Wraps each handler so that expired listings are given back before it runs. ToList is needed
    /// because GiveBack removes from the list that is being searched.
    /// </summary>
    void On(string name, Func<Call, Answer?> answer) =>
        local.On(
            name,
            call =>
            {
                foreach (var over in Listings.Where(listing => listing.Until <= Now).ToList())
                    GiveBack(over);
                return answer(call);
            }
        );

    /// <summary>
    /// Returns the data to the seller by way of TakenFrom, which TakeData filled at the sale.
    /// Offers of the people around have no customer as seller and are just removed.
    /// </summary>
    void GiveBack(DataListing listing)
    {
        Listings.Remove(listing);
        local.State.Customers.GetValueOrDefault(listing.Seller)?.ReturnData(listing.Mb, listing.TakenFrom);
    }

    /// <summary>
    /// The number comes from a counter in the state and not from the length of the list, so an id
    /// does not come back after a listing is removed.
    /// </summary>
    DataListing List(string seller, string name, Size size, int price, DateTimeOffset at)
    {
        Listings.Add(new($"{Prefix}{++local.State.LastDataListing}", seller, name, size.Mb, price, at, at + OnSale));
        return Listings[^1];
    }

    // ---- buying

    /// <summary>Once a day the people around make up for what has been bought or has run out.</summary>
    void Stock()
    {
        var today = local.Today;
        if (local.State.DataMarketStocked >= today)
            return;
        // Marked as done for the day, so an offer bought today is not replaced before tomorrow.
        local.State.DataMarketStocked = today;
        // Seeded with the day, so the same day draws the same numbers.
        var chance = new Random(today.DayNumber);
        // Tops each size up to its Crowd: with 9 of 13 offers of 500 MB left, 4 are added. Their
        // prices run from 20 to 79, as the upper bound 120 * 2 / 3 = 80 is excluded. The listing
        // time is set back by 2% to 97% of the seven days, so the offers differ in age and a new
        // one still has about five hours left.
        foreach (var size in Sizes)
            for (var offers = Listings.Count(l => l.Seller == "" && l.Mb == size.Mb); offers < size.Crowd; offers++)
                List(
                    "",
                    People[chance.Next(People.Length)],
                    size,
                    chance.Next(size.MinPrice, size.MaxPrice * 2 / 3),
                    Now - OnSale * (0.02 + 0.95 * chance.NextDouble())
                );
    }

    /// <summary>What others offer of a size, oldest first. The operator's own stock stands before them, at the highest price.</summary>
    IEnumerable<DataListing> OffersFor(Customer buyer, Size size)
    {
        // Runs at once, while the query below is evaluated only when the caller goes through it.
        Stock();
        // Buyers do not see their own listings, and so cannot buy them.
        var others = Listings.Where(l => l.Mb == size.Mb && l.Seller != buyer.Number).OrderBy(l => l.Listed).ThenBy(l => l.Price);
        // The start of the local day. The operator's offer runs from here for one day, so it is
        // renewed at midnight. Its price is three quarters of the maximum: 90 for 500 MB and 150
        // for 1 GB.
        var midnight = Now - local.Here(Now).TimeOfDay;
        return size.Mb is 500 or 1024
            ? others.Prepend(new(OwnPrefix + size.Mb, "", "Ovra", size.Mb, size.MaxPrice * 3 / 4, midnight, midnight.AddDays(1)))
            : others;
    }

    /// <summary>
    /// The id has to tell them apart, because Seller is empty for the people around as well.
    /// </summary>
    static bool IsOwn(DataListing offer) => offer.Id.StartsWith(OwnPrefix, StringComparison.Ordinal);

    (string, string) Icon(int mb) => ("iconURL", $"{local.Address}pictures/data-{mb}.png");

    Answer Categories(Call call) =>
        Answer.Ok(
            Offering.List(
                Sizes.Select(size =>
                {
                    // The operator's offer counts as five: 500 MB with its full crowd of 13 shows
                    // 18.
                    var count = OffersFor(call.Customer!, size).Sum(offer => IsOwn(offer) ? OwnStock : 1);
                    return new Offering(size.Id, size.Name, size.Name)
                    {
                        Type = count == 0 ? "disabled" : "",
                        Characteristics = [Icon(size.Mb), ("available_products", count.ToString())],
                    };
                })
            )
        );

    Answer? Offers(Call call, Func<IEnumerable<DataListing>, IEnumerable<DataListing>> asked) =>
        Array.Find(Sizes, s => s.Id == call["categoryID"]) is { } size
            ? Answer.Ok(new JsonArray([.. asked(OffersFor(call.Customer!, size)).Select(Record)]))
            : null;

    JsonObject Record(DataListing listing)
    {
        var size = Sizes.First(s => s.Mb == listing.Mb);
        var record = new Offering(listing.Id, size.Id, size.Name)
        {
            Category = size.Id,
            Status = "active",
            Price = listing.Price,
            Unit = "K-Coin",
            Characteristics = IsOwn(listing)
                ? [Icon(size.Mb), ("product_type", "group"), ("product_size", OwnStock.ToString())]
                : [Icon(size.Mb), ("product_type", "single")],
        }.ToJson();
        record["shortDescription"] = size.Name;
        record["createdBy"] = new JsonObject { ["value"] = listing.SellerName };
        record["lastActivityDate"] = local.Stamp(listing.Listed);
        // Holds the time left and not a date: two days, three hours and four minutes become
        // "2.03:04:00".
        record["validityPeriod"] = new JsonObject
        {
            ["toDate"] = new JsonObject { ["date"] = (listing.Until - Now).ToString(@"d\.hh\:mm\:ss", CultureInfo.InvariantCulture) },
        };
        return record;
    }

    Answer? Buy(Call call)
    {
        if (Array.Find(Sizes, s => s.Id == call["categoryID"]) is not { } size)
            return null;
        var buyer = call.Customer!;
        if (!buyer.IsSubscriber)
            return NoLine(call);
        // Searched again among the current offers, so one that was sold or has expired since the
        // app showed it is refused. The price also comes from the listing, not from the call.
        if (OffersFor(buyer, size).FirstOrDefault(o => o.Id == call["productId"]) is not { } offer)
            return Answer.Refused(
                call.Say("Dikush e bleu para teje. Zgjidh një ofertë tjetër.", "Somebody was faster. Please choose another offer.")
            );
        // Nothing has changed yet when Spend returns false.
        if (!buyer.Spend(offer.Price, new($"Bleve {size.Name} në treg", $"Bought {size.Name} on the market"), Now))
            return Answer.NoCoins(call, offer.Price);

        // Finds nothing to remove for the operator's own offer, which can therefore be bought
        // again.
        Listings.Remove(offer);
        // Added before the bundle, whose id uses the new count: the first is "DATA-BOUGHT-1".
        buyer.DataBought.Add(new(Now, size.Mb, offer.Price));
        buyer.Bundles.Add(
            new($"{Prefix}BOUGHT-{buyer.DataBought.Count}", new($"{size.Name} nga tregu", $"{size.Name} from the market"), Now + Usable)
            {
                DataMb = new(size.Mb),
            }
        );
        // Nobody is paid for offers of the operator or of the people around.
        if (local.State.Customers.GetValueOrDefault(offer.Seller) is { } seller)
        {
            // Rounded down to whole coins: at a price of 25 the seller gets 90 * 25 / 100 = 22.
            // DataSold keeps this amount, while the buyer's DataBought keeps the full price.
            var earned = (100 - Fee) * offer.Price / 100;
            seller.Earn(earned, new($"Shite {size.Name} në treg", $"Sold {size.Name} on the market"), Now);
            seller.DataSold.Add(new(Now, size.Mb, earned));
        }
        return Done(call.Say($"Ke edhe {size.Name} në linjën tënde, për 7 ditë.", $"You have {size.Name} more on your line, for 7 days."));
    }

    // ---- selling

    static Answer Balance(Call call)
    {
        var left = call.Customer!.DataLeft;
        // From 1024 MB on, the value is cut to tenths of a GB and not rounded, so that it does not
        // show more than there is: 2000 MB gives 1.9.
        var (value, unit) = left < 1024 ? (left, "MB") : (Math.Floor(left / 102.4m) / 10, "GB");
        var allowance = new JsonObject { ["value"] = value.ToString("0.#", CultureInfo.InvariantCulture), ["unitCode"] = unit };
        return Answer.Ok(
            new JsonArray(
                new JsonObject
                {
                    ["name"] = call.Say("Interneti yt", "Your data"),
                    ["type"] = "data",
                    ["details"] = new JsonObject { ["balanceAllowance"] = new JsonArray(new JsonObject { ["allowance"] = allowance }) },
                }
            )
        );
    }

    IEnumerable<DataListing> ListingsOf(Customer seller) => Listings.Where(listing => listing.Seller == seller.Number);

    Answer Amounts(Call call) =>
        Answer.Ok(
            new JsonArray([
                .. Sizes.Select(size =>
                {
                    // Too little data is tested first, so "active" means that the seller has this
                    // size on sale and enough left for another.
                    var record = new Offering(size.Id, size.Id, size.Name)
                    {
                        Type =
                            size.Mb > call.Customer!.DataLeft ? "disabled"
                            : ListingsOf(call.Customer).Any(listing => listing.Mb == size.Mb) ? "active"
                            : "",
                        Characteristics =
                        [
                            ("transaction_fee", Fee.ToString()),
                            ("min_price", size.MinPrice.ToString()),
                            ("max_price", size.MaxPrice.ToString()),
                        ],
                    }.ToJson();
                    record["shortDescription"] = size.Name;
                    return record;
                }),
            ])
        );

    Answer? Sell(Call call)
    {
        if (Array.Find(Sizes, s => s.Id == call["selectedSellProductIdValueToSend"]) is not { } size)
            return null;
        var seller = call.Customer!;
        if (!seller.IsSubscriber)
            return NoLine(call);
        // Both ends of the range are allowed: 500 MB may cost 20 or 120.
        if (
            !int.TryParse(call.Json!["parts"]!["price"]![0]!["finalPrice"]!["value"]!.ToString(), out var price)
            || price < size.MinPrice
            || price > size.MaxPrice
        )
            return Answer.Refused(
                call.Say(
                    $"Çmimi duhet të jetë nga {size.MinPrice} deri në {size.MaxPrice} KCoins.",
                    $"The price must be from {size.MinPrice} to {size.MaxPrice} KCoins."
                )
            );
        if (ListingsOf(seller).Count() >= PageSize)
            return Answer.Refused(
                call.Say($"Mund të kesh deri në {PageSize} oferta njëherësh.", $"You can have up to {PageSize} offers at a time.")
            );
        // TakeData fills this, and the listing keeps it for GiveBack. It is the last check because
        // it takes the data: a refusal after it would lose the seller's data.
        Dictionary<string, int> takenFrom = [];
        if (!seller.TakeData(size.Mb, takenFrom))
            return Answer.Refused(call.Say($"Nuk të kanë mbetur {size.Name} për të shitur.", $"You do not have {size.Name} left to sell."));
        // Buyers see the first name and an initial, or "X." when there is no last name.
        var listing = List(seller.Number, $"{seller.FirstName} {seller.LastName.FirstOrDefault('X')}.", size, price, Now);
        listing.TakenFrom = takenFrom;
        return Done(call.Say($"Nxore në shitje {size.Name} për {price} KCoins.", $"You put {size.Name} on sale for {price} KCoins."));
    }

    Answer OwnListings(Call call) =>
        Answer.Ok(new JsonArray([.. ListingsOf(call.Customer!).OrderBy(listing => listing.Price).Select(Record)]));

    Answer? Cancel(Call call)
    {
        var id = call["selectedSellProductIdValueToSend"];
        if (!id.StartsWith(Prefix, StringComparison.Ordinal))
            return null;
        // Only the caller's own listings are searched, so the id of somebody else's offer is
        // refused too.
        if (ListingsOf(call.Customer!).FirstOrDefault(l => l.Id == id) is not { } listing)
            return Answer.Refused(call.Say("Kjo ofertë është shitur ose ka skaduar.", "This offer has been sold or has expired."));
        GiveBack(listing);
        return Done(call.Say($"Interneti t'u kthye: {NameOf(listing.Mb)}.", $"You have your {NameOf(listing.Mb)} back."));
    }

    /// <summary>
    /// A historyType other than these two gives null. Enumerable.Reverse is called by name because
    /// the list's own Reverse would turn the stored list around in place.
    /// </summary>
    Answer? History(Call call) =>
        call["historyType"] switch
        {
            "BOUGHT" => call.Customer!.DataBought,
            "SOLD" => call.Customer!.DataSold,
            _ => null,
        }
            is { } trades
            ? Answer.Ok(
                new JsonArray([
                    .. Enumerable
                        .Reverse(trades)
                        .Select(trade => new JsonObject
                        {
                            ["name"] = NameOf(trade.Mb),
                            ["lastActivityDate"] = local.Stamp(trade.At),
                            ["details"] = new JsonObject { ["adjustmentAmount"] = new JsonObject { ["value"] = trade.Coins } },
                        }),
                ])
            )
            : null;

    internal static Answer Done(string text) => Answer.Ok(new JsonObject { ["status"] = "completed", ["desc"] = text });

    internal static Answer NoLine(Call call) =>
        Answer.Refused(call.Say("Për këtë të duhet një numër Korvanet.", "You need a Korvanet number for this."));
}
