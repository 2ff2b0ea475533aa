/*
 * Checks the scene for inviting friends: the count of friends, the bar of gifts, the code to
 * share, and what joining by a code brings. The scene puts together answers to separate requests
 * for code, friends and gifts, so several tests refuse some of them and check that the rest still
 * stands and can be completed by a retry. Customers, answers and refusals are arranged on the
 * simulated operator before the scene is opened, because it reads them on opening.
 */
using System.Text.Json.Nodes;
using Avalonia.Headless.XUnit;
using Ovra.Design.Controls;
using Ovra.Operator;
using Ovra.Platform;
using Xunit;

namespace Ovra.Tests.Invite;

public class InviteTests
{
    /// <summary>
    /// The operator keeps customers under the full number, while SignedIn and Line take the short
    /// one.
    /// </summary>
    const string Ana = "3556" + TestApp.Prepaid,
        Bora = "3556" + TestApp.Postpaid;

    /// <summary>
    /// Gifts stand at 1, 3, 5 and 10 friends, and each takes a quarter of the bar. Four friends
    /// have passed two gifts and are halfway from 3 to 5: 0.5 + 0.125 = 0.625. Twelve are past the
    /// last gift, so the bar is full and no next one is named.
    /// </summary>
    [AvaloniaTheory]
    [InlineData(0, 0.0, "1 more friend for 500 MB", "No friends yet")]
    [InlineData(1, 0.25, "2 more friends for 1,000 MB", "My friends")]
    [InlineData(4, 0.625, "1 more friend for 2,000 MB", "My friends")]
    [InlineData(12, 1.0, "", "My friends")]
    public async Task Friends_fill_the_way_to_the_next_gift(int friends, double filled, string next, string row)
    {
        await using var app = await TestApp.SignedIn(TestApp.Hybrid);
        for (var i = 0; i < friends; i++)
            app.Operator.State.Customers[$"3556920000{i:D2}"] = new Customer
            {
                Number = $"3556920000{i:D2}",
                InvitedBy = "3556" + TestApp.Hybrid,
            };
        await app.Open("Referal");

        await app.Sees("friendsRegisterNR", friends.ToString());
        Assert.StartsWith(friends == 1 ? "friend with" : "friends with", app.TextOf("friendsRegisteredTxt"));
        Assert.Equal(filled, ((MilestoneBar)app.Find("progressBarFilter")!).Value, 3);
        Assert.Equal(next, app.TextOf("friendsForNearestBonus").Trim());
        Assert.Contains(row, app.TextOf("openRegisteredNrPanelBtn"));
        if (friends == 0)
            return;
        app.Tap("openRegisteredNrPanelBtn");
        await app.Sees("regNrContainer", "+355 69 200 0000");
        // Split gives one part more than there are prefixes, hence the minus one. Twelve friends
        // show as ten numbers.
        Assert.Equal(Math.Min(10, friends), app.TextOf("regNrContainer").Split("+355").Length - 1);
    }

    [AvaloniaFact]
    public async Task A_gift_may_bring_its_unit_and_one_that_nobody_can_count_is_left_out()
    {
        await using var app = await TestApp.SignedIn();
        app.Rewrite(
            "prepareGetReferralInvitationSchema",
            gifts =>
            {
                // Entry 0 of a gift holds how many friends it takes, entry 1 what it brings.
                JsonNode Value(int gift, int entry) => gifts[gift]!["parts"]!["specification"]!["characteristicsValue"]![entry]!;
                Value(0, 0)["value"] = "a few";
                Value(1, 1)["value"] = "1.000";
                Value(2, 1)["value"] = "2 GB, or 2000 MB";
                return gifts;
            }
        );
        await app.Open("Referal");
        // Ana's three friends have reached the gift at 3, so 5 - 3 = 2 are missing for the next.
        // The gift for "a few" friends gets no place on the bar.
        await app.Sees("friendsForNearestBonus", "2 more friends for 2 GB, or 2,000 MB");
        var goals = ((MilestoneBar)app.Find("progressBarFilter")!).Goals;
        Assert.Equal(["3", "5", "10"], goals.Select(g => g.At));
        Assert.Equal("1,000", goals[0].Reward);
    }

    [AvaloniaFact]
    public async Task The_code_is_shared_once_it_is_known()
    {
        await using var app = await TestApp.SignedIn();
        app.Operator.Switches.Only = "prepareGetReferalCode";
        app.Operator.Switches.Refusals = 1;
        await app.Open("Referal");
        await app.Sees("ErrorTryAgain");
        app.PressBack();
        Assert.False(app.Find("ShareReferalCode")!.IsEffectivelyEnabled);

        app.Tap("AskForCode");
        await app.Until(() => app.TextOf("referalCodeTv") != "", "the code");
        var code = app.Operator.State.Customers[Ana].InviteCode;
        Assert.Equal(code, app.TextOf("referalCodeTv"));
        app.Tap("ShareReferalCode");
        await app.Sees("Share", $"with my code {code}");
        Assert.Equal(code, app.Phone.CopiedText);
        // The sheet would hide it.
        app.Time.Advance(TimeSpan.FromSeconds(5));
        // Five seconds under the sheet must not use up the confirmation: it appears once the sheet
        // is closed, and goes by itself after that.
        Assert.False(app.Shows("codeCopied"));
        app.PressBack();
        await app.Sees("codeCopied");
        await app.Until(() => !app.Shows("codeCopied"), "the confirmation to go");
    }

    [AvaloniaFact]
    public async Task One_button_asks_again_for_all_that_failed()
    {
        await using var app = await TestApp.SignedIn();
        // This beginning fits both the request for the code and the one for the gifts, so two
        // refusals are enough to fail them both.
        app.Operator.Switches.Only = "prepareGetRefer";
        app.Operator.Switches.Refusals = 2;
        await app.Open("Referal");
        await app.Until(
            () => app.Operator.Switches.Refusals == 0 && app.Shows("ErrorTryAgain") && app.Shows("AskForFriends"),
            "the failures"
        );
        Assert.False(app.Shows("openRegisteredNrPanelBtn"));
        app.Tap("ErrorTryAgain");
        await app.Sees("friendsRegisterNR", "3");
        await app.Until(() => app.TextOf("referalCodeTv") != "", "the code");
    }

    [AvaloniaFact]
    public async Task Another_operators_customer_is_promised_no_internet_and_gets_none()
    {
        await using var app = await TestApp.SignedIn(TestApp.Guest);
        var elira = app.Line(TestApp.Guest);
        elira.InviteCode = "ELI27K";
        app.Operator.State.Customers[Bora].InvitedBy = elira.Number;
        await app.Open("Referal");

        await app.Sees("friendsRegisterNR", "1");

        Assert.False(app.Shows("progressBarFilter"));
        Assert.Equal(("", "Your friends"), (app.TextOf("friendsForNearestBonus").Trim(), app.TextOf("panelTitle")));
    }

    [AvaloniaFact]
    public async Task The_gifts_stand_also_without_the_friends()
    {
        await using var app = await TestApp.SignedIn();
        app.RefuseNext("prepareGetListCustomGroup");
        await app.Open("Referal");
        await app.Sees("ErrorTryAgain");
        app.PressBack();

        Assert.Equal(["500", "1,000", "2,000", "5,000"], ((MilestoneBar)app.Find("progressBarFilter")!).Goals.Select(g => g.Reward));
        Assert.False(app.Shows("friendsRegisterNR"));
        await app.Use("AskForFriends", then: "friendsRegisterNR");
    }

    [AvaloniaFact]
    public async Task Signing_up_with_a_code_gives_both_their_internet()
    {
        // A customer who has been invited already is refused, so Bora's inviter is cleared. That
        // also leaves Ana with two friends instead of three.
        await using var app = await TestApp.SignedIn(TestApp.Postpaid, line: bora => bora.InvitedBy = "");
        var ana = app.Operator.State.Customers[Ana];
        var bora = app.Operator.State.Customers[Bora];
        ana.InviteCode = "ANA27K";
        var before = ana.DataMb;
        var hers = bora.DataMb;
        // Puts the code where the request picks it up, sends it, and returns the operator's
        // refusal, or an empty text when the code was accepted.
        async Task<string> Join(string code)
        {
            app.Store.Set(Cons.ReferalCodeReceived, code);
            var reply = await app.App.Transport.Send(app.App.Requests.Http.prepareGetReferalValidation());
            return reply.Status == 200 ? "" : reply.Message;
        }

        // The order matters: the unknown code must leave Bora free to join, the right one is taken
        // in lower case, and after that a further try is refused.
        Assert.Contains("Nobody has this code", await Join("ANA27X"));
        Assert.Equal("", await Join("ana27k"));
        Assert.Contains("already joined", await Join("ANA27K"));

        // Ana had two friends; the third brings 1000 MB.
        Assert.Equal((before + 1000, hers + 500), (ana.DataMb, bora.DataMb));
    }
}
