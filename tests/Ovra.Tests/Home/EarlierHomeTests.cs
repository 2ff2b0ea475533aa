/*
 * Drives the two earlier home screens, NewDB and NewMM2, in a whole signed-in app against the
 * local operator. Most tests open a screen and wait for what it shows; some first rewrite the
 * stored document through Change, so that menu and items are known to the letter. A screen shows a
 * changed document when it is opened afterwards, which is why Change comes before Open.
 */
using System.Text.Json.Nodes;
using Avalonia.Headless.XUnit;
using Ovra.Platform;
using Xunit;

namespace Ovra.Tests.Home;

public class EarlierHomeTests
{
    [AvaloniaFact]
    public async Task A_tile_of_the_second_home_opens_its_places_and_has_them_open_on_return()
    {
        // The tile is unfolded, left through one of its places and still unfolded on return. Back
        // folds it, and that too outlasts a visit to another screen.
        await using var app = await SignedIn();
        app.App.Device.Links.Deliver("ovra://NewDB");
        await app.Sees("Credit", "950");
        await app.Sees("Ask us");
        Assert.False(app.Shows("More Ovra Live"));

        // It begins out of sight, at the end of the strip.
        ((Ovra.Home.Earlier.SecondHome)app.App.Stage.View!.DataContext!).Tiles.goToScreen(7);
        app.Tap("More Ask us");
        await app.Sees("How Ovra works");
        app.Tap("How Ovra works");
        await app.Until(() => app.Scene == "Tutorial", "the tutorial");

        await app.Open("NewDB");
        await app.Sees("How Ovra works");
        app.PressBack();
        await app.Open("Settings");
        await app.Open("NewDB");
        await app.Sees("Tile Ask us");
        Assert.False(app.Shows("How Ovra works"));

        // A press of back too soon after arriving does not end the app, so the clock has to move
        // on first.
        app.Time.Advance(TimeSpan.FromSeconds(1));
        app.PressBack();
        Assert.True(app.HasQuit);
    }

    [AvaloniaFact]
    public async Task Badges_and_countdowns_find_the_tile_at_their_place()
    {
        // Badges and countdowns name a place in the sorted row, not a tile's own order: of the
        // tiles with orders 4 and 9 the first is place 1 and the second place 2. So the countdown
        // for "2" lands on Last and the badge for 1 on First. Orders may be numbers or text.
        await using var app = await SignedIn();
        Change(
            app,
            """[{"type":"main","order":9,"name":"Last"},{"type":"main","order":4,"name":"First","subItems":[{"order":1,"name":"Somewhere"}]},{"type":"countDown","order":"2","text":"2026-05-05T04:05:31Z"},{"type":"emoji","order":1,"text":"badge"}]"""
        );
        await app.Open("NewDB");
        await app.Sees("Tile Last", "01d 01h 03m");
        await app.Use("More First", then: "Somewhere");
        Assert.True(app.Shows("emojiImage"));
        app.PressBack();
        // The countdown belongs to the other tile and must not show up on this one as well.
        Assert.DoesNotContain("01d", app.TextOf("Tile First"));

        // Of two badges for one tile the first stays.
        Change(
            app,
            """[{"type":"main","order":1,"name":"First"},{"type":"emoji","order":1,"text":"a"},{"type":"emoji","order":"1","text":"b"}]"""
        );
        // Going through another screen makes the second home start over with the new document.
        await app.Open("NewMM2");
        await app.Open("NewDB");
        await app.Sees("Tile First");
        Assert.EndsWith("a", ((Ovra.Design.Controls.RemotePicture)app.Find("emojiImage")!).Source);
    }

    [AvaloniaFact]
    public async Task The_oldest_home_lists_the_screens_and_folds_the_list_away()
    {
        // The entries are sorted by order, whether that is text or a number. One without a target
        // is listed but cannot be pressed, and one whose screen does not exist is left out.
        await using var app = await SignedIn();
        Change(
            app,
            """[{"type":"dashboard","order":"2","value":"Soon","text":null},{"type":"dashboard","order":1,"value":"Ask","text":"ContactUs"},{"type":"dashboard","order":3,"value":"Nowhere","text":"NoSuchScene"}]""",
            """[{"key":"dashboard_balance","value":"My balance","text":"Settings","type":"hide"},{"key":"menu_button_title","value":"All screens","type":"show"}]"""
        );
        await app.Open("NewMM2");
        await app.Sees("MaineMenuElementsContainerGO", "Ask  Soon");
        Assert.False(app.Find("Soon")!.IsEffectivelyEnabled);
        Assert.False(app.Shows("profilePicture"));
        // Whether it is switched on only matters to the bubbles of the other generations.
        Assert.Equal("My balance", app.TextOf("balancePanelGO"));

        app.Tap("menuBtnGO");
        await app.Until(() => !app.Shows("Ask"), "the list folded");
        app.Tap("menuBtnGO");
        await app.Sees("Ask");
        app.Tap("Ask");
        await app.Until(() => app.Scene == "ContactUs", "the support screen");

        await app.Open("NewMM2");
        // This home is not the end of the way: back leads to the newest one and does not quit.
        app.PressBack();
        await app.Until(() => app.Scene == "NewMM", "the newest home");
    }

    [AvaloniaFact]
    public async Task The_oldest_home_keeps_only_the_name_and_picture_and_looks_for_offers_at_once()
    {
        // The four values are emptied beforehand, so whatever is found in them later was written
        // by this screen.
        await using var app = await SignedIn();
        string[] foreign = [Cons.localProfileName, Cons.loggedInUserBirthDate],
            kept = [Cons.localProfileFirstName, Cons.localProfilePicUrl];
        foreach (var key in (string[])[.. foreign, .. kept])
            app.Store.Set(key, "");
        var offers = app.Asked("preparePowerUpPromo");
        // Holding back the document shows that the offer is asked for without waiting for it.
        var arrive = app.Hold("prepareGetSplash");
        // Blanks one value of the profile, so that the screen meets a profile with a gap.
        app.Rewrite(
            "prepareGetYouthProfile",
            profile =>
            {
                profile[0]!["roles"]!["holder"]![0]!["desc"] = "";
                return profile;
            }
        );
        await app.Open("NewMM2");
        await app.Until(() => app.Asked("preparePowerUpPromo") > offers, "the question about the offer, before the document");
        arrive();
        await app.Quiet();
        // The two foreign values stay empty although the profile was read; of the kept ones the
        // name is filled in and the picture has nothing to fill it.
        Assert.Equal(["", "", "Ana", ""], [.. foreign.Concat(kept).Select(key => app.Store.Text(key))]);

        // What the profile lacks is not asked for again and again.
        await app.Open("Settings");
        await app.Quiet();
        var profiles = app.Asked("prepareGetYouthProfile");
        await app.Open("NewMM2");
        await app.Quiet();
        // The gap leaves the picture empty, yet a visit asks for the profile once and not over and
        // over.
        Assert.Equal(profiles + 1, app.Asked("prepareGetYouthProfile"));
    }

    [AvaloniaTheory]
    [InlineData("GotoHeroBundle", "makeKuvo")]
    [InlineData("GotoTarvoSpace", "TarvoSpace")]
    [InlineData("agoraPanelGO", "SceneHome")]
    public async Task The_oldest_homes_large_buttons_lead_to_their_screens(string button, string scene)
    {
        // The buttons of this home lead to fixed screens, so no document is changed here.
        await using var app = await SignedIn();
        await app.Open("NewMM2");
        await app.Use(button);
        await app.Until(() => app.Scene == scene, scene);
    }

    [AvaloniaFact]
    public async Task The_oldest_home_explains_a_refused_profile()
    {
        await using var app = await SignedIn();
        // Only narrows the refusal to the profile, so the rest of the screen loads as usual.
        app.Operator.Switches.Only = "prepareGetYouthProfile";
        app.Operator.Switches.Refusals = 1;
        await app.Open("NewMM2");
        await app.Sees("ErrorTryAgain");
    }

    /// <summary>Without a power-up, which would cover the screen.</summary>
    static Task<TestApp> SignedIn() => TestApp.SignedIn(line: TestApp.WithData(9000));

    /// <summary>Gives the stored document another menu, and its home page more items.</summary>
    static void Change(TestApp app, string menu, string items = "[]")
    {
        var document = JsonNode.Parse(app.Store.Text(Cons.splashSaveJsonResponse))!;
        document["menu"] = JsonNode.Parse(menu);
        // The document may hold several pages called dashboard; the last one is the one changed.
        var page = document["pages"]!.AsArray().Last(p => p!["page"]!.GetValue<string>() == "dashboard")!["items"]!.AsArray();
        foreach (var item in JsonNode.Parse(items)!.AsArray())
        {
            // An item with the same key is replaced, so that no key stands there twice. The clone
            // is needed because a node can have just one parent.
            page.RemoveAll(i => i!["key"]!.GetValue<string>() == item!["key"]!.GetValue<string>());
            page.Add(item!.DeepClone());
        }
        app.App.Texts.Take(document.ToJsonString());
    }
}
