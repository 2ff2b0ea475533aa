using Avalonia.Headless.XUnit;
using Xunit;

namespace Ovra.Tests.Home;

public class StoryTests
{
    [AvaloniaFact]
    public async Task A_partner_shows_its_stories_and_the_operator_hears_of_it()
    {
        await using var app = await TestApp.SignedIn(language: "al");
        await app.Sees("Story Kafe Mali");

        app.Tap("Story Kafe Mali");

        await app.Sees("StoryTitle", "Kafja");
        await app.Until(() => app.Operator.Received.Any(r => r.Name == "prepareOpenStory"), "the report");
    }
}
