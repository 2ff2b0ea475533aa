/*
 * Checks what follows when a screen throws while it works on a reply. The private screen sends one
 * request and then throws a FormatException, and the test opens it as a scene of its own, once for
 * each way of handling.
 */
using Avalonia.Controls;
using Avalonia.Headless.XUnit;
using Ovra.Engine;
using Ovra.Foundation.Requesting;
using Xunit;

namespace Ovra.Tests.Foundation;

public class ReadingTests
{
    /// <summary>A screen that cannot make sense of what it has read.</summary>
    sealed class Puzzled(Scene scene, Requests requests, Handling handling) : Screen(scene, requests)
    {
        protected override void OnOpen() =>
            Run(async () =>
            {
                await Ask(Http.prepareGetDailyRate(), handling);
                throw new FormatException("an odd reply");
            });
    }

    [AvaloniaTheory, InlineData(true), InlineData(false)]
    public async Task A_reply_that_cannot_be_used_is_reported_and_explained_only_to_those_who_wait(bool waits)
    {
        await using var app = await TestApp.SignedIn();
        app.App.Scenes.Add(
            "Puzzled",
            scene =>
            {
                _ = new Puzzled(scene, app.App.Requests, waits ? Handling.Usual : Handling.Quiet);
                return new Panel();
            }
        );
        await app.Open("Puzzled");

        // The report is due in both cases. Waiting for it first matters to the quiet case, where a
        // panel that is not there proves nothing until the exception has been dealt with.
        await app.Until(() => app.Operator.Received.Any(r => r.Call.Text.Contains("an odd reply")), "the report");
        Assert.Equal(waits, app.Shows("errorMessagePanel"));
    }
}
