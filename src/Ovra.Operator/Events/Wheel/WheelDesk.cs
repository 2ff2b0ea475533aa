/*
 * Runs a prize wheel with three spins a day for subscribers. Slices lists the wheel, Draw picks a
 * weighted prize and keeps it in customer.WheelDraw, and HandOver gives it out once the app sends
 * back its ids. A spin is counted when a prize is handed over, or when Draw is called again with
 * no Slices call in between, which drops the prize held. SpinsLeft works out what remains from
 * WheelSpins.
 */
using System.Text.Json.Nodes;

namespace Ovra.Operator.Events.Wheel;

/// <summary>The prize wheel: draws a prize before each spin, and hands it over once the app says that the wheel has stopped.</summary>
sealed class WheelDesk
{
    const int SpinsADay = 3,
        DataMb = 500;
    const string DataBundle = "wheel-data";

    /// <param name="Key">Names the slice, its picture and the product.</param>
    sealed record Prize(string Key, Words Slice, string Type, int Weight, Words Name, Words Note)
    {
        public string Id => "wheel-" + Key;
        public int Coins { get; init; }

        /// <summary>The reward whose code the winner finds in the rewards shop.</summary>
        public string Reward { get; init; } = "";
    }

    /// <summary>
    /// Built on first use and then kept. The weights add up to 100, so they read as percentages
    /// while Lucky rules no prize out. A draw is stored by its Key: rename one, and for a draw kept
    /// under the old name Draw picks anew and HandOver gives null.
    /// </summary>
    static Prize[] Prizes =>
        field ??= [
            new("data", new("Internet", "Data"), "data", 28, new("500 MB", "500 MB"), new("Për 24 orë", "For 24 hours")),
            new("coins", new("KCoins", "KCoins"), "kcoins", 30, new("20 KCoins", "20 KCoins"), new("", "")) { Coins = 20 },
            new(
                "coupon",
                new("Kupon", "Coupon"),
                "coupon",
                15,
                new("Kafe falas", "Free coffee"),
                new("Te Kafe Mali. Kodi të pret te shpërblimet.", "At Kafe Mali. Your code is waiting in Rewards.")
            )
            {
                Reward = "reward-coffee",
            },
            new(
                "wish",
                new("Urim", "Wish"),
                "quote",
                18,
                new("Fati i do këmbëngulësit", "Luck loves a trier"),
                new("Ky rrotullim ishte nga ne. Provoje edhe një herë.", "That spin was on us. Have another go.")
            ),
            new("jackpot", new("Xhekpot", "Jackpot"), "kcoins", 7, new("200 KCoins", "200 KCoins"), new("", "")) { Coins = 200 },
            new(
                "gadget",
                new("Pajisje", "Gadget"),
                "device",
                2,
                new("Kufje pa tel", "Headphones"),
                new("Merri te Tekno Pika me kodin që të pret te shpërblimet.", "Pick them up at Tekno Pika with the code in Rewards.")
            )
            {
                Reward = "reward-headphones",
            },
        ];

    readonly LocalOperator local;

    public WheelDesk(LocalOperator local)
    {
        this.local = local;
        local.On("prepareGetWheelCategoriesAndEligibility", Slices);
        local.On("prepareGetSpinWheelResult", Draw);
        local.On("prepareSendSpinWheelResult", HandOver);
    }

    DateTimeOffset Now => local.Time.GetUtcNow();

    /// <summary>
    /// Spins are stored with the UTC time from Now, so the count starts again at midnight UTC.
    /// Anyone who is not a subscriber has 0 and gets the same refusal as after a used-up day.
    /// </summary>
    int SpinsLeft(Customer customer) =>
        customer.IsSubscriber ? Math.Max(0, SpinsADay - customer.WheelSpins.Count(at => at.Date == Now.Date)) : 0;

    JsonArray Category(Call call, Prize prize) =>
        new(
            new JsonObject
            {
                ["id"] = prize.Id,
                ["name"] = call.Say(prize.Slice),
                ["href"] = $"{local.Address}pictures/{prize.Id}.png",
            }
        );

    static JsonArray Recommended(JsonObject product) => new(new JsonObject { ["product"] = product });

    Answer Slices(Call call)
    {
        var left = SpinsLeft(call.Customer!);
        // Whoever looks at the wheel again finds the prize that was drawn before.
        call.Customer!.WheelDraw?.IsOnWheel = false;
        return Answer.Ok(
            new JsonArray([
                .. Prizes.Select(prize => new JsonObject
                {
                    ["@type"] = left > 0 ? "active" : "inactive",
                    ["category"] = Category(call, prize),
                    ["recommendationItem"] = Recommended(
                        new() { ["productCharacteristic"] = new JsonArray(new JsonObject { ["valueType"] = left.ToString() }) }
                    ),
                }),
            ])
        );
    }

    /// <summary>
    /// Draw passes this to the app as "override", because taking the prize costs the customer a
    /// bundle: HandOver removes the old wheel bundle before it adds the new one.
    /// </summary>
    static bool Replaces(Customer customer, Prize prize) => prize.Type == "data" && customer.Bundle(DataBundle) != null;

    Prize Lucky(Customer customer)
    {
        // Repeats each prize as often as its weight and picks one entry at random. Coin prizes
        // drop out for those who collect no coins, as does a reward whose code the customer has.
        // With just the coins gone, 63 lots remain and data rises from 28% to 28 in 63, about 44%.
        // At least one prize must pass, or the index into an empty list throws.
        var lots = Prizes
            .Where(p => (p.Coins == 0 || customer.CollectsCoins) && customer.CodeFor(p.Reward, Now) == null)
            .SelectMany(p => Enumerable.Repeat(p, p.Weight))
            .ToList();
        return lots[Random.Shared.Next(lots.Count)];
    }

    Answer Draw(Call call)
    {
        var customer = call.Customer!;
        // One look at the wheel is good for one draw. A second one is a spin of its own, and the first is gone.
        if (customer.WheelDraw is { IsOnWheel: true })
        {
            customer.WheelSpins.Add(Now);
            customer.WheelDraw = null;
        }
        // Comes after a dropped draw has been counted: with one spin left, a second draw in a row
        // uses it up and is refused here.
        if (SpinsLeft(customer) == 0)
            return NoSpins(call);
        // Null when no draw is held or its key is unknown. Testing it first in the next condition
        // also guards WheelDraw!, since a prize found implies a draw.
        var prize = Array.Find(Prizes, p => p.Key == customer.WheelDraw?.Prize);
        // A wish is never ordered, and a prize that would replace another one may be declined: neither is offered twice.
        if (prize == null || customer.WheelDraw!.WasShown && (prize.Type == "quote" || Replaces(customer, prize)))
            customer.WheelDraw = new(Guid.NewGuid().ToString("N"), (prize = Lucky(customer)).Key);
        customer.WheelDraw.WasShown = customer.WheelDraw.IsOnWheel = true;
        local.Keep();

        static JsonObject Characteristic(string name, string value) => new() { ["name"] = name, ["@type"] = value };
        // The app has to send two of these ids back to HandOver: that of the draw as transactionId
        // and that of the product as productId.
        return Answer.Ok(
            new JsonArray(
                new JsonObject
                {
                    ["id"] = customer.WheelDraw.Id,
                    ["category"] = Category(call, prize),
                    ["recommendationItem"] = Recommended(
                        new()
                        {
                            ["id"] = prize.Id,
                            ["name"] = call.Say(prize.Name),
                            ["description"] = call.Say(prize.Note),
                            ["productCharacteristic"] = new JsonArray(
                                Characteristic("type", prize.Type),
                                Characteristic("override", Replaces(customer, prize) ? "true" : "false")
                            ),
                        }
                    ),
                }
            )
        );
    }

    static Answer NoSpins(Call call) => Answer.Refused(call.Say("Nuk ke më rrotullime sot.", "You have no spins left today."));

    Answer? HandOver(Call call)
    {
        var customer = call.Customer!;
        // Draw id, stored prize and product id must all fit. A draw that was replaced or handed
        // over no longer does, so a repeated request gives null and no second prize.
        if (
            customer.WheelDraw is not { } draw
            || draw.Id != call["transactionId"]
            || Array.Find(Prizes, p => p.Key == draw.Prize && p.Id == call["productId"]) is not { } prize
        )
            return null;
        if (SpinsLeft(customer) == 0)
            return NoSpins(call);
        customer.WheelDraw = null;
        customer.WheelSpins.Add(Now);
        var wheel = new Words("Rrota e fatit", "Lucky wheel");
        if (prize.Coins > 0)
            customer.Earn(prize.Coins, wheel, Now);
        if (prize.Reward != "")
            customer.GiveCode(prize.Reward, local.Time);
        // The old wheel bundle goes first, so two data prizes do not add up: the customer has a
        // fresh 500 MB for a day from now, not 1000.
        if (prize.Type == "data")
        {
            customer.Bundles.RemoveAll(b => b.Id == DataBundle);
            customer.Bundles.Add(new(DataBundle, wheel, Now.AddDays(1)) { DataMb = new(DataMb) });
        }
        return Answer.Ok();
    }
}
