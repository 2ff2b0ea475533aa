/*
 * Runs the same three tests over every road in OrderRoads.All: a success told in another way, a
 * lost answer, and a hasty double tap. Each test looks its road up by name, lets Walk go up to the
 * ordering control, and only then disturbs the answer or taps. Done counts what the operator
 * carried out, apart from what the screen says.
 */
using Avalonia.Headless.XUnit;
using Xunit;

namespace Ovra.Tests.Orders;

/// <summary>
/// What has gone wrong most with orders, tried with every one of them: each time exactly one is carried out, and the customer reads
/// what is true. <see cref="OrderTests"/> has the rest of the road that they share.
/// </summary>
public class EveryOrderTests
{
    public static TheoryData<string> Orders => [.. OrderRoads.All.Select(road => road.Name)];

    /// <summary>
    /// Names must be unique, as Single throws on a second match.
    /// </summary>
    static OrderRoad Road(string order) => OrderRoads.All.Single(road => road.Name == order);

    [AvaloniaTheory, MemberData(nameof(Orders))]
    public async Task Is_done_whichever_success_the_answer_tells_of(string order)
    {
        var road = Road(order);
        var (app, button) = await road.Walk();
        await using var _ = app;
        app.SwapSuccess(road.Request);
        await app.Use(button);
        await road.SeesSuccess(app);
        Assert.Equal((1, false, false), (road.Done(app), app.Shows("orderPanel"), app.Shows("errorMessagePanel")));
    }

    [AvaloniaTheory, MemberData(nameof(Orders))]
    public async Task May_have_gone_through_when_a_gateway_gives_up_waiting(string order)
    {
        var road = Road(order);
        var (app, button) = await road.Walk();
        await using var _ = app;
        var scene = app.App.Stage.Current;
        // The operator still carries the order out, hence the count of 1, but the customer's side
        // gets a 504.
        app.GiveUpWaiting(road.Request, 504);
        await app.Use(button);
        await app.Sees("orderPanel", "We are not sure it worked");
        Assert.Equal(road.MayAskAgain, app.TextOf("orderPanel").Contains("it counts only once"));
        Assert.Equal((1, false), (road.Done(app), app.Shows("errorMessagePanel")));
        if (road.MayAskAgain)
            return;
        app.Tap("PromptNo");
        // Unless the road keeps what was typed, declining reads the scene anew, so the current one
        // is another object.
        if (!road.KeepsTyped)
            await app.ReadAgain(scene);
        await app.Quiet();
        Assert.Equal((road.KeepsTyped, 1), (app.App.Stage.Current == scene, road.Done(app)));
    }

    [AvaloniaTheory, MemberData(nameof(Orders))]
    public async Task Takes_one_tap_and_none_that_comes_too_soon(string order)
    {
        var road = Road(order);
        var (app, button) = await road.Walk();
        await using var _ = app;
        Assert.True(TestApp.Pause(app.Find(button)!) >= TimeSpan.FromSeconds(0.5), $"{button} takes a tap at once.");
        await app.Reach(button);
        app.Tap(button);
        app.TapAgain(after: 0.3);
        await app.Until(() => road.Done(app) > 0, "the order");
        // Lets a second order arrive before the final count.
        await app.Quiet();
        Assert.Equal(1, road.Done(app));
    }
}
