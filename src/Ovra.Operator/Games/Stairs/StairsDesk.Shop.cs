/*
 * Handles what players can get from the stairs game for credit, coins or collected megabytes.
 * Offers quotes the prices for more plays and for doubling the prize, and SellPlays and GivePrize
 * carry these out, while Catalogue and SellCharacter deal with characters. Characters and the
 * prize draw on the same StairsPlayer.Megabytes, so buying one puts the other further off. Each
 * sale makes its checks first and changes the player only when none of them refuses.
 */
using System.Text.Json.Nodes;

namespace Ovra.Operator.Games.Stairs;

// What the game sells and gives: more plays, the prize, characters.
sealed partial class StairsDesk
{
    const string MorePlays = "stairs-plays",
        PlainPrize = "stairs-prize";
    const int PlaysSold = 3,
        PlaysInCredit = 50,
        PlaysInCoins = 40,
        DoublingInCredit = 100,
        PrizeDays = 3;

    /// <summary>In the order of the app's characters; prices in collected megabytes.</summary>
    static readonly (string Id, string Name, int Price)[] Characters =
    [
        ("stairs-ovi", "Ovi", 0),
        ("stairs-plazh", "Ovi Plazh", 30),
        ("stairs-dj", "DJ Ovi", 80),
        ("stairs-astro", "Astro Ovi", 150),
        ("stairs-mbret", "Ovi Mbret", 300),
    ];

    static Words PlaysName => new($"{PlaysSold} lojëra më shumë te Shkallët", $"{PlaysSold} more plays of the Stairs");

    /// <summary>
    /// The name that the app must send to activate the doubled prize. It depends on the customer's
    /// class, and the handler in the constructor answers null to any other name.
    /// </summary>
    static string DoubledPrizeFor(Customer customer) =>
        customer.ClassOfService == "postpaid" ? "stairs-prize-double-postpaid" : "stairs-prize-double";

    /// <summary>
    /// Postpaid customers are quoted more plays in credit only, others in credit or coins. An
    /// unknown category gives null.
    /// </summary>
    static Answer? Offers(Call call) =>
        call["categoryID"] switch
        {
            "add_lives_zelvo" => Offer(
                call,
                MorePlays,
                call.Say(PlaysName),
                call.Customer!.ClassOfService == "postpaid"
                    ? [Price("balance", PlaysInCredit, Offering.Currency)]
                    : [Price("balance", PlaysInCredit, Offering.Currency), Price("kcoins", PlaysInCoins, "KCoins")]
            ),
            "double_amount_zelvo" => Offer(
                call,
                "stairs-doubling",
                call.Say($"Bëji {2 * Prize} MB", $"Make it {2 * Prize} MB"),
                [Price("balance", DoublingInCredit, Offering.Currency)]
            ),
            _ => null,
        };

    static Answer Offer(Call call, string id, string name, JsonNode[] prices)
    {
        var offer = new Offering(id, name, name) { Category = call["categoryID"], Status = "active" }.ToJson();
        offer["parts"]!["price"] = new JsonArray(prices);
        return Answer.Ok(new JsonArray(offer));
    }

    static JsonObject Price(string type, int value, string unit)
    {
        // A function and not a shared object, because a JsonNode can have only one parent and
        // adding the same one twice throws.
        JsonObject Amount() => new() { ["value"] = value.ToString(), ["currencyId"] = unit };
        return new()
        {
            ["type"] = type,
            ["originalPrice"] = Amount(),
            ["finalPrice"] = Amount(),
        };
    }

    Answer? SellPlays(Call call)
    {
        if (call["productID"] != MorePlays)
            return null;
        var customer = call.Customer!;
        var now = local.Time.GetUtcNow();
        var inCoins = call["typeOfPayment"] == "kcoins";
        // Anything but "kcoins" is charged to the credit. When the payment fails, the usual
        // refusal is sent with its status changed to 444, and no plays are added.
        if (!(inCoins ? customer.Spend(PlaysInCoins, PlaysName, now) : customer.Pay(PlaysInCredit, PlaysName, now)))
            return (inCoins ? Answer.NoCoins(call, PlaysInCoins) : Answer.NoCredit(call, PlaysInCredit)) with { Status = 444 };
        // Player refills the day's plays before the bought ones are added, so a first call of the
        // day with none left ends at 3 + 3 = 6.
        Player(call).Plays += PlaysSold;
        return Answer.Ok();
    }

    /// <summary>
    /// Takes 500 collected megabytes whatever the value of times, and puts times × 500 MB on the
    /// line: a player with 620 keeps 120 and gets 500 MB, or 1000 MB if doubled.
    /// </summary>
    Answer GivePrize(Call call, int times)
    {
        var customer = call.Customer!;
        var player = Player(call);
        var now = local.Time.GetUtcNow();
        var name = new Words($"Çmimi i Shkallëve, {times * Prize} MB", $"Stairs prize, {times * Prize} MB");
        if (!customer.IsSubscriber)
            return Answer.Refused(
                call.Say("Çmimi aktivizohet vetëm në një numër Korvanet.", "The prize can only go onto a Korvanet number.")
            );
        if (player.Megabytes < Prize)
            return TooFew(call, Prize);
        // One prize at a time: the next has to wait until the data of the last is used up.
        if (customer.Bundle(PlainPrize) is { DataMb.Left: > 0 })
            return Answer.Refused(call.Say("Çmimi i fundit është ende aktiv.", "Your last prize is still running."), "432", 409);
        // The payment comes after the other checks, so a refused prize costs nothing. For the
        // plain prize the test of times stops before Pay is called.
        if (times > 1 && !customer.Pay(DoublingInCredit, name, now))
            return Answer.NoCredit(call, DoublingInCredit);
        player.Megabytes -= Prize;
        // Clears away the used-up prize, which has the same id, so that Bundle(PlainPrize) finds
        // the new one.
        customer.Bundles.RemoveAll(bundle => bundle.Id == PlainPrize);
        customer.Bundles.Add(new(PlainPrize, name, now.AddDays(PrizeDays)) { DataMb = new(times * Prize) });
        return Answer.Ok();
    }

    /// <summary>
    /// A character that costs 0 is shown as active without having been bought.
    /// </summary>
    Answer Catalogue(Call call) =>
        Answer.Ok(
            Offering.List(
                Characters.Select(character => new Offering(character.Id, character.Name)
                {
                    Status = character.Price == 0 || Player(call).Characters.Contains(character.Id) ? "active" : "inactive",
                    Characteristics = [("num_of_coins", character.Price.ToString())],
                })
            )
        );

    Answer? SellCharacter(Call call)
    {
        // When nothing matches, Find returns a tuple whose id is null. The pattern then fails and
        // the method gives null.
        if (Array.Find(Characters, character => character.Id == call["productId"]) is not ({ } id, _, var price))
            return null;
        var player = Player(call);
        if (player.Characters.Contains(id))
            return Answer.Refused(call.Say("Këtë personazh e ke tashmë.", "You have this character already."), status: 409);
        if (player.Megabytes < price)
            return TooFew(call, price);
        // The price comes off what was collected towards the prize: with 500 MB, buying the
        // character for 80 leaves 420, too few for the prize.
        player.Megabytes -= price;
        player.Characters.Add(id);
        return Answer.Ok();
    }

    static Answer TooFew(Call call, int needed) =>
        Answer.Refused(
            call.Say($"Për këtë të duhen {needed} MB të mbledhura në lojë.", $"For this you need {needed} MB collected in the game.")
        );
}
