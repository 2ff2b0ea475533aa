/*
 * Builds the answers for the ticket draw's calendar and prize list. Calendar takes the caller's
 * round from RoundOf and lays out a row of gifts for each tier, with DailyGift filling the cells
 * and Actions the buttons. Prizes uses the same round only to tell whose tickets belong to it,
 * then lists the prizes and the multipliers by years. Numbers mostly travel as text inside
 * general-purpose fields, so a field's name says little about what it carries.
 */
using System.Text.Json.Nodes;
using Ovra.Operator.Events.Listing;

namespace Ovra.Operator.Events.Draw;

/// <summary>What the draw's screens show: the calendar of gifts, and the prizes.</summary>
sealed partial class DrawDesk
{
    /// <summary>Those of the many customers that this operator does not know by name.</summary>
    const int OthersTickets = 128_400;

    /// <summary>
    /// Answers with an array of a single object: texts and totals for the caller, then
    /// DrawRound.Tiers rows of DrawRound.Days gifts. The caller's own row is the only one marked
    /// "active".
    /// </summary>
    Answer Calendar(Call call)
    {
        var round = RoundOf(call);
        return Answer.Ok(
            new JsonArray(
                new JsonObject
                {
                    ["description"] = round.Tier switch
                    {
                        1 => call.Say(
                            "Rreshti i parë është i yti: një dhuratë me bileta çdo ditë.",
                            "The first row is yours: a gift with tickets every day."
                        ),
                        2 => call.Say(
                            "Me paketën tënde, dhuratat e çdo dite vlejnë dyfish.",
                            "With your bundle, every day's gift counts double."
                        ),
                        _ => call.Say(
                            "Me planin tënd mujor, dhuratat e çdo dite vlejnë trefish.",
                            "With your monthly plan, every day's gift counts triple."
                        ),
                    },
                    ["place"] = new JsonObject { ["href"] = $"{round.DrawnAt:s}Z" },
                    ["relatedParty"] = new JsonObject
                    {
                        ["href"] = $"{round.Multiplier}",
                        ["name"] = $"{round.Entry.Tickets * round.Multiplier}",
                        ["@baseType"] = $"{round.Entry.Tickets}",
                    },
                    ["category"] = new JsonArray([.. Actions(call, round)]),
                    ["recommendationItem"] = new JsonArray([
                        .. Enumerable
                            .Range(1, DrawRound.Tiers)
                            .Select(tier => new JsonObject
                            {
                                ["priority"] = tier,
                                ["product"] = new JsonObject
                                {
                                    ["status"] = tier == round.Tier ? "active" : "inactive",
                                    ["product"] = new JsonArray([
                                        .. Enumerable.Range(1, DrawRound.Days).Select(day => DailyGift(call, round, tier, day)),
                                    ]),
                                },
                            }),
                    ]),
                }
            )
        );
    }

    /// <summary>
    /// Yields at most one upgrade, then the doubling if it is still to be had, and the live draw
    /// last in every case. A subscriber in tier 1 who has not doubled gets activateBundle,
    /// doubleTickets and openLiveDraw.
    /// </summary>
    IEnumerable<JsonObject> Actions(Call call, DrawRound round)
    {
        static JsonObject Action(string id, string name, string version = "", string href = "") =>
            new()
            {
                ["id"] = id,
                ["name"] = name,
                ["version"] = version,
                ["href"] = href,
            };
        // Being without a line is tested before the tier, so such a customer is offered the switch
        // whatever the tier. A subscriber above tier 2 has nothing higher to move to and gets no
        // upgrade.
        if (!call.Customer!.IsSubscriber)
            yield return Action(
                "goNext",
                call.Say("Kalo te Korvanet dhe dyfisho biletat", "Switch to Korvanet and double your tickets"),
                "x2"
            );
        else if (round.Tier == 1)
            yield return Action(
                "activateBundle",
                call.Say("Aktivizo një paketë për dhurata më të mëdha", "Activate a bundle for bigger gifts"),
                "x2"
            );
        else if (round.Tier == 2)
            yield return Action(
                "goNext",
                call.Say("Kalo në plan mujor për dhuratat më të mëdha", "Move to a monthly plan for the biggest gifts"),
                "x3"
            );
        // One name carries three texts parted by "|": title, price and explanation. A translation
        // must therefore keep both bars and use none of its own. IsDoubled lies on the round's
        // entry, which makes the offer last once per draw.
        if (call.Customer.IsSubscriber && !round.Entry.IsDoubled)
            yield return Action(
                "doubleTickets",
                call.Say(
                    $"Dyfisho biletat|{DoublePrice} ALL|Çdo biletë që ke mbledhur deri tani bëhet dy. Vlen një herë për short.",
                    $"Double your tickets|{DoublePrice} ALL|Every ticket you have collected so far becomes two. It works once per draw."
                ),
                href: Double
            );
        // This action has no text, only the address of the video, so it is told apart by its id.
        yield return Action("openLiveDraw", "", href: ContestDesk.Video(local, call, "live"));
    }

    static JsonObject Characteristic(string id, string name) => new() { ["id"] = id, ["name"] = name };

    /// <summary>
    /// Makes one cell of the calendar. The round decides gift, status and tickets from tier and
    /// day; the explanation is chosen here and sent along with every gift.
    /// </summary>
    static JsonObject DailyGift(Call call, DrawRound round, int tier, int day)
    {
        var gift = round.GiftOf(tier, day);
        // The first condition that holds wins, so the day comes before the tier. With today 5 and
        // the caller in tier 2, day 6 says "opens on day 6" in every row; on day 5, row 1 points
        // to the bigger gift and row 3 speaks of monthly plans.
        var why =
            day > round.Today
                ? call.Say($"Kjo dhuratë hapet ditën {day}. Kthehu atëherë.", $"This gift opens on day {day}. Come back then.")
            : tier < round.Tier
                ? call.Say(
                    "Dhurata jote e sotme është edhe më e madhe. E gjen më poshtë.",
                    "Your gift for today is even bigger. You will find it below."
                )
            : tier == 2
                ? call.Say(
                    "Ky rresht hapet kur aktivizon një paketë kryesore Ovra.",
                    "This row opens when you activate a main Ovra bundle."
                )
            : call.Say("Ky rresht është për planet mujore Ovra.", "This row is for Ovra's monthly plans.");
        return new()
        {
            ["id"] = DrawRound.IdOf(tier, day),
            ["name"] = call.Say(gift.Name),
            ["description"] = $"{day}",
            ["status"] = round.StatusOf(tier, day),
            ["productCharacteristic"] = new JsonArray(
                Characteristic("type", gift.Kind),
                Characteristic("tickets", $"{round.TicketsOf(tier, day)}"),
                Characteristic("onClick", why),
                Characteristic("isToday", day == round.Today ? "true" : "false"),
                new JsonObject
                {
                    ["id"] = "uplift",
                    ["name"] = Extra,
                    ["valueType"] = call.Say(ExtraOffer),
                    ["@type"] = $"{ExtraPrice}",
                    ["@baseType"] = "ALL",
                }
            ),
        };
    }

    /// <summary>
    /// Answers with two groups of the same shape: the prizes, whose group name is the number of
    /// tickets in the draw, and the benefits by years, whose group name is empty. Their order and
    /// the name are what tells them apart.
    /// </summary>
    Answer Prizes(Call call)
    {
        // The short picture name becomes part of the address, "phone" giving
        // pictures/event-prize-phone.png, so a new prize needs a picture named to match. The price
        // slot carries the count, not an amount of money.
        JsonObject Prize(string picture, string name, int count) =>
            new()
            {
                ["href"] = $"{local.Address}pictures/event-prize-{picture}.png",
                ["name"] = name,
                ["status"] = "active",
                ["productPrice"] = new JsonArray(Price(count, "")),
            };
        static JsonObject Benefit(string years, int times) =>
            new()
            {
                ["productCharacteristic"] = new JsonArray(Characteristic("years", years), Characteristic("multiplication", $"x{times}")),
            };
        // A JsonNode can have only one parent, so the products handed in must be new nodes that
        // are not yet part of another group.
        static JsonObject Group(string name, params JsonNode[] products) =>
            new()
            {
                ["recommendationItem"] = new JsonArray(
                    new JsonObject
                    {
                        ["product"] = new JsonObject { ["name"] = name, ["product"] = new JsonArray(products) },
                    }
                ),
            };

        // The first day identifies a round: customers whose entry began on another day are left
        // out of the sum below.
        var first = RoundOf(call).Entry.FirstDay;
        // A customer without an entry compares as null and is dropped, which is why Draw can be
        // read without a check in the sum. Tickets count unmultiplied here, unlike the total in
        // Calendar: entries of 40 and 25 make 128465.
        var tickets = OthersTickets + local.State.Customers.Values.Where(c => c.Draw?.FirstDay == first).Sum(c => c.Draw!.Tickets);
        return Answer.Ok(
            new JsonArray(
                Group(
                    $"{tickets}",
                    Prize("phone", call.Say("Telefon Lumi 5G", "Lumi 5G phone"), 2),
                    Prize("watch", call.Say("Orë sportive", "Sports watch"), 8),
                    Prize("headphones", call.Say("Kufje pa tel", "Headphones"), 15),
                    Prize("speaker", call.Say("Altoparlant", "Speaker"), 25)
                ),
                Group(
                    "",
                    [
                        .. DrawRound.Benefits.Select(b =>
                            Benefit(
                                b.Years == 1 ? call.Say("1+ vit", "1+ year") : call.Say($"{b.Years}+ vite", $"{b.Years}+ years"),
                                b.Times
                            )
                        ),
                    ]
                )
            )
        );
    }
}
