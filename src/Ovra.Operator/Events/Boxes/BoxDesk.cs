/*
 * Gives out a box a day, a further box for scanning a friend's pass, and prizes paid for with
 * hearts. The constructor registers the handlers, and what they remember lies on the Customer:
 * BoxOpened, HasMatchBox, Matched, Hearts and BoxLanguage. Match sets the flag for the second box,
 * Box shows which of the two is next, and Open uses it up. Open and Match add hearts, which
 * RedeemHearts takes off again for a prize.
 */
using System.Text.Json.Nodes;

namespace Ovra.Operator.Events.Boxes;

/// <summary>A box a day, a second one for a match with a friend's pass, and the prizes for the hearts that both bring.</summary>
sealed class BoxDesk
{
    /// <summary>
    /// The box ids go out through Box and must come back unchanged to Open. A prize's id is the
    /// prefix with its number of hearts, such as EV-HEARTS-10.
    /// </summary>
    const string DailyBox = "DAILY-BOX",
        MatchBox = "EV-MATCH-BOX",
        PrizePrefix = "EV-HEARTS-";
    /// <summary>
    /// A match brings its hearts to both customers, whereas the megabytes go only to the subscriber
    /// who opens the box.
    /// </summary>
    const int DailyMb = 200,
        MatchMb = 500,
        MatchHearts = 3;

    /// <summary>The credit that a line must have for the box of a match. None of it is taken.</summary>
    const int LeastCredit = 100;

    /// <summary>
    /// The number of hearts is both the price and the end of the prize's id, so it must differ from
    /// row to row: of two equal ones, RedeemHearts would find only the first.
    /// </summary>
    static readonly (int Hearts, Gift Gift)[] Prizes =
    [
        (3, new("sms", 50)),
        (6, new("kcoins", 30)),
        (10, new("data", 1024)),
        (15, new("minutes", 100)),
        (25, new("data", 3072)),
    ];

    readonly LocalOperator local;

    public BoxDesk(LocalOperator local)
    {
        this.local = local;
        // The list is shared with other desks and read only when a call comes in, so entries added
        // after this desk was made are answered too.
        local.ServiceBalances.Add(call => [Box(call.Customer!)]);
        local.On(
            "prepareServiceBalanceForValentine",
            call => Answer.Ok(new JsonArray([.. local.ServiceBalances.SelectMany(desk => desk(call))]))
        );
        local.On("prepareRedeemRedBox", Open);
        local.On(
            "prepareGetHeartsAmount",
            call =>
                Answer.Ok(
                    new JsonObject
                    {
                        ["details"] = new JsonObject { ["loyaltyAccountBalance"] = new JsonObject { ["value"] = call.Customer!.Hearts } },
                    }
                )
        );
        local.On(
            "prepareGetHeartProducts",
            call => Answer.Ok(new JsonArray([.. Prizes.Select(p => Voucher(p.Hearts, call.Say(p.Gift.Name)))]))
        );
        local.On("prepareRedeemHearts", RedeemHearts);
        local.On("prepareGetValentineQRPromo", call => QrCodes.Of(call.Customer!.OvraPass));
        local.On("prepareRedeemValentineQRPromo", Match);
    }

    /// <summary>
    /// Describes the one box that is next for the customer, without changing anything.
    /// </summary>
    JsonObject Box(Customer customer)
    {
        // The daily box goes first. With both waiting, "presented" and DAILY-BOX are shown; once
        // that is opened, "generated" and EV-MATCH-BOX follow. HasMatchBox carries no date, so an
        // unopened match box is still there the next day.
        var (status, id) =
            customer.BoxOpened != local.Today ? ("presented", DailyBox)
            : customer.HasMatchBox ? ("generated", MatchBox)
            : ("inactive", DailyBox);
        var note =
            customer.Matched == local.Today
                ? new Words(
                    "Për sot i hape të gjitha. Nesër të pret një tjetër.",
                    "That was all for today. Another one waits for you tomorrow."
                )
                : new Words(
                    "Tjetra vjen nesër. Ose që sot, nëse skanon një mik.",
                    "The next one comes tomorrow. Or today, if you scan a friend."
                );
        // The category becomes "recharge" only for a match box when the credit is below 100. The
        // allowance is 1 while a subscriber can still make a match today, else 0.
        return new()
        {
            ["type"] = new JsonObject { ["$"] = "lovebox" },
            ["status"] = new JsonObject { ["$"] = status },
            ["desc"] = customer.BoxLanguage == "en" ? note.En : note.Al,
            ["categories"] = new JsonArray(
                new JsonObject { ["$"] = id == MatchBox && !customer.CanPay(LeastCredit) ? "recharge" : "activate", ["@list-name"] = id }
            ),
            ["details"] = new JsonObject
            {
                ["allowance"] = new JsonObject
                {
                    ["available-allowance"] = new JsonObject { ["$"] = customer.IsSubscriber && customer.Matched != local.Today ? 1 : 0 },
                },
            },
        };
    }

    /// <summary>
    /// Opens the box named by the call's id and answers with what was in it; an unknown id gives
    /// null. The checks come before any change, so a refused call leaves the box unopened.
    /// </summary>
    Answer? Open(Call call)
    {
        var customer = call.Customer!;
        if (call["id"] is not (DailyBox or MatchBox))
            return null;
        var isDaily = call["id"] == DailyBox;
        if (isDaily ? customer.BoxOpened == local.Today : !customer.HasMatchBox)
            return Answer.Refused(
                call.Say("Kutinë e sotme e ke hapur. Nesër vjen një tjetër.", "You have opened today's box. Another one comes tomorrow.")
            );
        if (!isDaily && !customer.CanPay(LeastCredit))
            return Answer.NoCredit(call, LeastCredit);

        if (isDaily)
            customer.BoxOpened = local.Today;
        else
            customer.HasMatchBox = false;
        // Box has no language of its own to go by and reads this one for its note.
        customer.BoxLanguage = call.Language;
        customer.Hearts++;
        // Without a line there is nowhere to put megabytes, so the heart just added is the whole
        // prize.
        if (!customer.IsSubscriber)
            return Won("1", call.Say("zemër", "heart"));
        var mb = isDaily ? DailyMb : MatchMb;
        customer.DataMb += mb;
        return Won($"{mb}", "MB");

        static Answer Won(string amount, string unit) => Answer.Ok(new JsonObject { ["name"] = amount, ["desc"] = unit });
    }

    /// <summary>
    /// RedeemHearts compares against the same prefix and number, so the id has to be built alike in
    /// both places.
    /// </summary>
    static JsonObject Voucher(int hearts, string name) =>
        new()
        {
            ["id"] = Records.Id(PrizePrefix + hearts),
            ["parts"] = new JsonObject
            {
                ["productOffering"] = new JsonArray(
                    new JsonObject
                    {
                        ["name"] = name,
                        ["priceFinalPrice"] = new JsonObject { ["value"] = $"{hearts}" },
                    }
                ),
            },
        };

    /// <summary>
    /// Trades hearts for a prize: with 12 hearts, EV-HEARTS-10 leaves 2 and gives 1024 of data.
    /// </summary>
    Answer? RedeemHearts(Call call)
    {
        var customer = call.Customer!;
        var id = call.Json?["id"]?[0]?["value"]?.ToString();
        // When nothing is found, Array.Find returns a default tuple whose Gift is null; the
        // pattern rejects it, and a missing id ends here as well.
        if (Array.Find(Prizes, p => PrizePrefix + p.Hearts == id) is not (var hearts, { } gift))
            return null;
        if (!customer.IsSubscriber)
            return Vouchers.OnlyForLines(call);
        if (customer.Hearts < hearts)
            return Answer.Refused(
                call.Say(
                    $"Ky çmim kërkon {hearts} zemra dhe ti ke {customer.Hearts}.",
                    $"This prize takes {hearts} hearts, and you have {customer.Hearts}."
                )
            );
        customer.Hearts -= hearts;
        gift.GiveTo(customer, new("Çmim për zemrat", "Prize for hearts"), local.Time.GetUtcNow());
        return Answer.Ok();
    }

    /// <summary>
    /// Looks for the customer whose OvraPass equals the scanned or typed code, ignoring case and
    /// outer spaces. Each refusal has its own code: 404 unknown pass, 403 own pass, 409 already
    /// matched today, 402 friend without a line.
    /// </summary>
    Answer Match(Call call)
    {
        var customer = call.Customer!;
        var friend = local.State.Customers.Values.FirstOrDefault(c =>
            c.OvraPass.Equals(call["qrcode"].Trim(), StringComparison.OrdinalIgnoreCase)
        );
        if (!customer.IsSubscriber)
            return Vouchers.OnlyForLines(call);
        if (friend == null)
            return Answer.Refused(call.Say("Ky kod nuk është Ovra Pass.", "This code is not an Ovra Pass."), "404");
        if (friend == customer)
            return Answer.Refused(call.Say("Ky është kodi yt. Skano atë të një miku.", "This is your own pass. Scan a friend's."), "403");
        if (customer.Matched == local.Today)
            return Answer.Refused(call.Say("Për sot e gjete gjysmën tjetër.", "You have found your match for today."), "409");
        // The text is just the friend's name, or the pass if there is none. Matched is still
        // untouched, so another friend can be scanned today.
        if (!friend.IsSubscriber)
            return Answer.Refused(friend.FirstName != "" ? friend.FirstName : friend.OvraPass, "402");
        // Only the one who scans uses up the day and gets the box; the friend gains hearts and may
        // still scan somebody. HasMatchBox is a flag, so a second match before opening does not
        // add a second box.
        customer.Matched = local.Today;
        customer.HasMatchBox = true;
        customer.Hearts += MatchHearts;
        friend.Hearts += MatchHearts;
        return Answer.Ok();
    }
}
