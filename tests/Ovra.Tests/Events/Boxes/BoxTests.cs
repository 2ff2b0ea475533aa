/*
 * Plays the daily box scenes from end to end: opening a box, collecting hearts, buying prizes and
 * scanning a friend's pass. Each test signs in a test app, often after adjusting the customer's
 * line or making the operator refuse or lose an answer, then opens a scene and uses its controls
 * by name. Results are checked twice where it matters, on the screen and in the operator's own
 * record of the line. The customer starts with 7 hearts and 200 MB is what the first box brings,
 * so the numbers in the checks follow from there.
 */
using System.Text.Json.Nodes;
using Avalonia.Controls;
using Avalonia.Headless.XUnit;
using Avalonia.VisualTree;
using Ovra.Engine;
using Ovra.Events.Boxes;
using Ovra.Foundation.Navigation;
using Ovra.Platform;
using Xunit;

namespace Ovra.Tests.Events.Boxes;

public class BoxTests
{
    /// <summary>
    /// Stored as the day on which the box was opened, to make a line whose box for today is already
    /// spent.
    /// </summary>
    static readonly DateOnly Today = new(2026, 5, 4);

    /// <summary>
    /// The gift box and the flower box are counted under the same name; the love box has its own.
    /// </summary>
    [AvaloniaTheory]
    [InlineData("LoveBox", "Heart_Box – Activate_Button")]
    [InlineData("GiftBox", "Flower_Box – Activate_Button")]
    [InlineData("FlowerBox", "Flower_Box – Activate_Button")]
    public async Task The_box_brings_data_and_a_heart(string scene, string counted)
    {
        await using var app = await TestApp.SignedIn();
        await app.Open(scene);
        // Taken before the box is opened, so the check below measures the gain of 200 and not a
        // fixed total.
        var data = app.Line().DataLeft;
        var events = app.Events();

        await app.Use("activateRedBoxPackage");
        await app.Sees("wowPopUp", "You won 200 MB");
        // The gift box reads itself again; the others wait for the customer.
        if (scene == "GiftBox")
            app.Time.Advance(TimeSpan.FromSeconds(3));
        else
            await app.AgreeAndReload();

        await app.Sees("WaitArea", "tomorrow");
        await app.Sees("Hearts", "8");
        Assert.Equal(scene == "LoveBox", app.Shows("ScanArea"));
        Assert.Equal(data + 200, app.Line().DataLeft);
        Assert.Equal(["EventsScene " + counted], events);
    }

    [AvaloniaFact]
    public async Task Hearts_buy_the_prizes_that_they_reach()
    {
        // Ten hearts reach the 1 GB prize exactly and fall short of the one for 15, which covers
        // both sides of the limit.
        await using var app = await TestApp.SignedIn(line: ana => ana.Hearts = 10);
        var data = app.Line().DataLeft;
        await app.Open("LoveBox");
        await app.Use("lookHeartCollecitonText");
        await app.Sees("1 GB", "10/10 Get it");
        await app.Sees("100 min", "10/15 Locked");

        // A locked prize can still be chosen and confirmed; the refusal comes after that and takes
        // no hearts, as the purchase below shows.
        await app.Use("100 min");
        await app.Use("PromptYes");
        await app.Refusal("Oops! This prize takes 15 hearts");

        await app.Use("1 GB");
        await app.Sees("areYouSureToActivatePopUp", "Spend 10 hearts on 1 GB?");
        await app.Use("PromptYes");
        await app.Sees("urraPopUp", "1 GB");
        // The prize costs all 10 hearts, and 1 GB is booked as 1024 MB.
        Assert.Equal((0, data + 1024), (app.Line().Hearts, app.Line().DataLeft));
    }

    [AvaloniaFact]
    public async Task A_friends_pass_makes_a_match_and_a_second_box_for_a_line_with_credit()
    {
        // Today's box is gone, so a match is the way to a second one. The credit of 20 is too low
        // for it.
        await using var app = await TestApp.SignedIn(line: ana => (ana.BoxOpened, ana.Credit) = (Today, 20));
        await app.Open("LoveBox");
        await app.Use("goToQrScanScene");
        app.Phone.QrText = "BORA-0002";
        await app.Sees("awesomePopUp", "It's a match!");
        await app.AgreeAndReload();
        // The match brings 3 hearts, from 7 to 10, and the friend's line is credited as well.
        await app.Sees("Hearts", "10");
        Assert.Equal(10, app.Line(TestApp.Postpaid).Hearts);

        await app.Use("activateRedBoxPackage");
        await app.Sees("rechargePopUp", "100 ALL");
        // Too little credit is noticed before anything is sent to the operator.
        Assert.Equal(0, app.Asked("prepareRedeemRedBox"));

        app.Line().Credit = 100;
        // The page is loaded again so that it reads the new credit before the second try.
        app.App.Stage.Reload();
        app.Settle();
        await app.Use("activateRedBoxPackage");
        await app.Sees("wowPopUp", "500 MB");
        Assert.Equal(1, app.Asked("prepareRedeemValentineQRPromo"));
        await app.AgreeAndReload();
        await app.Sees("WaitArea", "That was all for today");
        Assert.False(app.Shows("ScanArea"));
    }

    [AvaloniaFact]
    public async Task A_match_is_told_also_when_nothing_else_can_be_read()
    {
        await using var app = await TestApp.SignedIn();
        // Every one of these answers gets lost, yet the match must still be announced.
        string[] readings =
        [
            "prepareServiceBalanceForValentine",
            "prepareGetHeartsAmount",
            "prepareGetHeartProducts",
            "prepareGetValentineQRPromo",
        ];
        foreach (var reading in readings)
            app.LoseAnswer(reading);
        // Opening with a scanned code stands for coming back from the scanner.
        await app.Open("LoveBox", new ScanOpening("BORA-0002"));
        await app.Sees("awesomePopUp", "It's a match!");
        // Waits until the app is quiet, so that a late failure could still bring up the error
        // panel before the check.
        await app.Quiet();
        Assert.Equal((true, false), (app.Shows("awesomePopUp"), app.Shows("errorMessagePanel")));
    }

    [AvaloniaTheory, InlineData("en", "Copy"), InlineData("al", "Kopjo")]
    public async Task The_own_pass_tells_its_code_for_a_friend_to_type(string language, string copy)
    {
        await using var app = await TestApp.SignedIn(language: language);
        app.Phone.QrText = "ANA-0001";
        await app.Open("LoveBox");
        await app.Use("QRImageSmall");
        await app.Sees("SerialCode", "ANA-0001");

        app.AskForMenu("SerialCode");
        // Searches from the top level, because an open menu is not inside the control it belongs
        // to. Single also proves that copying is the one thing on offer.
        var menu = TopLevel.GetTopLevel(app.Find("SerialCode"))!.GetVisualDescendants().OfType<MenuItem>();
        Assert.Equal(copy, Assert.Single(menu).Header);
    }

    [AvaloniaFact]
    public async Task The_pass_that_is_shown_at_a_till_is_the_one_that_friends_scan()
    {
        await using var app = await TestApp.SignedIn();
        await app.Open("OvraPass");
        // The same code as on the customer's own pass in the love box.
        await app.Sees("youthPassID", "ANA-0001");
    }

    /// <summary>
    /// A code in small letters is still recognised as Elira's. The third would break a JSON text if
    /// it were put in unescaped, and has to end as an unknown pass.
    /// </summary>
    [AvaloniaTheory]
    [InlineData("elira-0004", "upsNoMatchPopUp", "You and Elira are not a match")]
    [InlineData("ANA-0001", "errorMessagePanel", "your own pass")]
    [InlineData("\"}]", "errorMessagePanel", "not an Ovra Pass")]
    public async Task Other_codes_make_no_match(string code, string panel, string text)
    {
        await using var app = await TestApp.SignedIn();
        await app.Open("loveQrCodeScanner");
        app.Type("TypedCode", code);
        await app.Use("UseTypedCode");
        await app.Sees(panel, text);
        Assert.Equal(7, app.Line().Hearts);
    }

    /// <summary>
    /// The allowance is pasted in as raw JSON: the number 1.0 counts as one, while the text "1" and
    /// the number 2 do not.
    /// </summary>
    [AvaloniaTheory]
    [InlineData("1.0", true)]
    [InlineData("\"1\"", false)]
    [InlineData("2", false)]
    public async Task Only_an_allowance_of_one_leads_to_the_scanner(string allowance, bool scans)
    {
        await using var app = await TestApp.SignedIn();
        await app.Open(
            "LoveBox",
            new BoxOpening(
                Json.Read(
                    """{"status":{"$":"inactive"},"desc":"Later.","details":{"allowance":{"available-allowance":{"$":"""
                        + allowance
                        + "}}}}"
                )
            )
        );
        await app.Sees("WaitArea", "Later.");
        await app.Use("goToQrScanScene");
        await app.Until(() => scans ? app.Scene == "loveQrCodeScanner" : app.Shows("notEligiblePopUp"), "the decision");
        // The state came with the opening, so the scene has no need to ask the operator for it.
        Assert.Equal(0, app.Asked("prepareServiceBalanceForValentine"));
    }

    [AvaloniaFact]
    public async Task Without_its_prizes_the_ladder_stays_away_and_the_box_stays()
    {
        await using var app = await TestApp.SignedIn();
        app.Phone.Denied.Add(Permission.Camera);
        // Refuses a single request, which is why reading the ladder again succeeds at the end.
        app.RefuseNext("prepareGetHeartProducts", 500);
        await app.Open("LoveBox", new ScanOpening(""));
        await app.Sees("errorMessagePanel", "Oops! The operator was told to refuse");
        await app.Sees("ActivationArea");
        await app.Sees("QrThumbnail");
        Assert.False(app.Shows("lookHeartCollecitonText"));
        Assert.Empty(app.Phone.Denied);
        // Closes the error panel so that the button behind it can be used.
        app.PressBack();
        await app.Use("ReadLadderAgain", then: "lookHeartCollecitonText");
    }

    [AvaloniaFact]
    public async Task Without_prizes_there_is_no_top_prize_to_climb_to()
    {
        await using var app = await TestApp.SignedIn();
        // An empty list is a valid answer and not a failure: the count is shown without a goal,
        // instead of "7/15" or an offer to read again.
        app.Rewrite("prepareGetHeartProducts", _ => new JsonArray());
        await app.Open("FlowerBox");
        await app.Sees("lookHeartCollecitonText", "7 flowers collected");
    }

    [AvaloniaFact]
    public async Task A_scanned_pass_is_not_sent_again_when_the_sign_in_is_renewed()
    {
        await using var app = await TestApp.SignedIn();
        await app.Open("LoveBox", new ScanOpening("ELIRA-0004"));
        await app.Sees("upsNoMatchPopUp");
        await app.Use("PromptYes");
        // The reload meets expired tokens and has to renew the sign-in on its way. The count of
        // one proves that the pass from the opening was not sent a second time.
        app.Operator.ExpireTokens();
        app.App.Stage.Reload();
        await app.Reach("activateRedBoxPackage");
        Assert.Equal(1, app.Asked("prepareRedeemValentineQRPromo"));
    }

    /// <summary>
    /// The love box takes a 401 on its hearts as a failed reading and offers to read again, keeping
    /// its token. The other two fetch a new token and carry on.
    /// </summary>
    [AvaloniaTheory]
    [InlineData("LoveBox", false)]
    [InlineData("GiftBox", true)]
    [InlineData("FlowerBox", true)]
    public async Task Only_the_later_boxes_renew_the_sign_in_at_any_401(string scene, bool renews)
    {
        await using var app = await TestApp.SignedIn();
        // Kept from before the refusal, since a changed token is the proof of a renewal.
        var token = app.Store.Text(Cons.loggedInUserKorAccessToken);
        app.RefuseNext("prepareGetHeartsAmount", 401);
        await app.Open(scene);
        await app.Sees(renews ? "lookHeartCollecitonText" : "ReadLadderAgain");
        Assert.Equal((renews, false), (token != app.Store.Text(Cons.loggedInUserKorAccessToken), app.Shows("errorMessagePanel")));
    }
}
