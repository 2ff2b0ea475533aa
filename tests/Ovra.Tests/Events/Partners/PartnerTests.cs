/*
 * Tests the partner screens in a signed-in test app: the cap codes of Cola, the OnlineGaming
 * tournament, and the texts and links of RedBox and CodeX. Each test opens a scene, acts through
 * named controls and then checks the panel shown, the customer's line at the operator or the page
 * opened on the phone. For codes the main concern is what the customer is told when the outcome is
 * a win, a loss, a failed check or unknown.
 */
using System.Text.Json.Nodes;
using Avalonia.Headless.XUnit;
using Ovra.Foundation.Bubbles;
using Ovra.Operator;
using Xunit;

namespace Ovra.Tests.Events.Partners;

public class PartnerTests
{
    /// <summary>
    /// A code with signs that have a meaning in addresses, "a/b?c", must arrive as plain text and
    /// simply lose. " fresk500" wins in spite of its space and small letters, and FRESK500 then
    /// counts as the same code, already used. The data must have grown by exactly 500, so the
    /// repeat added nothing.
    /// </summary>
    [AvaloniaFact]
    public async Task A_cap_code_from_the_home_bubble_wins_once()
    {
        await using var app = await TestApp.SignedIn();
        var data = app.Line().DataLeft;
        var home = app.App.Stage.Current;
        await app.Use(nameof(HomeBubble.cocacola), then: "userCode");
        await Enter("a/b?c", "failPanel", "does not win");
        await Enter(" fresk500", "successPanel", "You won 500 MB");
        await app.ReadAgain(home);
        // Bubbles that come late move the others.
        await app.Quiet();
        await app.Use(nameof(HomeBubble.cocacola), then: "userCode");
        await Enter("FRESK500", "failPanel", "already");
        Assert.Equal(data + 500, app.Line().DataLeft);

        // Closing the result is part of the step, so that after a losing code the field is free
        // for the next one.
        async Task Enter(string code, string panel, string text)
        {
            app.Type("userCode", code);
            await app.Use("ConfirmTxt");
            await app.Sees(panel, text);
            await app.Use("CloseResult");
        }
    }

    /// <summary>
    /// The two statuses lead to different messages, but in both cases the typed code stays in the
    /// field, the scene is not replaced and the general error panel stays closed, so the customer
    /// can simply try again.
    /// </summary>
    [AvaloniaTheory]
    [InlineData(400, "Host", "could not be checked")]
    [InlineData(401, "orderPanel", "Nothing was ordered")]
    public async Task A_code_that_could_not_be_checked_stays(int status, string panel, string text)
    {
        await using var app = await TestApp.SignedIn();
        await app.Open("Cola");
        var scene = app.App.Stage.Current;
        app.RefuseNext("prepareColaCoupon", status);
        app.Type("userCode", "FRESK30");
        await app.Use("ConfirmTxt");
        await app.Sees(panel, text);
        Assert.Equal(("FRESK30", scene, false), (app.TextOf("userCode"), app.App.Stage.Current, app.Shows("errorMessagePanel")));
    }

    [AvaloniaFact]
    public async Task A_code_of_which_nobody_says_whether_it_won_may_be_spent()
    {
        await using var app = await TestApp.SignedIn();
        await app.Open("Cola");
        // The reply succeeds but says neither win nor loss. The app must not guess, so the panel
        // says that the order may have gone through.
        app.Rewrite("prepareColaCoupon", _ => new JsonObject { ["status"] = "used" });
        app.Type("userCode", "FRESK30");
        await app.Use("ConfirmTxt");
        await app.Sees("orderPanel", "It may have gone through");
    }

    [AvaloniaFact]
    public async Task The_tournament_is_signed_up_for_on_its_page()
    {
        await using var app = await TestApp.SignedIn();
        await app.Open("OnlineGaming");
        await app.Sees("OnlineGamingAplikoBtn", "Sign up");
        await app.Use("OnlineGamingAplikoBtn");
        // Plays the part of the web page by posting to the very address the phone opened, path and
        // query included. The scene is reloaded afterwards, before the new state is looked for.
        await app.Operator.Ask(
            Server.From("POST", app.Phone.Page.Address.PathAndQuery, new Dictionary<string, string>(), []),
            TestContext.Current.CancellationToken
        );
        app.PressBack();
        app.App.Stage.Reload();
        await app.Sees("OnlineGamingAplikoBtn", "You are signed up");
    }

    [AvaloniaFact]
    public async Task A_winner_gets_the_coupon_instead_of_a_page()
    {
        await using var app = await TestApp.SignedIn(TestApp.Hybrid);
        await app.Open("OnlineGaming");
        await app.Use("OnlineGamingAplikoBtn");
        await app.Sees("OnlineGamingWinnerPanelSubTitle", "a game controller in any Ovra shop.");
        Assert.StartsWith("CUP-", app.TextOf("OnlineGamingWinnerPanelCouponText"));
        // The same button that opens a page for others shows a winner the coupon, so no page may
        // have been opened.
        Assert.Empty(app.Phone.Pages);
    }

    [AvaloniaFact]
    public async Task The_partners_pages_have_their_texts_and_links()
    {
        await using var app = await TestApp.SignedIn(language: "al");
        await app.Open("RedBox");
        await app.Sees("kontriboTaniDescInfo1", "LIBRI");
        await app.Open("CodeX");
        await app.Use("applyText");
        Assert.Equal("/pages/code-school.html", app.Phone.Page.Address.AbsolutePath);
    }
}
