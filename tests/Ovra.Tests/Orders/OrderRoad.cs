using Ovra.Operator;

namespace Ovra.Tests.Orders;

/// <summary>The way to one order on its real screen.</summary>
/// <param name="Request">The request that orders.</param>
/// <param name="Way">
/// What the customer does there: taps controls in turn, of which the last one orders. "receiverInput=0691000003" types, "+12" lets
/// seconds pass, "ovra://portofolio/paketa" opens a link.
/// </param>
public sealed record OrderRoad(string Name, string Request, string Scene, params string[] Way)
{
    public string Number { get; init; } = TestApp.Prepaid;

    /// <summary>What the line has beforehand.</summary>
    public Action<Customer>? Line { get; init; }

    /// <summary>What the screen is opened with.</summary>
    public object? Opening { get; init; }

    /// <summary>For what no tap can do, once the screen is open.</summary>
    public Func<TestApp, Task>? Prepare { get; init; }

    /// <summary>What the customer reads after a success: a control, or "control: words in it".</summary>
    public required string Success { get; init; }

    /// <summary>It costs nothing and carries the id of its own session, so the customer may ask again after a lost answer.</summary>
    public bool MayAskAgain { get; init; }

    /// <summary>A second one costs nothing, so a lost answer leaves what was typed.</summary>
    public bool KeepsTyped { get; init; }

    /// <summary>The operator has carried the order out, as its answer tells.</summary>
    public Predicate<Answer> IsDone { get; init; } = static answer => answer.Status is 200 or 201;

    public int Done(TestApp app) => app.Operator.Received.Count(r => r.Name == Request && IsDone(r.Answer));

    /// <summary>Up to the control that orders, whose id it returns.</summary>
    public async Task<(TestApp App, string Button)> Walk()
    {
        var app = await TestApp.SignedIn(Number, line: Line);
        if (app.Scene != Scene)
            await app.Open(Scene, Opening);
        await app.Quiet();
        if (Prepare != null)
            await Prepare(app);
        foreach (var step in Way[..^1])
            await Do(app, step);
        await app.Until(() => app.Find(Way[^1]) is { IsEffectivelyEnabled: true }, Way[^1]);
        return (app, Way[^1]);
    }

    static async Task Do(TestApp app, string step)
    {
        if (step.StartsWith("ovra://", StringComparison.Ordinal))
            app.App.Device.Links.Deliver(step);
        else if (step.StartsWith('+'))
            app.Time.Advance(TimeSpan.FromSeconds(double.Parse(step, System.Globalization.CultureInfo.InvariantCulture)));
        else if (step.Split('=') is [var box, var text])
        {
            await app.Reach(box);
            app.Type(box, text);
        }
        else
            await app.Use(step);
    }

    public Task SeesSuccess(TestApp app) => Success.Split(": ") is [var control, var words] ? app.Sees(control, words) : app.Sees(Success);
}
