using Avalonia.Headless.XUnit;
using Ovra.Foundation.Navigation;
using Ovra.Platform;
using Xunit;

namespace Ovra.Tests;

/// <summary>Every screen, filled by another operator: nothing on it may look as if it had been made for one alone.</summary>
public class AnotherOperatorTests
{
    public static MatrixTheoryData<string, string> Screens =>
        new(AnotherOperator.All.Keys, typeof(SceneNames).GetFields().Select(name => (string)name.GetRawConstantValue()!));

    [AvaloniaTheory, MemberData(nameof(Screens))]
    public async Task Nothing_shows_that_the_words_are_another_ones(string operatorsWay, string scene)
    {
        var another = AnotherOperator.All[operatorsWay];
        await using var app = await TestApp.SignedIn(another.Number, answers: another.Write);
        app.Store.Set(Cons.classOfService, another.Line);
        if (app.App.Scenes.Find(scene) == null)
            return;
        app.App.Stage.Load(scene);
        // The sign-in leads whoever is signed in home.
        await app.Until(() => app.Scene == scene || scene == SceneNames.SignIn, scene);
        var faults = new List<string>(await Look());
        foreach (var tab in app.Tabs())
        {
            if (app.Find(tab) is not { IsEffectivelyEnabled: true })
                continue;
            await app.Use(tab);
            faults.AddRange((await Look()).Select(fault => $"{tab}: {fault}"));
        }
        Assert.True(faults.Count == 0, string.Join("\n", faults.Distinct()));

        async Task<IReadOnlyList<string>> Look()
        {
            await app.Quiet();
            app.Time.Advance(TimeSpan.FromSeconds(1));
            app.Settle();
            return [.. app.Faults()];
        }
    }
}
