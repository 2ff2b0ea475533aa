/*
 * Drives the portfolio screen, where bundles, bites, unlimited days and free bonuses are bought,
 * and checks what the customer reads as well as what the line holds afterwards. Most tests sign
 * in, open the screen by a link or with a PortofolioOpening, tap through receipt, payment and
 * confirmation, then compare credit, loan and bundles. Tests that need other offers or texts
 * change them after the sign-in but before the screen opens, because the screen takes them in when
 * it is read. At covers the plain case by doing sign-in and link in one go, so it leaves no room
 * for such a change.
 */
using System.Text.Json.Nodes;
using Avalonia.Headless.XUnit;
using Ovra.Engine;
using Ovra.Offers;
using Ovra.Offers.Portfolio;
using Ovra.Operator;
using Xunit;

namespace Ovra.Tests.Offers;

public class PortfolioTests
{
    /// <summary>
    /// The line is set up during the sign-in, so the screen already reads the changed credit or
    /// bundles. Bites wait for a panel of their own and every other panel name for
    /// packageBucketPanel. It returns only once the offer is open, so the caller can tap at once.
    /// </summary>
    static async Task<TestApp> At(string panel, string offer, string number = TestApp.Prepaid, Action<Customer>? line = null)
    {
        var app = await TestApp.SignedIn(number, line: line);
        app.App.General.openSceneForDeepLink($"ovra://portofolio/{panel}/{offer}");
        await app.Sees(panel == "ovra_bites" ? "activateOvraBitePanel" : "packageBucketPanel");
        return app;
    }

    /// <summary>
    /// Works only while the portfolio is on the stage: with no view it fails on the null, with
    /// another scene on the cast.
    /// </summary>
    static PortofolioController Screen(TestApp app) => (PortofolioController)app.App.Stage.View!.DataContext!;

    /// <summary>
    /// Giving the running bundle the family "main" is what brings up the question about replacing
    /// it. The price is 350, so the credit goes from 950 to 600, and the single bundle left proves
    /// that the old one went.
    /// </summary>
    [AvaloniaFact]
    public async Task A_bundle_is_paid_from_the_credit_and_replaces_the_running_one_only_after_a_yes()
    {
        await using var app = await At("paketa", "PF-WEEK", line: l => l.Bundles[0].Family = "main");
        await app.Sees("packageBucketPanel", "Data 4 GB");
        app.Tap("activateButton");
        Assert.False(app.Shows("billButton"));
        app.Tap("balanceButton");
        app.Tap("ActivateConfirmed");

        await app.Sees("overwitedBundlesContainer", "Ovra Start");
        // The confirmation alone costs nothing: while the question is open, the credit is still
        // the full 950.
        Assert.Equal(950, app.Line().Credit);
        app.Tap("Replace");

        await app.Sees("successfullActivationPanel", "Your bundle \"Ovra Week\" is active");
        Assert.Equal((600, "PF-WEEK"), (app.Line().Credit, Assert.Single(app.Line().Bundles).Id));
        // Nothing is tapped here: the success panel has to leave by itself, and the bonuses show
        // that the whole screen is back and not the receipt.
        await app.Until(() => !app.Shows("successfullActivationPanel") && app.Shows("bonusPanel"), "the screen read again");
        Assert.False(app.Shows("packageBucketPanel"));
    }

    /// <summary>
    /// The offer costs 800 and the loan adds a fee of 80, so 880 is owed while the credit stays at
    /// 20. The top-up of 1000 repays the loan first: 20 + 1000 - 880 = 140.
    /// </summary>
    [AvaloniaFact]
    public async Task A_loan_leaves_the_credit_alone_and_shows_in_the_balance_until_the_next_top_up()
    {
        await using var app = await At("paketa", "PF-FOR-YOU", line: l => l.Credit = 20);
        app.Tap("activateButton");
        app.Tap("loanButton");
        await app.Sees("pegaLoanConfirmActivatePanel", "pay 880 ALL later");
        await app.Sees("pegaLoanConfirmActivatePanel", "fee of 80 ALL");
        app.Tap("Borrow");

        await app.Sees("successfullActivationPanel");
        Assert.Equal((20, 880), (app.Line().Credit, app.Line().Loan));
        // The loan is booked as money in and the purchase as money out, in that order, so the two
        // cancel out and the credit does not move.
        Assert.Equal([880, -880], app.Line().Activities.TakeLast(2).Select(a => a.Amount));
        await app.Open("BalanceCheck");
        await app.Sees("bundlesContainer", "Loan to repay: 880 ALL");

        app.Line().TopUp(1000);
        Assert.Equal((140, 0), (app.Line().Credit, app.Line().Loan));
        await app.Restart("ovra://balance");
        await app.Sees("balance", "140");
        Assert.DoesNotContain("Loan", app.TextOf("bundlesContainer"));
    }

    /// <summary>
    /// The loan is the price and a tenth of it as fee: 800 + 80 = 880 and 350 + 35 = 385. Replacing
    /// must not fall back to the credit, which therefore stays at 950.
    /// </summary>
    [AvaloniaTheory]
    [InlineData("PF-FOR-YOU", 880), InlineData("PF-WEEK", 385)]
    public async Task A_bundle_on_loan_that_replaces_another_leaves_the_credit_alone_too(string offer, int loan)
    {
        await using var app = await At("paketa", offer, line: l => l.Bundles[0].Family = "main");
        // The cast gives the list a type, as a collection expression has none of its own for
        // foreach to go through.
        foreach (var step in (string[])["activateButton", "loanButton", "Borrow", "Replace"])
            await app.Use(step);

        await app.Sees("successfullActivationPanel");
        Assert.Equal((950, loan, offer), (app.Line().Credit, app.Line().Loan, Assert.Single(app.Line().Bundles).Id));
    }

    /// <summary>
    /// On the postpaid number, Activate leads straight to the confirmation for the bill, without
    /// the payment choice. The purchase then stands last among what is not yet billed, at 200.
    /// </summary>
    [AvaloniaFact]
    public async Task With_the_bill_as_the_only_way_nobody_is_asked_how_to_pay()
    {
        await using var app = await At("ovra_bites", "PF-BITE-WEEKEND", TestApp.Postpaid);
        app.Tap("Activate");
        await app.Sees("ovraBitesBillConfirmTypePanel", "goes on your next bill");
        Assert.False(app.Shows("paymentTypePanel"));
        app.Tap("ActivateConfirmed");

        await app.Sees("successfullActivationPanel", "\"Weekend\" has been added");
        Assert.Equal(200, app.Line(TestApp.Postpaid).Unbilled[^1].Price);
    }

    /// <summary>
    /// The credit is one short of the price, 99 against 100, which tests the limit itself. The
    /// button that could offer another try reads "Got it", since repeating would change nothing.
    /// </summary>
    [AvaloniaFact]
    public async Task Too_little_credit_buys_nothing_and_is_not_worth_another_try()
    {
        await using var app = await At("ovra_bites", "PF-BITE-DAY", line: l => l.Credit = 99);
        app.Tap("Activate");
        app.Tap("balanceButton");

        await app.Sees("errorMessagePanel", "You need 100 ALL");
        Assert.Null(app.Line().Bundle("PF-BITE-DAY"));
        Assert.Equal("Got it", app.TextOf("ErrorTryAgain"));
    }

    /// <summary>
    /// The trouble is switched on only after the offer has opened and is narrowed to
    /// "productOrder", so the reading of the screen is over by then. The customer must read that
    /// the outcome is uncertain, while the credit of 2000 is untouched.
    /// </summary>
    [AvaloniaFact]
    public async Task A_question_about_replacing_that_is_cut_off_is_neither_a_success_nor_silence()
    {
        // Assigning a tuple lets one expression set both the credit and the family.
        await using var app = await At("paketa", "PF-MAX", line: l => (l.Credit, l.Bundles[0].Family) = (2000, "main"));
        app.Operator.Switches.Only = "productOrder";
        app.Operator.Switches.Broken = 1;
        await app.Use("activateButton");
        await app.Use("ActivateConfirmed");
        await app.Sees("orderPanel", "We are not sure it worked");

        Assert.Equal((2000, false), (app.Line().Credit, app.Shows("successfullActivationPanel")));
    }

    /// <summary>
    /// Both answers come with status 200, so the state in the body decides: "acknowledged" counts
    /// as a success, while "held" leaves the order open. The rewritten body holds nothing but that
    /// state.
    /// </summary>
    [AvaloniaTheory]
    [InlineData("acknowledged", "successfullActivationPanel"), InlineData("held", "orderPanel")]
    public async Task An_answer_that_does_not_say_that_the_order_is_taken_leaves_it_open(string state, string panel)
    {
        await using var app = await At("ovra_bites", "PF-BITE-DAY");
        app.Rewrite("prepareActivatePortofolioStandardOffer", _ => new JsonObject { ["state"] = state }, status: 200);
        await app.Use("Activate");
        await app.Use("balanceButton", then: panel);
    }

    /// <summary>
    /// The first value is raw JSON, so its quotes belong to it. Within a string, a dot or comma
    /// before three digits separates thousands, and "1.500" becomes 1500. In a bare number the dot
    /// is the decimal point, so 350.000 is shown as 350 but ordered with its digits as they were
    /// written.
    /// </summary>
    [AvaloniaTheory]
    [InlineData("\"1.500\"", "1,500 ALL", "1500")]
    [InlineData("\"1,500\"", "1,500 ALL", "1500")]
    [InlineData("1500", "1,500 ALL", "1500")]
    [InlineData("350.000", "350 ALL", "350.000")]
    public async Task A_price_is_ordered_as_it_is_shown(string written, string shown, string ordered)
    {
        // The dearest row costs 1500, which the credit has to cover for the order to be sent.
        await using var app = await TestApp.SignedIn(line: l => l.Credit = 2000);
        app.Rewrite(
            "prepareGetPortofolioBundles",
            offers =>
            {
                var week = offers["digitalProductOffering"]!.AsArray().Single(o => (string?)o!["id"] == "PF-WEEK")!;
                week["digitalProductOfferingPrice"]![0]!["price"]!["value"] = JsonNode.Parse(written);
                return offers;
            }
        );
        app.App.General.openSceneForDeepLink("ovra://portofolio/paketa/PF-WEEK");
        await app.Sees("ReceiptPrice", shown);
        await app.Use("activateButton");
        await app.Use("balanceButton");
        await app.Use("ActivateConfirmed", then: "successfullActivationPanel");

        var item = app.Calls("prepareActivatePortofolioStandardOffer")[0].Json!["productOrderItem"]![0]!;
        // Comparing the JSON text instead of a number is what tells 350.000 from 350.
        Assert.Equal(ordered, item["product"]!["productPrice"]![0]!["price"]!["taxIncludedAmount"]!["value"]!.ToJsonString());
    }

    /// <summary>
    /// The second price of an offer is the one for the loan. Without it only the credit is left, so
    /// activateButton leads straight to the confirmation and no choice appears. RemoveAt throws
    /// when an offer has fewer than two prices, so the catalogue must give each one both.
    /// </summary>
    [AvaloniaFact]
    public async Task Nobody_is_offered_a_loan_of_unknown_size()
    {
        await using var app = await TestApp.SignedIn();
        app.Rewrite(
            "prepareGetPortofolioBundles",
            offers =>
            {
                foreach (var offer in offers["digitalProductOffering"]!.AsArray())
                    offer!["digitalProductOfferingPrice"]!.AsArray().RemoveAt(1);
                return offers;
            }
        );
        app.App.General.openSceneForDeepLink("ovra://portofolio/paketa/PF-WEEK");
        await app.Use("activateButton", then: "balanceConfirmActivatePanel");
        Assert.False(app.Shows("loanButton"));
    }

    /// <summary>
    /// A payment question needs two usable entries, and "airtime airtime" has them although their
    /// values are equal. With one "airtime" the confirmation follows at once. "bill card" names
    /// nothing that a catalogue bundle may be paid with, so its button stays disabled.
    /// </summary>
    [AvaloniaTheory]
    [InlineData("airtime", true, false)]
    [InlineData("airtime airtime", true, true)]
    [InlineData("bill card", false, false)]
    [InlineData("", false, false)]
    public async Task A_catalogue_bundle_is_paid_only_from_the_credit_or_on_loan(string methods, bool canBeBought, bool asksHow)
    {
        await using var app = await At("paketa", "PF-WEEK");
        var screen = Screen(app);
        var card = screen.panelTypesContainer.OfType<PackagesPanelManager>().Single().standardPackagesContainer[1];
        // Changes the record that the card on the screen already holds, so no new reading of the
        // offers is needed.
        card.jsonObjectData.Record["digitalProductOfferingSpecification"]["digitalCharacteristic"][1]["digitalCharacteristicValue"] =
            Json.Array(methods.Split(' ').Select(method => Json.Object(("value", method))));
        // The receipt that At opened was made before the change. Going back and opening the card
        // again makes one from the changed record.
        app.PressBack();
        await app.Use(card.jsonObjectData.Id, then: "activateButton");

        Assert.Equal(canBeBought, app.Find("activateButton")!.IsEffectivelyEnabled);
        if (canBeBought)
            app.Tap("activateButton");
        Assert.Equal((asksHow, canBeBought && !asksHow), (app.Shows("paymentTypePanel"), app.Shows("balanceConfirmActivatePanel")));
    }

    /// <summary>
    /// The only offer is an inactive bundle, so its card is there but disabled, and the link must
    /// not get past that. The bites are given position 0 but have no offers, so the bundles stand
    /// on page 0 and the button of the empty extras has to lead there.
    /// </summary>
    [AvaloniaFact]
    public async Task A_link_opens_no_greyed_card_and_the_empty_extras_lead_to_wherever_the_bundles_stand()
    {
        await using var app = await TestApp.SignedIn();
        app.App.Texts.Item("Portofoli", "portofoli_extras_pos_index")["value"] = "2";
        app.App.Texts.Item("Portofoli", "portofoli_ovra_bites_pos_index")["value"] = "0";
        app.Rewrite(
            "prepareGetPortofolioBundles",
            _ =>
                JsonNode.Parse(
                    """
                    {"digitalProductOffering":[{"id":"PF-WEEK","lifecycleStatus":"inactive","category":[{"categoryType":"category","id":"bundle"}]}]}
                    """
                )!
        );
        await app.Open("Portofolio", new PortofolioOpening(["paketa", "PF-WEEK"]));
        await app.Sees("PF-WEEK");
        // Lets a second of the app's time go by, so that a tap made late by the link would have
        // shown itself before the check that nothing opened.
        var late = app.Time.GetUtcNow().AddSeconds(1);
        await app.Until(() => app.Time.GetUtcNow() > late, "the time of the link's tap");
        Assert.False(app.Shows("packageBucketPanel") || app.Find("PF-WEEK")!.IsEffectivelyEnabled);

        await app.Use("Extras");
        await app.Use("noPackageActivateButton");
        Assert.Equal(0, Screen(app).Page);
    }

    /// <summary>
    /// Without the relationship the card has no amounts to show, and NoAmount takes their place.
    /// The opening asks for page 2, where the bites stand by default.
    /// </summary>
    [AvaloniaFact]
    public async Task A_card_whose_offer_does_not_say_what_it_holds_has_a_picture()
    {
        await using var app = await TestApp.SignedIn();
        app.Rewrite(
            "prepareGetPortofolioBundles",
            offers =>
            {
                foreach (var offer in offers["digitalProductOffering"]!.AsArray())
                    offer!.AsObject().Remove("digitalProductOfferingRelationship");
                return offers;
            }
        );
        await app.Open("Portofolio", new PortofolioOpening([], 2));
        await app.Until(() => Screen(app).Page == 2, "the page of the bites");
        await app.Sees("standardBitesContainer", "Weekend");
        Assert.True(app.Shows("NoAmount"));
    }

    /// <summary>
    /// The counter is split at the slash. "2/3" leaves some, "0/3" is used up and disables the
    /// card, and "many" is no pair of numbers, so nothing is shown but the bonus can still be
    /// taken. The card is built directly, so no app is started.
    /// </summary>
    [Theory]
    [InlineData("2/3", "2/3", true)]
    [InlineData("0/3", "0/3", false)]
    [InlineData("many", "", true)]
    public void A_bonus_shows_its_counter_only_when_that_is_two_numbers(string counter, string shown, bool isAvailable)
    {
        // With two dollar signs, a doubled brace marks an inserted value. The spaces between the
        // closing braces keep two of them from meeting, which would not compile, and JSON ignores
        // them.
        var card = new ExtraBonusItemManager(
            new PersonalOffer(
                Json.Read(
                    $$"""
                    {"item":[{"offering":{"productSpecification":{"productSpecCharacteristic":[{"name":"counter","productSpecCharacteristicValue":[{"value":"{{counter}}"}]}]} } }]}
                    """
                )
            ),
            () => { }
        );

        Assert.Equal((shown, isAvailable), (card.amountPossible + card.amountTotal, card.IsAvailable));
    }

    [AvaloniaFact]
    public async Task Bonuses_are_free_and_counted_until_they_are_used_up()
    {
        await using var app = await TestApp.SignedIn();
        await app.Open("Portofolio");
        foreach (
            var (bonus, counter) in new[] { ("DATA", "3 /3"), ("DATA", "2 /3"), ("DATA", "1 /3"), ("CALLS", "2 /2"), ("CALLS", "1 /2") }
        )
        {
            // Waiting for the counter proves that the previous bonus was counted before the next
            // one is tapped, as in "3 /3" and then "2 /3".
            await app.Sees("PF-BONUS-" + bonus, counter);
            app.Tap("PF-BONUS-" + bonus);
            await app.Sees("ReceiptPrice", "Free");
            app.Tap("activateButton");
            await app.Sees("Done");
            app.Tap("Done");
        }

        await app.Sees("usedAllBonusesPanel");
        Assert.False(app.Find("PF-BONUS-DATA")!.IsEffectivelyEnabled);
        Assert.True(app.Shows("PF-REFILL"));
        // The five bonuses leave the credit at 950 and add 1500 to the data.
        Assert.Equal((950, 4300 + 1500), (app.Line().Credit, app.Line().DataLeft));
        app.Tap("usedAllBonusesActivateButton");
        Assert.Equal(1, Screen(app).Page);
    }

    /// <summary>
    /// Four days have no offer, so the badge appears and buying is disabled. One step down gives
    /// three days, which do have an offer, at 380.
    /// </summary>
    [AvaloniaFact]
    public async Task Unlimited_days_are_chosen_on_the_week_and_a_number_without_an_offer_cannot_be_bought()
    {
        await using var app = await TestApp.SignedIn();
        await app.Open("Portofolio", new PortofolioOpening([], 3));
        await app.Until(() => Screen(app).Page == 3, "the page of the link");
        await app.Sees("price", "150 ALL");

        app.Tap("Days 4");
        await app.Sees("boughtBundleDisabledBadge");
        Assert.False(app.Find("buyBtn")!.IsEffectivelyEnabled);

        app.Tap("DecreaseDay");
        app.Tap("buyBtn");
        await app.Sees("ReceiptPrice", "380 ALL");
    }

    /// <summary>
    /// A later offer replaces an earlier one only for the same whole number of days. 7.0 equals 7,
    /// so the added offer wins with 999, while 7.5 must not be rounded to 7 and the week keeps its
    /// 700. Numbers and strings are treated alike.
    /// </summary>
    [AvaloniaTheory]
    [InlineData("7.5", "700 ALL"), InlineData("\"7,5\"", "700 ALL"), InlineData("7.0", "999 ALL"), InlineData("\"7.0\"", "999 ALL")]
    public async Task An_offer_for_a_part_of_a_day_takes_no_other_ones_place(string days, string weekPrice)
    {
        await using var app = await TestApp.SignedIn();
        app.Rewrite(
            "prepareGetPortofolioBundles",
            offers =>
            {
                var catalogue = offers["digitalProductOffering"]!.AsArray();
                // The copy is needed because a JsonNode can have only one parent, and because the
                // offer it is taken from has to stay as it is.
                var later = catalogue.Last(o => (string?)o!["category"]![0]!["id"] == "unlimited")!.DeepClone();
                later["digitalTerm"]![0]!["duration"]!["amount"] = JsonNode.Parse(days);
                later["digitalProductOfferingPrice"]![0]!["price"]!["value"] = 999;
                catalogue.Add(later);
                return offers;
            }
        );
        await app.Open("Portofolio", new PortofolioOpening([], 3));
        await app.Until(() => Screen(app).Page == 3, "the page of the link");

        await app.Use("Days 7");
        await app.Sees("price", weekPrice);
    }

    /// <summary>
    /// Whole weeks from Monday are shown, as many as the longest offer of 7 days needs. 6 May 2026
    /// is a Wednesday, so the list starts at the 4th, the 6th to 12th can be booked, and a second
    /// week is added up to the 17th. Monday the 4th needs just one week. Three chosen days cover
    /// today and the next two.
    /// </summary>
    [AvaloniaTheory]
    [InlineData(4, "4 5 6 7 8 9 10", "xxxxxxx", "xxx....")]
    [InlineData(6, "4 5 6 7 8 9 10 11 12 13 14 15 16 17", "..xxxxxxx.....", "..xxx.........")]
    [InlineData(30, "25 26 27 28 29 30 31 1 2 3 4 5 6 7", ".....xxxxxxx..", ".....xxx......")]
    [InlineData(10, "4 5 6 7 8 9 10 11 12 13 14 15 16 17", "......xxxxxxx.", "......xxx.....")]
    public async Task The_calendar_counts_from_today_and_reaches_the_last_day_on_offer(
        int today,
        string days,
        string bookable,
        string threeDays
    )
    {
        await using var app = await TestApp.SignedIn();
        // One empty offer serves both lengths, as only the keys 1 and 7 matter to the calendar.
        var any = new CatalogueOffer(Json.Missing);
        var panel = new UnlimitedPanelManager(
            app.App.Texts.Page("Portofoli"),
            new DateTime(2026, 5, today),
            new() { [1] = any, [7] = any },
            _ => { }
        )
        {
            sliderDays = 3,
        };

        Assert.Equal(days, string.Join(' ', panel.daysContainer.Select(d => d.text)));
        Assert.Equal(bookable, string.Concat(panel.daysContainer.Select(d => d.IsBookable ? 'x' : '.')));
        Assert.Equal(threeDays, string.Concat(panel.daysContainer.Select(d => d.IsCovered ? 'x' : '.')));
    }

    /// <summary>
    /// The positions belong to extras, bundles, bites and unlimited, in that order. When two share
    /// a position, as in "0,0,1,2", the extras keep it and the bundles drop out. In "0,x,2,7" the
    /// bundles, without a readable number, still stand between 0 and 2, while 7 is out of range and
    /// unlimited is gone.
    /// </summary>
    [AvaloniaTheory]
    [InlineData("3,2,1,0", "PF-WEEK", "Unlimited Bites Bundles Extras")]
    [InlineData("0,0,1,2", "PF-WEEK", "Extras Bites Unlimited")]
    [InlineData("0,x,2,7", "PF-WEEK", "Extras Bundles Bites")]
    public async Task The_document_orders_the_panels(string positions, string allowed, string tabs)
    {
        await using var app = await TestApp.SignedIn();
        foreach (var (panel, position) in ((string[])["extras", "bundles", "ovra_bites", "unlimited"]).Zip(positions.Split(',')))
            app.App.Texts.Item("Portofoli", $"portofoli_{panel}_pos_index")["value"] = position;
        app.App.Texts.Item("Portofoli", "portofoli_allowed_paketa_ids")["value"] = allowed + ", PF-MAX";
        await app.Open("Portofolio");

        await app.Sees("categoriesContainer", tabs);
        // Assert.All accepts an empty sequence, so the row without a Bundles tab can share this
        // check.
        Assert.All(
            Screen(app).panelTypesContainer.OfType<PackagesPanelManager>(),
            p => Assert.Equal("Ovra Week", Assert.Single(p.standardPackagesContainer).title)
        );
    }

    /// <summary>
    /// Page 5 does not exist here and must do no harm. The button to the bundles is hidden, as
    /// there are none to lead to.
    /// </summary>
    [AvaloniaFact]
    public async Task Somebody_without_offers_sees_only_the_empty_extras()
    {
        await using var app = await TestApp.SignedIn(TestApp.Guest);
        await app.Open("Portofolio", new PortofolioOpening([], 5));

        await app.Sees("noPackagePanel");
        Assert.Equal(("Extras", false), (app.TextOf("categoriesContainer"), app.Shows("noPackageActivateButton")));
    }

    /// <summary>
    /// The tokens expire between two scenes, so the portfolio meets the renewal while it opens. The
    /// offer named in its opening must still be shown afterwards.
    /// </summary>
    [AvaloniaFact]
    public async Task A_link_outlasts_the_renewal_of_the_sign_in()
    {
        await using var app = await TestApp.SignedIn();
        await app.Open("ActivateBundle");
        app.Operator.ExpireTokens();
        await app.Open("Portofolio", new PortofolioOpening(["paketa", "PF-TALK"]));

        await app.Sees("packageBucketPanel", "Ovra Talk");
    }
}
