/*
 * Handles two partner promotions: cap codes that are exchanged for gifts, and a weekly online cup.
 * A cap code is looked up, marked as used on the customer and only then paid out. For the cup,
 * Tournament builds a card with a personal link, and SignUp finds the customer again by
 * recomputing that link's code. Signing up stores the edition's id with the customer, and a week
 * later Tournament reads the same id through the previous edition to tell who won.
 */
using System.Text.Json.Nodes;
using static Ovra.Operator.Events.Vouchers;

namespace Ovra.Operator.Events.Featured;

/// <summary>What partners run with us: the codes under a drink's caps, and Sunday's online tournament.</summary>
sealed class PartnerDesk
{
    /// <summary>Each works once for each customer.</summary>
    static readonly Dictionary<string, Gift> Caps = new()
    {
        ["FRESK500"] = new("data", 500),
        ["FRESK1GB"] = new("data", 1024),
        ["FRESK30"] = new("minutes", 30),
    };

    readonly LocalOperator local;

    public PartnerDesk(LocalOperator local)
    {
        this.local = local;
        local.On("prepareColaCoupon", UseCode);
        local.On("prepareGetOnlineGamingTournament", Tournament);
        local.Serve("tournament", SignUp);
    }

    Answer UseCode(Call call)
    {
        // A code that fails is still an Ok answer; the caller learns the outcome from the status,
        // with the reason in the text.
        static Answer Result(string status, string text) => Answer.Ok(new JsonObject { ["status"] = status, ["desc"] = text });
        var customer = call.Customer!;
        // The keys of Caps are upper case and the lookup is exact, so " fresk30 " has to become
        // FRESK30 first. The same cleaned form is stored as used, so other spellings of one code
        // count as that code.
        var code = call["promoCode"].Trim().ToUpperInvariant();
        if (!customer.IsSubscriber)
            return Result("invalid", call.Say("Kodet vlejnë vetëm për numrat Korvanet.", "Codes work for Korvanet numbers only."));
        if (!Caps.TryGetValue(code, out var gift))
            return Result(
                "invalid",
                call.Say(
                    "Ky kod nuk fiton. Kontrolloje edhe një herë nën kapak.",
                    "This code does not win. Check it under the cap once more."
                )
            );
        // Add is test and mark in one: it returns false if the code was there already. It stands
        // after the lookup, so only winning codes are recorded, and before the gift, so a repeat
        // gives nothing.
        if (!customer.UsedPartnerCodes.Add(code))
            return Result("invalid", call.Say("Këtë kod e ke përdorur tashmë.", "You have used this code already."));
        gift.GiveTo(customer, new("Kodi Freskia", "Freskia code"), local.Time.GetUtcNow());
        return Result("valid", call.Say($"Fitove {gift.Name.Al} për 7 ditë.", $"You won {gift.Name.En} for 7 days."));
    }

    /// <summary>
    /// Worked out anew at each use: on a Sunday it is that day's cup, and from Monday on the next
    /// one, with the cup just played as its Previous.
    /// </summary>
    Edition Cup => Edition.Next("cup", DayOfWeek.Sunday, local.Today);

    Answer Tournament(Call call)
    {
        var customer = call.Customer!;
        // The ready-made hybrid line has won from the first day on.
        var hasWon =
            customer.Number == ReadyMadeCustomers.Hybrid || customer.EventEntries.Contains(Cup.Previous.Id) && Edition.IsLucky(customer);
        // A win is tested first, so last week's winner sees the prize even when already signed up
        // for this week. Among ordinary customers, someone entered last week wins with a number
        // ending in 7 but not with one ending in 4.
        var label =
            hasWon ? call.Say("Shiko çmimin tënd", "See your prize")
            : customer.EventEntries.Contains(Cup.Id) ? call.Say("Je regjistruar", "You are signed up")
            : call.Say("Regjistrohu", "Sign up");
        var tournament = new JsonObject
        {
            ["name"] = call.Say("Kupa Ovra", "Ovra Cup"),
            ["desc"] = call.Say(
                $"Futboll online, një kundër një. Të dielën, {Cup.Day:dd'/'MM}, ora 18:00.",
                $"Online football, one on one. Sunday, {Cup.Day:dd'/'MM}, at 18:00."
            ),
            ["id"] = new JsonArray(
                new JsonObject
                {
                    ["value"] = hasWon ? Cup.Previous.CodeOf(customer, "CUP") : "",
                    ["schemeAgencyName"] = call.Say("në çdo dyqan Ovra.", "in any Ovra shop."),
                }
            ),
        };
        // The link carries the coming cup's code with the prefix IN, while the prize uses last
        // week's with CUP. The prefix is part of what is hashed, so the digits of one do not give
        // away the other. SignUp must use the same edition and prefix, or links stop working.
        return Answer.Ok(
            new JsonArray(
                new JsonObject
                {
                    ["parts"] = Parts(
                        tournament,
                        [
                            Characteristic(
                                "clientStatus",
                                label,
                                $"{local.Address}tournament/{Cup.CodeOf(customer, "IN")}?language={call.Language}",
                                hasWon ? "deeplink" : "webview"
                            ),
                            Characteristic(
                                "winnerDesc",
                                call.Say(
                                    "Fitove javën që shkoi! Me këtë kod merr një dorezë lojërash",
                                    "You won last week! This code gets you a game controller"
                                )
                            ),
                            Characteristic(
                                "termsAndConditions",
                                call.Say(
                                    "Pjesëmarrja është falas, një llogari për numër. Kush vonohet dhjetë minuta, e humb ndeshjen.",
                                    "Taking part is free, one account for each number. Whoever is ten minutes late loses the match."
                                )
                            ),
                        ]
                    ),
                }
            )
        );
    }

    /// <summary>The page's address tells whose it is.</summary>
    Answer SignUp(Call call)
    {
        // The code is a hash and cannot be turned back into a number, so it is computed for one
        // customer after another until one equals the path. A link from an earlier week matches
        // nobody and gets the 404.
        if (local.State.Customers.Values.FirstOrDefault(c => Cup.CodeOf(c, "IN") == call.Path) is not { } customer)
            return Answer.Refused("There is no such page.", "", 404);
        // Only a POST signs up. A plain visit just shows the page, and after signing up the same
        // page comes back with its state as "in".
        if (call.Verb == "POST")
            customer.EventEntries.Add(Cup.Id);
        return local.Documents.Page(
            "tournament.html",
            ("name", customer.FirstName),
            ("language", call.Asked("language") == "en" ? "en" : "sq"),
            ("state", customer.EventEntries.Contains(Cup.Id) ? "in" : "out")
        );
    }
}
