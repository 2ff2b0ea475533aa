using Avalonia.Headless.XUnit;
using Ovra.Platform;
using Xunit;

namespace Ovra.Tests.Support;

public class SupportTests
{
    [AvaloniaFact]
    public async Task Look()
    {
        foreach (var language in new[] { "en", "al" })
        {
            await using var app = await TestApp.SignedIn(language: language);
            await app.Open("ContactUs");
            app.Photograph($"/tmp/s65-{language}-1.png");
            app.Tap("OpenSearch");
            app.Photograph($"/tmp/s65-{language}-2.png");
            app.Type("searchInputField", "sms");
            app.Photograph($"/tmp/s65-{language}-3.png");
            app.Type("searchInputField", "zzz");
            app.Photograph($"/tmp/s65-{language}-4.png");
            app.Tap("WriteToUs");
            app.Tap("supportSubmit");
            app.Photograph($"/tmp/s65-{language}-5.png");
            app.Tap("contactSubjectfield");
            app.Photograph($"/tmp/s65-{language}-6.png");
            app.PressBack();
        }
    }
}
