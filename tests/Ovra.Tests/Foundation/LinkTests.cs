/*
 * Covers links from their text to the screen they open. Two plain tests run Link.Read and
 * LinkTargets.Of without an app and compare the scene and its opening value. The others hand links
 * to a running app before, during and after sign-in, and check the scene it ends on or the
 * addresses it passes outside.
 */
using Avalonia.Headless.XUnit;
using Ovra.Backend;
using Ovra.Engine;
using Ovra.Events;
using Ovra.Foundation.Links;
using Ovra.Home;
using Ovra.Loyalty;
using Ovra.Marketplace;
using Ovra.Offers;
using Ovra.SignIn;
using Xunit;

namespace Ovra.Tests.Foundation;

public class LinkTests
{
    static readonly Settings Settings = new(Json.Missing, new Uri("http://127.0.0.1:1/"));

    /// <summary>
    /// Columns are the link, the scene and the opening value; a null scene means that the link
    /// leads nowhere. Blanks around a link are dropped, and percent signs are decoded, so a%2Bb
    /// arrives as a+b. The sign-in link needs both code and state. On ovra.test itself a path
    /// counts only below deepLinks, while app.ovra.test takes it directly.
    /// </summary>
    public static TheoryData<string, string?, object?> Links =>
        new()
        {
            { "ovra://support", "ContactUs", null },
            { "  ovra://support  ", "ContactUs", null },
            { "https://app.ovra.test/reward?from=sms", "Reward", null },
            { "https://www.ovra.test/deepLinks/rewardChallenges", "Reward", new ChallengesOpening() },
            { "ovra://portofolio_2", "Portofolio", new PortofolioOpening([], 2) },
            { "ovra://portofolio_2/more", null, null },
            { "ovra://mainMenu/tidal", "NewMM", new BubbleOpening("ovra://mainMenu/tidal") },
            { "https://ovra.test/deepLinks/videdEvizorShareProduct?productId=77", "VidedEvizor", new ProductOpening("77") },
            { "ovra://seller/profile", "VidedEvizor", new OwnProfileOpening() },
            { "ovra://pelko", "Events", new ContestOpening() },
            { "ovra://authenticate?code=a%2Bb&state=s1", "SignIn", new IdentityOpening("a+b", "s1") },
            { "ovra://authenticate?code=a/b&state=s/1", "SignIn", new IdentityOpening("a/b", "s/1") },
            { "ovra://authenticate?code=a", null, null },
            { "ovra://Settings", "Settings", null },
            { "https://ovra.test/support", null, null },
            { "https://app.ovra.test.evil.example/support", null, null },
        };

    [Theory, MemberData(nameof(Links))]
    public void A_link_leads_to_its_screen(string text, string? scene, object? opening)
    {
        // Either step may say no: Read gives null for text it does not accept, Of for a link
        // without a screen. Both end as a null target here.
        var target = Link.Read(text, Settings) is { } link ? LinkTargets.Of(link) : null;

        Assert.Equal(scene, target?.Scene);
        // Compares by content, since each case builds its own opening object. Strict also refuses
        // members that the expected value lacks.
        Assert.Equivalent(opening, target?.Opening, strict: true);
    }

    [Fact]
    public void A_link_to_an_offer_keeps_its_way()
    {
        var target = LinkTargets.Of(Link.Read("ovra://portofolio/extras/12?x=1", Settings)!);

        // The steps after the scene name stay in order, and the query is left out.
        Assert.Equal(["extras", "12"], Assert.IsType<PortofolioOpening>(target!.Opening).deepLinkPathToGo);
    }

    [AvaloniaFact]
    public async Task A_link_that_starts_the_app_opens_its_screen_at_once()
    {
        await using var app = await TestApp.SignedIn();
        await app.Restart("ovra://reward");

        await app.Until(() => app.Scene == "Reward", "the rewards");
        // Home has not been visited, so its first visit is still to come.
        Assert.Equal("SignIn", app.App.SceneFlow.lastScene);

        app.PressBack();
        await app.Until(() => app.Scene == "NewMM", "home");
        // Gives a link that was wrongly kept the time to open its screen again.
        await app.Quiet();
        Assert.Equal("NewMM", app.Scene);
    }

    [AvaloniaFact]
    public async Task A_link_that_comes_before_the_sign_in_waits_for_it()
    {
        await using var app = await TestApp.Fresh();

        // Delivered while nobody is signed in. It has to be kept through the number, its
        // confirmation and the PIN, and be followed only after that.
        app.App.Device.Links.Deliver("ovra://reward");
        app.Type("inputiMSISDN", TestApp.Prepaid);
        app.Tap("hyrOTPButton");
        await app.Sees("confirmMsisdn");
        Assert.Equal("SignIn", app.Scene);
        app.Tap("confirmMsisdn");
        await app.Sees("inputiPIN");
        // The PIN is what follows the last slash in the newest message.
        app.Type("inputiPIN", app.Sms[^1].Split('/')[^1]);
        app.Tap("validatePinBtn");

        await app.Until(() => app.Scene == "Reward", "the rewards");
    }

    [AvaloniaFact]
    public async Task The_home_screen_follows_links_for_subscribers_only()
    {
        await using var subscriber = await TestApp.SignedIn();
        subscriber.App.Device.Links.Deliver("ovra://reward");
        await subscriber.Until(() => subscriber.Scene == "Reward", "the rewards");

        await using var guest = await TestApp.SignedIn(TestApp.Guest);
        guest.App.Device.Links.Deliver("ovra://reward");
        // Nothing is expected to happen, so there is no state to wait for; pending work is run
        // before the scene is read.
        guest.Settle();
        Assert.Equal("NewMM", guest.Scene);
    }

    [AvaloniaFact]
    public async Task Only_what_browser_phone_and_mail_open_leaves_the_app()
    {
        await using var app = await TestApp.SignedIn();
        foreach (
            var link in new[]
            {
                "file:///etc/passwd",
                "tel:+355692000",
                "ssh://host",
                "javascript:alert(1)",
                "https://ovra.test/terms?a=1",
                app.App.Settings.StorePage,
            }
        )
            app.App.General.openSceneForDeepLink("ovra://externalLink/" + link);

        // Three of the six addresses are left, in the order they were sent: file, ssh and
        // javascript are dropped without stopping the loop.
        Assert.Equal(
            ["tel:+355692000", "https://ovra.test/terms?a=1", app.App.Settings.StorePage],
            app.OpenedOutside.Select(a => a.AbsoluteUri)
        );
    }
}
