/*
 * Plays partners' stories in a headless app and checks progress, gestures, reports and the release
 * of videos. Most tests start with AtHome, tap a partner and then move things on with Pass for the
 * clock or with a TestVideo's Prepare, Position, End and Fail. They read the result from the
 * title, from Tabs and from the events the operator accepted, listed by Reports. The last two
 * tests need no app: Item writes a record and Read turns such records into stories.
 */
using Avalonia.Headless.XUnit;
using Ovra.Design.Controls;
using Ovra.Engine;
using Ovra.Home.Stories;
using Xunit;

namespace Ovra.Tests.Home;

public class StoryTests
{
    /// <summary>At home with the partners there. The first, Kafe Mali, has a picture and a video, and the second begins with a video.</summary>
    static async Task<TestApp> AtHome(string language = "en")
    {
        var app = await TestApp.SignedIn(language: language);
        await app.Sees("Story Kafe Mali");
        return app;
    }

    // Not from the operator's own list, which grows while this reads.
    static IEnumerable<string> Reports(TestApp app) =>
        app
            .Operator.Received.Where(r => r.Answer.Status == 201 && r.Call.Path.EndsWith("story/event"))
            .Select(r => $"{r.Call.Json!["eventType"]} {r.Call.Json!["correlationId"]}");

    /// <summary>
    /// The whole part counts the stories already passed, the fraction is the progress of the
    /// current one: 1.5 is halfway through the second.
    /// </summary>
    static double Tabs(TestApp app) => ((StepBar)app.Find("tabItemsContainer")!).Value;

    /// <summary>
    /// Moves the app's clock in a single jump, then gives the interface five rounds to catch up.
    /// The 2 ms delays are real time and let waiting continuations run.
    /// </summary>
    static async Task Pass(TestApp app, double seconds)
    {
        app.Time.Advance(TimeSpan.FromSeconds(seconds));
        for (var frame = 0; frame < 5; frame++)
        {
            app.Settle();
            await Task.Delay(2);
        }
    }

    [AvaloniaFact]
    public async Task Stories_follow_one_another_in_step_with_their_media_and_lead_on_to_the_next_partner()
    {
        await using var app = await AtHome();
        app.Tap("Story Kafe Mali");
        await app.Sees("StoryTitle", "First coffee? Free.");
        Assert.Equal("3 h", app.TextOf("StoryAge"));

        // Its five seconds begin with the picture; the video after it is there before its turn.
        await app.Until(() => Tabs(app) > 0, "the picture");
        // 2.4 of five seconds is 0.48.
        await Pass(app, 2.4);
        Assert.InRange(Tabs(app), 0.4, 0.6);
        var coffee = Assert.Single(app.Phone.Videos);
        Assert.True(coffee is { IsPaused: true, IsReleased: false });

        // Together 5.4 seconds, just past the picture's five.
        await Pass(app, 3);
        Assert.Equal("How we make it", app.TextOf("StoryTitle"));
        await Pass(app, 3);
        // A video that is not ready holds the tab at its start, however far the clock moves.
        Assert.Equal(1, Tabs(app));
        coffee.Prepare(seconds: 8);
        Assert.True(coffee.IsPlaying);
        // Four of eight seconds puts the tab at 1.5; the range leaves room for the video playing
        // on during the wait.
        coffee.Position = TimeSpan.FromSeconds(4);
        await app.Until(() => Tabs(app) is > 1.4 and < 1.7, "the tab in step with the video");
        coffee.End();

        await app.Sees("StoryTitle", "Tonight at the cinema");
        await app.Until(() => coffee.IsReleased, "the end of the first video");
        // The whole list is compared, so a story opened twice, or a video reported when merely
        // loaded ahead, would fail here.
        Assert.Equal(["openEvent mali-1", "openEvent mali-2", "openEvent hena-1"], Reports(app));
    }

    [AvaloniaFact]
    public async Task A_press_pauses_and_a_tap_goes_on_or_back()
    {
        await using var app = await AtHome();
        app.Tap("Story Kafe Mali");
        await app.Until(() => Tabs(app) > 0, "the picture");

        app.Press("StorySurface", across: 0.9);
        var stopped = Tabs(app);
        // Six seconds are more than the whole picture lasts, so a story running on under the
        // finger would show.
        await Pass(app, 6);
        Assert.Equal(stopped, Tabs(app));
        app.LetGo();
        await app.Sees("StoryTitle", "How we make it");
        await app.Until(() => Reports(app).Contains("holdEvent mali-1"), "the report of a long press");

        app.Tap("StorySurface", across: 0.1);
        await app.Sees("StoryTitle", "First coffee? Free.");
        app.Tap("StorySurface", across: 0.9);
        await app.Sees("StoryTitle", "How we make it");
        // A short press is reported as skippedEvent, the long one above as holdEvent.
        await app.Until(() => Reports(app).Contains("skippedEvent mali-1"), "the report of a short press");

        // Back from the very first story there is nothing but the home screen.
        app.Tap("StorySurface", across: 0.1);
        // The tap before this one returned from the second story to the first; this one leaves the
        // stories.
        app.Tap("StorySurface", across: 0.1);
        await app.Until(() => !app.Shows("StorySurface"), "the home screen");
    }

    [AvaloniaFact]
    public async Task Held_after_a_pull_a_story_stands_still_and_its_report_begins_with_the_press()
    {
        await using var app = await AtHome();
        app.Tap("Story Kafe Mali");
        await app.Until(() => Tabs(app) > 0, "the picture");
        await HoldPulledDown(story: "mali-1");

        app.Tap("StorySurface", across: 0.9);
        // The second story's video was loaded ahead during the picture, so it is the first in the
        // list.
        var film = app.Phone.Videos[0];
        film.Prepare(seconds: 30);
        await HoldPulledDown(story: "mali-2", film);

        async Task HoldPulledDown(string story, TestVideo? film = null)
        {
            app.Press("StorySurface");
            // Read before the clock moves, as the report must carry the time of the press, not
            // that of the release.
            var pressed = app.Time.GetUtcNow();
            var stopped = Tabs(app);
            await Pass(app, 2);
            // Far enough to count as a pull, but too short to close the story.
            app.Pull(0, 60);
            await Pass(app, 6);
            Assert.Equal(stopped, Tabs(app));
            // The pattern also holds for null, so the same check serves the picture, which has no
            // film. The one after the release works alike.
            Assert.True(film is not { IsPlaying: true });

            app.LetGo();
            await Pass(app, 0.4);
            // 0.4 seconds are 0.08 of the picture's five and about 0.013 of the film's thirty, so
            // the lower bound has to be this small.
            Assert.InRange(Tabs(app), stopped + 0.01, stopped + 0.2);
            Assert.True(film is not { IsPlaying: false });
            await app.Until(() => Reports(app).Contains("holdEvent " + story), "the report");
            // The second call finds the first call's report still in the list, hence the last one.
            var report = app.Operator.Received.Last(r => r.Call.Json?["eventType"]?.ToString() == "holdEvent").Call.Json!;
            Assert.Equal(pressed.ToString("yyyy-MM-ddTHH:mm:ss.fffZ"), report["eventTime"]!.ToString());
            // Two seconds before the pull and six after it: the pull does not start the count
            // again.
            Assert.Equal("00:00:08", report["description"]!.ToString());
        }
    }

    [AvaloniaFact]
    public async Task Pulled_down_far_enough_a_story_goes_and_leaves_nothing_running()
    {
        await using var app = await AtHome();
        app.Tap("Story Kafe Mali");
        app.Tap("StorySurface", across: 0.9);
        // Waits for both, so that the check for released videos further down covers the one loaded
        // ahead as well.
        await app.Until(() => app.Phone.Videos.Count == 2, "this video and the next partner's");

        app.Press("StorySurface");
        // 90 is not enough to close, and the story is still there a second later; 300 below is.
        app.Pull(0, 90);
        app.LetGo();
        await Pass(app, 1);
        await app.Sees("StoryTitle", "How we make it");

        app.Press("StorySurface");
        app.Pull(0, 300);
        app.LetGo();
        await app.Until(() => !app.Shows("StorySurface"), "the home screen");
        await app.Until(() => app.Phone.Videos.All(v => v.IsReleased), "the end of all videos");
        await app.Until(() => Reports(app).Count(r => r == "closeEvent mali-2") == 1, "the report");

        // Both have been seen, so it begins anew; left in between, it goes on after what was seen.
        app.Tap("Story Kafe Mali");
        await app.Sees("StoryTitle", "First coffee? Free.");
        app.PressBack();
        await app.Until(() => !app.Shows("StorySurface"), "the home screen");
        app.PressBack();
        // The first press of back closed the stories; this second one, on the home screen, does
        // not end the app.
        Assert.False(app.HasQuit);
        app.Tap("Story Kafe Mali");
        await app.Sees("StoryTitle", "How we make it");
        // It opens at the second story, whose new video is not prepared, so the tab stands at
        // exactly 1.
        Assert.Equal(1, Tabs(app));
    }

    [AvaloniaFact]
    public async Task The_heart_follows_what_the_operator_has_taken()
    {
        await using var app = await AtHome();
        // Fetched once and looked at again after each tap, so it must be the operator's own
        // collection and not a copy.
        var liked = app.Operator.State.Customers["3556" + TestApp.Prepaid].LikedStories;
        app.Tap("Story Libraria");
        bool Heart() => app.Find("likeImage")!.Classes.Contains("liked");

        // A single refusal, meant for the like request only; the next tap goes through.
        app.Operator.Switches.Only = "prepareLikeStory";
        app.Operator.Switches.Refusals = 1;
        app.Tap("LikeStory");
        await app.Until(() => app.Operator.Switches.Refusals == 0, "the refusal");
        // Gives the refusal time to reach the screen. Without it the heart could be found empty
        // merely because no answer had come yet.
        await Pass(app, 0.2);
        Assert.False(Heart());

        app.Tap("LikeStory");
        await app.Until(Heart, "the heart");
        Assert.Contains("libraria-1", liked);
        app.Tap("LikeStory");
        await app.Until(() => !Heart(), "no heart");
        Assert.Empty(liked);
    }

    [AvaloniaFact]
    public async Task The_buttons_share_a_story_and_lead_where_it_invites_to()
    {
        await using var app = await AtHome();
        app.Tap("Story Kafe Mali");
        app.Tap("StorySurface", across: 0.9);
        // Prepared so that it plays; otherwise the pause on sharing would prove nothing.
        app.Phone.Videos[0].Prepare();

        app.Tap("ShareStory");
        Assert.True(app.Phone.Videos[0].IsPaused);
        // Back closes only what sharing opened, the stories stay.
        app.PressBack();
        Assert.True(app.Shows("StorySurface"));

        app.Tap("StorySurface", across: 0.1);
        app.Tap("learnMoreButton");
        await app.Until(() => app.Phone.Pages.Count == 1, "the partner's page");
        Assert.EndsWith("partners/en/mali-1", app.Phone.Page.Address.AbsolutePath);

        // Leaves for another scene with the stories never closed by hand, and their videos must be
        // released all the same.
        await app.Open("Referal");
        Assert.All(app.Phone.Videos, v => Assert.True(v.IsReleased));
        // The first set must be contained in the second, so other reports such as openEvent do no
        // harm.
        Assert.Superset(new HashSet<string> { "shareEvent mali-2", "CTAEvent mali-1" }, Reports(app).ToHashSet());
    }

    [AvaloniaFact]
    public async Task A_story_that_does_not_come_says_so_and_can_be_passed()
    {
        await using var app = await AtHome();
        app.Tap("Story Kino Hëna");
        // The newest video belongs to the story on screen.
        app.Phone.Videos[^1].Fail();
        await app.Sees("StoryUnavailable");

        app.Tap("StorySurface", across: 0.9);
        await app.Sees("StoryTitle", "Two seats, one price");
        // The notice belongs to the failed story and must not stay over the next.
        Assert.False(app.Shows("StoryUnavailable"));
    }

    [AvaloniaFact]
    public async Task The_older_screen_plays_one_partner_only()
    {
        await using var app = await AtHome();
        await app.Open("Stories");
        await app.Sees("StoryPartner", "Kafe Mali");

        app.Tap("OpenStories");
        // Back from the first story begins it again here, where the stories opened from home would
        // close; hence two openEvent reports below.
        app.Tap("StorySurface", across: 0.1);
        await app.Sees("StoryTitle", "First coffee? Free.");
        await app.Until(() => Reports(app).Count(r => r == "openEvent mali-1") == 2, "the first story twice");
        app.Tap("StorySurface", across: 0.9);
        // The second tap passes the partner's last story, and the stories close instead of going
        // on to the next partner.
        app.Tap("StorySurface", across: 0.9);
        await app.Until(() => !app.Shows("StorySurface"), "the partner");
        await app.Until(() => app.Phone.Videos.All(v => v.IsReleased), "the end of all videos");
    }

    /// <summary>
    /// Measured from noon and rounded down to the largest unit that fits: 90 minutes give "1 h". A
    /// time still to come, one 31 days back and unreadable text give no age.
    /// </summary>
    [Theory]
    [InlineData("2026-05-04T11:59:15.00Z", "45 s")]
    [InlineData("2026-05-04T12:02:00.00Z", "")]
    [InlineData("2026-05-04T11:01:00.00Z", "59 m")]
    [InlineData("2026-05-04T10:30:00.00Z", "1 h")]
    [InlineData("2026-04-05T12:00:00.00Z", "29 d")]
    [InlineData("2026-04-03T12:00:00.00Z", "")]
    [InlineData("yesterday", "")]
    public void A_story_tells_its_age(string published, string age) =>
        Assert.Equal(
            age,
            Read(Item("a", 1, $$"""{"valueType":"image","value":"x"}""", published)).Single().Age(new DateTime(2026, 5, 4, 12, 0, 0))
        );

    [Fact]
    public void A_partners_stories_are_read_in_their_order()
    {
        // Priorities compare as numbers, so 2 comes before the text "10". The types are matched
        // without regard to case. In "two" the image replaces the video before it and does not
        // inherit that video's icon; "none" has only an icon and makes no story.
        var stories = Read(
            Item("ten", "\"10\"", """{"valueType":"Video","value":"film"},{"valueType":"icon","value":"of the film"}"""),
            Item(
                "two",
                2,
                """{"valueType":"video","value":"film"},{"valueType":"icon","value":"lost"},{"valueType":"IMAGE","value":"still"}"""
            ),
            Item("none", 1, """{"valueType":"icon","value":"alone"}""")
        );

        Assert.Equal(["two", "ten"], stories.Select(s => s.Id));
        Assert.Equal(("still", ""), (Assert.IsType<ImageStory>(stories[0]).backgroundImageUrl, stories[0].partnerIconUrl));
        Assert.Equal(("film", "of the film"), (Assert.IsType<VideoStory>(stories[1]).videoUrl, stories[1].partnerIconUrl));
    }

    /// <summary>
    /// The tests only read values from these stories, so null will do for the other two arguments.
    /// </summary>
    static List<Story> Read(params string[] items) =>
        Story.Read(Json.Read($$"""{"recommendationItem":[{{string.Join(',', items)}}]}"""), null!, null!);

    /// <summary>
    /// Three braces mark an insertion, so the doubled braces of the JSON stay as text. The priority
    /// goes in without quotes: 2 becomes a number, while a caller wanting text brings its own
    /// quotes.
    /// </summary>
    static string Item(string id, object priority, string characteristics, string published = "") =>
        $$$"""{"id":"{{{id}}}","priority":{{{priority}}},"product":{"productCharacteristic":[{{{characteristics}}}],"productTerm":[{"validFor":{"startDateTime":"{{{published}}}"}}]}}""";
}
