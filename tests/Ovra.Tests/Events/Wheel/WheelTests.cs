/*
 * Tests the prize wheel on two levels. SpinWheelManager is first run alone, with a fixed draw and
 * time moved on by Step, to check weights, final angle and the conditions for spinning. The
 * SpinTheWheel scene is then run in the test app, where the prize comes from the operator, the
 * wheel turns while the clock is advanced, and the prize is ordered once it has stopped. Spun
 * takes a test to that point; the rest cover refusals, lost answers and customers without spins.
 */
using System.Text.Json.Nodes;
using Avalonia;
using Avalonia.Controls;
using Avalonia.Headless.XUnit;
using Avalonia.VisualTree;
using Ovra.Backend;
using Ovra.Events.Wheel;
using Ovra.Operator;
using Xunit;

namespace Ovra.Tests.Events.Wheel;

public class WheelTests
{
    /// <summary>
    /// Overrides Next(int) alone and ignores its upper limit. The draws below therefore hold only
    /// as long as the manager picks through that method.
    /// </summary>
    sealed class Draws(int draw) : Random
    {
        public override int Next(int most) => draw;
    }

    static SpinWheelManager Wheel(int[] weights, int draw = 0, bool reverse = false)
    {
        var wheel = new SpinWheelManager(new DebugLog(text => text), new Draws(draw)) { reverseWheelRotation = reverse };
        wheel.AutoGenerateSpin([.. weights.Select(weight => new SpinItem("", "") { chance = weight })]);
        return wheel;
    }

    /// <summary>
    /// Weights 1, 1 and 2 share a range of 1000 as 250, 250 and 500. So 249 is the last draw of
    /// slice 0, 250 the first of slice 1, and 500 the first of slice 2.
    /// </summary>
    [Theory]
    [InlineData(0, 0), InlineData(249, 0), InlineData(250, 1), InlineData(499, 1), InlineData(500, 2), InlineData(999, 2)]
    public void A_slice_wins_by_its_weight(int draw, int slice)
    {
        var wheel = Wheel([1, 1, 2], draw);
        wheel.OnSpinButtonClick();
        Assert.Equal(slice, wheel.selectedItem);
    }

    /// <summary>
    /// Only slice 2 has a weight, so it must win. Four slices take 90 degrees each, which puts its
    /// middle at 2 * 90 + 45 = 225: the wheel ends at -225, or in reverse at 360 - 225 = 135. After
    /// 9 it still spins and refuses a second click; after 11.5 it has stopped.
    /// </summary>
    [Theory]
    [InlineData(false, -225), InlineData(true, 135)]
    public void The_wheel_slows_down_and_stops_with_the_middle_of_the_slice_at_the_top(bool reverse, double angle)
    {
        var wheel = Wheel([0, 0, 1, 0], 999, reverse);
        wheel.OnSpinButtonClick();

        wheel.Step(9);
        Assert.True(wheel.IsWheelSpinning());
        Assert.False(wheel.OnSpinButtonClick());
        wheel.Step(2.5);

        Assert.Equal((false, angle, 2), (wheel.IsWheelSpinning(), wheel.Angle, wheel.Highlighted));
    }

    /// <summary>
    /// Two slices are too few, three without any weight leave nothing to win, and a negative weight
    /// is not accepted. The refusal is a false from the click, not an exception.
    /// </summary>
    [Theory]
    [InlineData(new[] { 1, 1 }), InlineData(new[] { 0, 0, 0 }), InlineData(new[] { 1, -1, 1 })]
    public void What_is_no_wheel_does_not_spin(int[] weights) => Assert.False(Wheel(weights).OnSpinButtonClick());

    /// <summary>
    /// Two slices do not spin; two more and one removed leave three, which do. The slice that was
    /// added at place 1 keeps the name "item 1" although it moves to place 0, and with the draw
    /// fixed at 0 both added test slices are called test0.
    /// </summary>
    [Fact]
    public void A_wheel_can_be_put_together_slice_by_slice()
    {
        var wheel = Wheel([]);
        wheel.AddSlice("One", "", 0);
        wheel.AddSlice("", "", 1);
        Assert.False(wheel.OnSpinButtonClick());
        wheel.TestAddRandomSlice();
        wheel.TestAddRandomSlice();
        wheel.RemoveSlice(0);

        Assert.True(wheel.OnSpinButtonClick());
        Assert.Equal(["item 1", "test0", "test0"], wheel.items.Select(item => item.text));
    }

    /// <summary>
    /// The prize is put on the customer's line before signing in, and the tap waits until the
    /// button is enabled, which means the prize has arrived. meanwhile runs after the tap but
    /// before the clock moves, so it can change the network or the replies while the wheel is still
    /// turning.
    /// </summary>
    static async Task<TestApp> Spun(string prize, Action<Customer>? line = null, Action<TestApp>? meanwhile = null)
    {
        var app = await TestApp.SignedIn(line: c =>
        {
            c.WheelDraw = new("draw", prize);
            line?.Invoke(c);
        });
        await app.Open("SpinTheWheel");
        await app.Until(() => app.Find("spinButton") is { IsEffectivelyEnabled: true }, "the prize");
        app.Tap("spinButton");
        meanwhile?.Invoke(app);
        app.Time.Advance(TimeSpan.FromSeconds(12));
        return app;
    }

    [AvaloniaTheory]
    [InlineData(200), InlineData(201)]
    public async Task The_wheel_stops_on_the_backends_prize_which_then_is_on_the_line(int status)
    {
        await using var app = await Spun(
            "jackpot",
            meanwhile: app =>
            {
                // While the wheel turns, the coins are still at 120. They reach 320 only after it
                // has stopped and the prize of 200 was ordered.
                Assert.Equal(120, app.Line().Coins);
                app.AnswerWith(status, "prepareSendSpinWheelResult");
            }
        );

        await app.Sees("winPanel", "200 KCoins");
        var title = app.Find("winPanel")!.GetVisualDescendants().OfType<TextBlock>().First(text => text.Text == "You won!");
        // Moves the lower edge of the title into the coordinates of productName. A Y of zero or
        // less means that the title ends at or above the top of the prize.
        var underTitle = title.TranslatePoint(new(0, title.Bounds.Height), app.Find("productName")!);
        Assert.True(underTitle!.Value.Y <= 0, "The prize lies over the title.");
        var disc = (WheelDisc)app.Find("sceneItemsList")!;
        // Six slices take 60 degrees each and the disc turns to negative angles. At -150, for
        // example, 150 / 60 = 2.5 is cut to index 2, the slice under the pointer.
        Assert.Equal("Jackpot", disc.Items![(int)(-disc.Angle / 60)].text);
        Assert.Equal(320, app.Line().Coins);
        app.Tap("CloseWin");
        await app.Sees("spinsLeftTxt", "2");
    }

    [AvaloniaFact]
    public async Task A_won_gadget_waits_in_the_rewards()
    {
        await using var app = await Spun("gadget");
        await app.Sees("OpenRewards");

        app.Tap("OpenRewards");

        await app.Sees("Headphones", "From the wheel");
    }

    [AvaloniaFact]
    public async Task A_quote_is_not_ordered()
    {
        await using var app = await Spun("wish");

        await app.Sees("winPanel", "A thought for you");
        Assert.Empty(app.Calls("prepareSendSpinWheelResult"));
    }

    /// <summary>
    /// The line already holds 7 MB from the wheel. Agreeing replaces them, so 500 remain and not
    /// 507; declining keeps the 7 and draws again, which is why the wait accepts a second draw
    /// request in place of the win panel.
    /// </summary>
    [AvaloniaTheory]
    [InlineData("PromptYes", 500), InlineData("PromptNo", 7)]
    public async Task A_prize_that_replaces_another_is_ordered_only_when_the_customer_agrees(string answer, int mb)
    {
        await using var app = await Spun(
            "data",
            c => c.Bundles.Add(new("wheel-data", new("", ""), DateTimeOffset.MaxValue) { DataMb = new(7) })
        );
        await app.Sees("overridePanel", "500 MB again");

        app.Tap(answer);

        await app.Until(() => app.Shows("winPanel") || app.Calls("prepareGetSpinWheelResult").Count == 2, "the win or a new draw");
        Assert.Equal(mb, app.Line().Bundle("wheel-data")!.DataMb!.Left);
    }

    [AvaloniaFact]
    public async Task An_order_that_does_not_get_through_is_no_win()
    {
        // The connection goes after the prize was fetched, so it is the order that fails, not the
        // draw.
        await using var app = await Spun("coins", meanwhile: app => app.IsOnline = false);

        await app.Sees("noConnectionPanel");
        Assert.False(app.Shows("winPanel"));
        app.PressBack();
        await app.Sees("WheelAgain");
    }

    /// <summary>
    /// Either request can stop the wheel from being set up. Its page then says so itself, without
    /// the general error panel, and no error report is sent to the backend.
    /// </summary>
    [AvaloniaTheory]
    [InlineData("GetWheelCategories"), InlineData("GetSpinWheelResult")]
    public async Task A_refused_wheel_says_so_on_its_page_and_can_be_read_again(string request)
    {
        await using var app = await TestApp.SignedIn();
        app.RefuseNext(request);
        await app.Open("SpinTheWheel");

        await app.Sees("mainDescriptiveTxt", "not ready");
        Assert.False(app.Shows("errorMessagePanel"));
        await app.Use("WheelAgain");

        await app.Until(() => app.Find("spinButton") is { IsEffectivelyEnabled: true }, "the prize");
        Assert.Equal(0, app.Asked("prepareSendErrorDetails"));
    }

    /// <summary>
    /// The draw may have counted at the operator although its answer never came, so the app must
    /// not repeat it on its own: after a quiet spell there is still one request. The customer's tap
    /// on WheelAgain draws anew, and three spins are still shown.
    /// </summary>
    [AvaloniaFact]
    public async Task A_draw_whose_answer_got_lost_may_have_been_a_spin_and_is_left_to_the_customer()
    {
        await using var app = await TestApp.SignedIn();
        app.LoseAnswer("prepareGetSpinWheelResult");
        await app.Open("SpinTheWheel");
        await app.Sees("mainDescriptiveTxt", "not ready");
        await app.Quiet();
        Assert.Equal((1, false, false), (app.Asked("prepareGetSpinWheelResult"), app.Shows("orderPanel"), app.Shows("errorMessagePanel")));
        app.LeaveAlone("prepareGetSpinWheelResult");
        await app.Use("WheelAgain");
        await app.Until(() => app.Find("spinButton") is { IsEffectivelyEnabled: true }, "the prize");
        Assert.Equal("3", app.TextOf("spinsLeftTxt"));
    }

    [AvaloniaFact]
    public async Task Who_may_not_spin_is_told_so_by_the_shortest_answer()
    {
        await using var app = await TestApp.SignedIn(TestApp.Guest);
        // The node has to be cloned, since a JsonNode that already has a parent cannot be added to
        // another array.
        app.Rewrite("prepareGetWheelCategoriesAndEligibility", slices => new JsonArray(slices[0]!.DeepClone()));
        await app.Open("SpinTheWheel");
        await app.Sees("mainDescriptiveTxt", "No spins right now");
        Assert.False(app.Shows("errorMessagePanel") || app.Shows("WheelAgain"));
    }

    [AvaloniaFact]
    public async Task Without_spins_the_wheel_is_locked()
    {
        await using var app = await TestApp.SignedIn(TestApp.Guest);
        await app.Open("SpinTheWheel");

        await app.Sees("mainDescriptiveTxt", "No spins right now");
        Assert.Equal(("0", false, false), (app.TextOf("spinsLeftTxt"), app.Shows("slice"), app.Find("spinButton")!.IsEffectivelyEnabled));
    }
}
