/*
 * Puts home-screen bubbles, the survey bubble and the music panel into a signed-in test app and
 * works them by tapping. Each test first adds a scene of its own under a name, opens it by that
 * name, and then reads what is shown, which bubble is active or which web page was asked for. In
 * the bubble test the scene's builder fills the menu's list, so the list can be indexed only once
 * the scene has been built.
 */
using Avalonia.Controls;
using Avalonia.Headless.XUnit;
using Ovra.Design.Controls;
using Ovra.Foundation.Bubbles;
using Xunit;

namespace Ovra.Tests.Foundation;

public class BubbleTests
{
    /// <summary>Two bubbles of which one may be open, as the home screen keeps them.</summary>
    sealed class Menu : IBubbleMenu
    {
        public List<BubblesAnimManager> Bubbles { get; } = [];

        /// <summary>
        /// Raises the given bubble and lowers the rest in one pass over the list, which leaves at
        /// most one open. The task of PanelVisUp is dropped here, so callers have to wait for
        /// active instead of reading it straight after a tap.
        /// </summary>
        public void showBubbleWithAnimator(BubblesAnimManager bubble)
        {
            foreach (var other in Bubbles)
                if (other == bubble)
                    _ = other.PanelVisUp();
                else
                    other.PanelVisDown();
        }
    }

    [AvaloniaFact]
    public async Task A_pressed_bubble_becomes_its_panel_and_comes_back_with_the_next_one()
    {
        await using var app = await TestApp.SignedIn();
        var menu = new Menu();
        app.App.Scenes.Add(
            "Bubbles",
            scene =>
            {
                var row = new StackPanel();
                foreach (var (key, isOffered) in new[] { ("music", true), ("live", true), ("never", false) })
                {
                    var bubble = new BubblesAnimManager(scene, app.App.Analytics, key)
                    {
                        animController = menu,
                        panelToShow = new BubblePanel(key, () => new TextBlock()),
                        shouldOpenBubble = isOffered,
                    };
                    // Must follow the initializer, because shouldOpenBubble has to be set by then:
                    // it is false for "never", whose name then has to stay off the screen.
                    bubble.showBubbleIfAvailable();
                    menu.Bubbles.Add(bubble);
                    row.Children.Add(new BubbleButton { DataContext = bubble });
                }
                return row;
            }
        );
        await app.Open("Bubbles");
        Assert.False(app.Shows("never"));

        app.Tap("music");
        await app.Until(() => menu.Bubbles[0].active, "the panel");
        Assert.False(app.Shows("music"));

        app.Tap("live");
        await app.Until(() => menu.Bubbles[1].active, "the other panel");
        // No second wait is needed: "music" stands before "live" in the list, so the loop has
        // lowered it before it raises the other.
        Assert.False(menu.Bubbles[0].active);
        Assert.True(app.Shows("music"));
        Assert.False(app.Shows("never"));
    }

    [AvaloniaFact]
    public async Task The_survey_tells_what_it_is_about_and_opens_its_page()
    {
        await using var app = await TestApp.SignedIn();
        app.App.Scenes.Add(
            "Survey",
            scene => new SurveyBubble { DataContext = new LeftSlidingBubble(scene, app.App.Texts, app.App.Webview, app.App.Analytics) }
        );
        await app.Open("Survey");

        app.Tap("SurveyBubble");
        await app.Sees("SurveyText", "People read your answers");
        app.Tap("SurveyOpen");

        // Single also fails if the tap opened the page twice.
        Assert.EndsWith("survey.html", app.App.WebPages.Shown.Single().Address);
    }

    [AvaloniaFact]
    public async Task The_music_panel_leads_to_its_pages()
    {
        await using var app = await TestApp.SignedIn();
        app.App.Scenes.Add(
            "Music",
            scene =>
            {
                var music = new Tidal(scene, app.App.Texts, app.App.Webview, app.App.Analytics);
                return new Sheet
                {
                    Title = music.title,
                    Content = new TidalView { DataContext = music },
                };
            }
        );
        await app.Open("Music");

        app.Tap("MusicTerms");
        Assert.EndsWith("music-terms.html", app.App.WebPages.Shown.Single().Address);
    }
}
