/*
 * Runs a game of three levels, where the customer picks one of four planets in each and a monster
 * ends the flight. The app asks Eligibility, opens a flight with Start, gets the ids from Levels,
 * sends choices to Pick and takes the prize through Claim. These steps share customer.Flight,
 * which holds the latest flight alone, so Start puts the one before it out of reach. Offers and
 * BuyFlight sell further flights, counted in BoughtFlights until Start uses them.
 */
using System.Text.Json.Nodes;

namespace Ovra.Operator.Games.Planets;

/// <summary>The planet game: a free flight a day, a cheap second one after a loss, and more for a price.</summary>
sealed class PlanetDesk
{
    /// <summary>
    /// The prices shown to the customer and the amounts charged both come from here, which keeps
    /// them in step.
    /// </summary>
    const int SecondChance = 10,
        FlightCredit = 30,
        FlightCoins = 25,
        DoubleCredit = 40;
    const string MoreFlights = "add_lives_tarvospace",
        Doubled = "double_amount_tarvospace";

    readonly LocalOperator local;

    public PlanetDesk(LocalOperator local)
    {
        this.local = local;
        local.On("prepareTSOpenGame", _ => Answer.Ok());
        local.On("prepareTSgetUserEligibility", Eligibility);
        local.On("prepareTSStartGame", Start);
        local.On("prepareTSgetLevelOptionIds", Levels);
        local.On("prepareTSgetSelectedOptionDetails", Pick);
        local.On("prepareTSActivateReward", call => Claim(call, doubled: false));
        local.On("prepareActivateDoubleAmountTarvospaceGameBoundle", call => Claim(call, doubled: true));
        local.On("prepareGetTarvoSpaceGameElementsRequest", Offers);
        local.On("prepareActivateBuyLivesTarvospaceGameBoundle", call => call["productCategory"] == MoreFlights ? BuyFlight(call) : null);
    }

    DateTimeOffset Now => local.Time.GetUtcNow();

    /// <summary>
    /// The latest flight carries its number within its day, so no list is needed. No flight, or one
    /// from an earlier day, counts as 0.
    /// </summary>
    int FlownToday(Customer pilot) => pilot.Flight?.Day == local.Today ? pilot.Flight.OfTheDay : 0;

    /// <summary>
    /// A flight still under way is not won either, so it leaves the chance open as a lost one does.
    /// Once a second flight starts, for coins or bought, the count is 2 and the chance is gone for
    /// the day.
    /// </summary>
    bool HasSecondChance(Customer pilot) => FlownToday(pilot) == 1 && !pilot.Flight!.IsWon;

    Answer Eligibility(Call call)
    {
        var pilot = call.Customer!;
        // A free or bought flight comes before one for coins. After a lost first flight with none
        // bought, 10 coins give "play_with_kcoin" and 9 give "timer".
        var option =
            !pilot.IsSubscriber ? "none"
            : FlownToday(pilot) == 0 || pilot.BoughtFlights > 0 ? "play"
            : HasSecondChance(pilot) && pilot.Coins >= SecondChance ? "play_with_kcoin"
            : "timer";
        var account = Records.Characteristics(("play_option", option), ("reset_lives", "0:00"));
        account["parts"]!["specification"]!["characteristicsValue"]![0]!["description"] = SecondChance.ToString();
        return Answer.Ok(new JsonArray(account));
    }

    Answer? Start(Call call)
    {
        var pilot = call.Customer!;
        var flown = FlownToday(call.Customer!);
        var notNow = Answer.Refused(call.Say("Fluturimi i radhës është nesër.", "Your next flight is tomorrow."));
        switch (call["gameType"])
        {
            case "start_daily_game":
                // The day's first flight is free and leaves bought ones untouched; after that,
                // each start uses one up. Someone who has flown once and bought 2 starts again
                // with 1 left.
                if (!pilot.IsSubscriber || flown > 0 && pilot.BoughtFlights == 0)
                    return notNow;
                if (flown > 0)
                    pilot.BoughtFlights--;
                break;
            case "start_daily_game_kcoins":
                if (!HasSecondChance(pilot))
                    return notNow;
                if (!pilot.Spend(SecondChance, new("Tarvo Space: shansi i dytë", "Tarvo Space: second chance"), Now))
                    return Answer.NoCoins(call, SecondChance);
                break;
            default:
                return null;
        }
        // Level and PickedIn count on four planets a level; the 0 is the monster. Random picks win
        // 27 times in 64, and a win is worth 170 to 400 MB. Shuffling moves planets within a
        // level, while the levels keep their rising order.
        int[][] levels =
        [
            [0, 20, 30, 50],
            [0, 50, 75, 100],
            [0, 100, 150, 250],
        ];
        foreach (var level in levels)
            Random.Shared.Shuffle(level);
        pilot.Flight = new("planets-" + Guid.NewGuid().ToString("N"), local.Today, flown + 1, levels);
        return Answer.Ok(new JsonObject { ["id"] = Records.Id(pilot.Flight.Id) });
    }

    static PlanetFlight? FlightOf(Call call) => call.Customer!.Flight is { } flight && flight.Id == call["guid"] ? flight : null;

    static Answer Over(Call call) => Answer.Refused(call.Say("Ky fluturim ka mbaruar.", "This flight is over."), "", 409);

    /// <summary>
    /// Counts from 1: level 0, planet 2 is "planet-1-3". Pick finds a planet by comparing this
    /// text, so the ids sent out must come from here too.
    /// </summary>
    static string OptionId(int level, int planet) => $"planet-{level + 1}-{planet + 1}";

    static JsonObject Level(int level, Func<int, JsonObject> option) =>
        new() { ["desc"] = (level + 1).ToString(), ["relatedProductOffering"] = new JsonArray([.. Enumerable.Range(0, 4).Select(option)]) };

    /// <summary>
    /// Sends ids without the megabytes; what lies behind them comes with the answer to a pick.
    /// </summary>
    static Answer Levels(Call call) =>
        FlightOf(call) is { } flight
            ? Answer.Ok(
                new JsonArray([
                    .. flight.Levels.Select((_, level) => Level(level, planet => new() { ["id"] = Records.Id(OptionId(level, planet)) })),
                ])
            )
            : Over(call);

    static Answer Pick(Call call)
    {
        if (FlightOf(call) is not { } flight)
            return Over(call);
        int PickedIn(int level) =>
            Enumerable.Range(0, 4).FirstOrDefault(planet => OptionId(level, planet) == call["selectedOptionGUID"], -1);
        // A pick that comes twice is the same pick, told again.
        var level = flight.Picks.Count - 1;
        // With picks [2], "planet-1-3" is the last pick again and goes straight to the answer,
        // even after the flight has ended. "planet-2-1" gives -1 for level 0, so it is tried on
        // level 1 and stored as 0. Before the first pick, level is -1, and testing that first
        // keeps Picks from being read out of range.
        var pick = PickedIn(level);
        if (level < 0 || pick != flight.Picks[level])
        {
            pick = PickedIn(++level);
            // An id from another level gives -1, so levels can't be skipped or picked anew. IsWon
            // also stops a pick past the last level.
            if (pick < 0 || flight.IsLost || flight.IsWon)
                return Over(call);
            flight.Picks.Add(pick);
        }
        // Opens the whole level, with what lay behind the planets that were not picked.
        return Answer.Ok(
            Level(
                level,
                planet =>
                    new()
                    {
                        ["id"] = Records.Id(OptionId(level, planet)),
                        ["name"] = flight.Levels[level][planet] is > 0 and var mb ? mb.ToString() : "monster",
                        ["status"] = planet == pick ? "active" : "inactive",
                    }
            )
        );
    }

    /// <summary>
    /// A flight has one prize: what its picks have found, whatever the order says, or twice that. The plain one may be claimed again,
    /// and is not given again.
    /// </summary>
    Answer Claim(Call call, bool doubled)
    {
        var pilot = call.Customer!;
        if (FlightOf(call) is not { IsWon: true } flight)
            return Over(call);
        // Picks of 30, 75 and 150 give 255 MB, or 510 doubled.
        var prize = flight.Found.Sum() * (doubled ? 2 : 1);
        // Granted is 0 until the prize is given, since a win is worth at least 170. After that, a
        // plain claim on a plain prize gets a bare Ok; a doubled claim, or a plain one after a
        // doubled prize, is refused before any payment.
        if (flight.Granted > 0)
            return flight.Granted == prize && !doubled ? Answer.Ok() : Over(call);
        if (doubled && !pilot.Pay(DoubleCredit, new("Tarvo Space: çmimi i dyfishtë", "Tarvo Space: double prize"), Now))
            return NoCredit(call, DoubleCredit);
        pilot.Bundles.Add(new(flight.Id, new("Çmimi i Tarvo Space", "Tarvo Space prize"), Now.AddDays(3)) { DataMb = new(prize) });
        flight.Granted = prize;
        return Answer.Ok();
    }

    static Answer? Offers(Call call)
    {
        static JsonObject Price(string type, int value, string currency) =>
            new()
            {
                ["type"] = type,
                ["originalPrice"] = new JsonObject { ["value"] = value, ["currencyId"] = currency },
                ["finalPrice"] = new JsonObject { ["value"] = value, ["currencyId"] = currency },
            };
        Answer Offer(string id, string name, string desc, params JsonNode[] prices)
        {
            var offer = new Offering(id, name, desc)
            {
                Category = call["categoryID"],
                Status = "active",
                Type = "game_elements",
            }.ToJson();
            offer["parts"]!["price"] = new JsonArray(prices);
            return Answer.Ok(new JsonArray(offer));
        }
        // The double prize has a price in credit alone, which is what Claim charges. Another
        // category gives null.
        return call["categoryID"] switch
        {
            MoreFlights => Offer(
                "planets-flight",
                call.Say("Një fluturim më shumë", "One more flight"),
                call.Say("S'të pritet? Bli një fluturim tjetër që sot.", "Can't wait? Buy another flight today."),
                Price("balance", FlightCredit, Offering.Currency),
                Price("kcoins", FlightCoins, "KCoins")
            ),
            Doubled => Offer(
                "planets-double",
                call.Say("E do të dyfishtë?", "Want it twice?"),
                call.Say("Merri {0} tani, ose paguaj pak dhe merri dy herë.", "Take your {0} now, or pay a little and get them twice."),
                Price("balance", DoubleCredit, Offering.Currency)
            ),
            _ => null,
        };
    }

    Answer BuyFlight(Call call)
    {
        var pilot = call.Customer!;
        var what = new Words("Tarvo Space: një fluturim më shumë", "Tarvo Space: one more flight");
        // A priceType other than "kcoins" is charged to credit. The flight is counted once payment
        // has gone through, and waits for Start to use it.
        if (call["priceType"] == "kcoins")
        {
            if (!pilot.Spend(FlightCoins, what, Now))
                return Answer.Refused(
                    call.Say(
                        $"Të duhen {FlightCoins} KCoins. Mund t'i fitosh duke shitur pak internet.",
                        $"You need {FlightCoins} KCoins. You can earn them by selling a little data."
                    ),
                    "213"
                );
        }
        else if (!pilot.Pay(FlightCredit, what, Now))
            return NoCredit(call, FlightCredit);
        pilot.BoughtFlights++;
        return Answer.Ok();
    }

    static Answer NoCredit(Call call, int price) =>
        Answer.Refused(call.Say($"Për këtë të duhen {price} ALL kredi.", $"You need {price} ALL of credit for this."), "211");
}
