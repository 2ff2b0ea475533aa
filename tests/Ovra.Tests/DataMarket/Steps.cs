using Ovra.Operator;

namespace Ovra.Tests.DataMarket;

/// <summary>A patient customer: waits for a control, scrolls to it, and only then taps.</summary>
static class Steps
{
    public static Customer Line(this TestApp app, string number) => app.Operator.State.Customers["3556" + number];

    public static async Task Reach(this TestApp app, string id)
    {
        await app.Until(() => app.Shows(id) && !app.App.Requests.Loading.IsShown, id);
        Avalonia.Controls.ControlExtensions.BringIntoView(app.Find(id)!);
        app.Settle();
    }

    /// <param name="then">What the tap brings up.</param>
    public static async Task Use(this TestApp app, string id, string? then = null)
    {
        await app.Reach(id);
        app.Tap(id);
        if (then != null) await app.Until(() => app.Shows(then) && !app.App.Requests.Loading.IsShown, then);
    }

    /// <summary>Reads the error panel and puts it away.</summary>
    public static async Task Refusal(this TestApp app, string text)
    {
        await app.Sees("errorMessagePanel", text);
        await app.Use("ErrorTryAgain");
    }
}
