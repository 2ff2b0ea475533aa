using Avalonia.Headless.XUnit;
using Xunit;

namespace Ovra.Tests.Home;

public class StoryTests
{
    [AvaloniaFact]
    public async Task Look()
    {
        await using var app = await TestApp.SignedIn(language: "al");
        await app.Sees("Story Kafe Mali");
        await Task.Delay(300);
        app.Photograph("/tmp/work67/home.png");
        app.Tap("Story Kafe Mali");
        await app.Sees("StoryTitle", "Kafja");
        await Task.Delay(500);
        app.Photograph("/tmp/work67/story.png");
    }
}
