/*
 * Walks through the screens named in SceneNames with a signed-in test app, once with answers in
 * another operator's style and once with requests refused. Both tests gather what they find and
 * assert at the end, so one run tells of every failing screen. They share Go, which loads a screen
 * and waits for it to be read.
 */
using Avalonia.Headless.XUnit;
using Ovra.Foundation.Navigation;
using Ovra.Platform;
using Xunit;

namespace Ovra.Tests;

/// <summary>Every screen, filled by another operator: nothing on it may look as if it had been made for one alone.</summary>
public class AnotherOperatorTests
{
    public static TheoryData<string> Ways => [.. AnotherOperator.All.Keys];

    /// <summary>
    /// Screens are found by reflection, so a new constant is tested without being listed here. The
    /// fields must be constants: GetRawConstantValue throws for others.
    /// </summary>
    static IEnumerable<string> Screens => typeof(SceneNames).GetFields().Select(name => (string)name.GetRawConstantValue()!);

    static async Task Go(TestApp app, string scene)
    {
        var before = app.App.Stage.Current;
        app.App.Stage.Load(scene);
        await app.ReadAgain(before);
    }

    [AvaloniaTheory, MemberData(nameof(Ways))]
    public async Task Nothing_shows_that_the_words_are_another_ones(string operatorsWay)
    {
        var another = AnotherOperator.All[operatorsWay];
        await using var app = await TestApp.SignedIn(another.Number, answers: another.Write);
        var faults = new List<string>();
        // A name for which no scene is found is passed over.
        foreach (var scene in Screens.Where(scene => app.App.Scenes.Find(scene) != null))
        {
            // Set again before each screen, so that what an earlier one may have stored does not
            // carry over. It is empty for the operator whose sign-in leaves the line out.
            app.Store.Set(Cons.classOfService, another.Line);
            await Go(app, scene);
            await Look(scene);
            foreach (var tab in app.Tabs())
            {
                // Using one tab may remove or disable another, so each is looked up again just
                // before its turn.
                if (app.Find(tab) is not { IsEffectivelyEnabled: true })
                    continue;
                await app.Use(tab);
                await Look($"{scene}, {tab}");
            }
        }
        Assert.True(faults.Count == 0, string.Join("\n", faults.Distinct()));

        async Task Look(string where)
        {
            // Waits for open work, then moves the test clock on by a second and settles the layout
            // before faults are read. The first size is restored at the end, so that the next look
            // starts from it.
            await app.Quiet();
            app.Time.Advance(TimeSpan.FromSeconds(1));
            app.Settle();
            faults.AddRange(app.Faults().Select(fault => $"{where}: {fault}"));
            app.Resize(360, 640);
            faults.AddRange(app.Faults().Select(fault => $"{where}, in a small window: {fault}"));
            app.Resize(390, 844);
        }
    }

    [AvaloniaTheory, InlineData(404), InlineData(400)]
    public async Task Nobody_is_kept_on_a_screen_that_finds_nothing_to_read(int status)
    {
        // Switched only after the sign-in, which needs proper answers.
        await using var app = await TestApp.SignedIn();
        (app.Operator.Switches.Status, app.Operator.Switches.Refusals) = (status, int.MaxValue);
        var kept = new List<string>();
        foreach (var scene in Screens.Where(scene => app.App.Scenes.Find(scene) != null))
        {
            await Go(app, scene);
            await app.Quiet();
            // Two taps are allowed, as closing one message may bring up another. A screen that
            // still shows one after them counts as keeping the customer.
            for (var taps = 0; taps < 2 && IsTold(); taps++)
            {
                await app.Use("ErrorTryAgain");
                await app.Quiet();
            }
            if (IsTold())
                kept.Add(scene);
        }
        Assert.Empty(kept);

        // "Try again" can be declined, this cannot.
        bool IsTold() => app.TextOf("ErrorTryAgain") == "Got it";
    }
}
