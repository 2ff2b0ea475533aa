using Avalonia.Headless.XUnit;
using Xunit;

namespace Ovra.Tests.Design;

public class LayerTests
{
    [AvaloniaFact]
    public async Task Back()
    {
        await using var app = await TestApp.SignedIn();
        app.PressBack();
        Assert.True(app.HasQuit);
    }
}
