/*
 * Checks how a Stage changes scenes, reports failures and runs steps on each frame. The
 * constructor registers small scenes whose controllers write to one list, which also takes the
 * reported errors, so the tests compare a single ordered log. Load and Reload merely ask for a
 * change; it happens when the dispatcher runs its jobs, so RunJobs follows each request that is
 * meant to take effect.
 */
using Avalonia.Controls;
using Avalonia.Headless;
using Avalonia.Headless.XUnit;
using Avalonia.Threading;
using Ovra.Engine;
using Xunit;

namespace Ovra.Tests.Engine;

public class StageTests
{
    readonly List<string> happened = [];
    readonly SceneList scenes = new();
    readonly Stage stage;

    public StageTests()
    {
        stage = new Stage(scenes, TimeProvider.System, e => happened.Add("reported " + e.Message));
        foreach (var name in (string[])["One", "Two"])
            scenes.Add(name, scene => new Border { Tag = new Area(scene, happened) });
        scenes.Add("Broken", _ => throw new InvalidOperationException("no view"));
        // Stuck is created before Area, so its failing OnClose comes first and the log shows
        // whether Area is still closed.
        scenes.Add("Stuck", scene => new Border { Tag = (new Stuck(scene), new Area(scene, happened)) });
    }

    /// <summary>
    /// Logs its opening with what was handed over, its closing, and the end of a wait that is still
    /// running when the scene is left.
    /// </summary>
    sealed class Area(Scene scene, List<string> happened) : Controller(scene)
    {
        protected override void OnOpen()
        {
            happened.Add($"{Scene.Name} opens with {Scene.OpenedWith<string>() ?? "nothing"}");
            Run(async () =>
            {
                try
                {
                    await Wait(60);
                }
                finally
                {
                    // Written from finally, so the entry appears also when leaving the scene
                    // cancels the wait.
                    happened.Add($"{Scene.Name} stops waiting");
                }
            });
        }

        protected override void OnClose() => happened.Add($"{Scene.Name} closes");
    }

    sealed class Stuck(Scene scene) : Controller(scene)
    {
        protected override void OnClose() => throw new InvalidOperationException("cannot end");
    }

    /// <summary>Waits end at a time of their own.</summary>
    IEnumerable<string> Order() => happened.Where(h => !h.Contains("waiting"));

    [AvaloniaFact]
    public void The_last_load_wins_once_the_handler_is_through_and_the_old_scene_ends_first()
    {
        // Three requests before the dispatcher runs: the last one wins, the unknown name does no
        // harm, and "one" finds "One" whatever its case.
        stage.Load("Two");
        stage.Load("nowhere");
        stage.Load("one", "a gift");
        Assert.Null(stage.Current);
        Dispatcher.UIThread.RunJobs();
        stage.Load("Two");
        Dispatcher.UIThread.RunJobs();

        Assert.Equal(["One opens with a gift", "One closes", "Two opens with nothing"], Order());
        Assert.Contains("One stops waiting", happened);
    }

    [AvaloniaFact]
    public void A_reload_hands_the_opening_over_again_only_when_asked()
    {
        stage.Load("One", "a gift");
        Dispatcher.UIThread.RunJobs();
        // The gift comes back because it is asked for; the plain reload after it opens with
        // nothing.
        stage.Reload(withOpening: true);
        Dispatcher.UIThread.RunJobs();
        stage.Reload();
        Dispatcher.UIThread.RunJobs();

        Assert.Equal(
            ["One opens with a gift", "One opens with a gift", "One opens with nothing"],
            happened.Where(h => h.Contains("opens"))
        );
    }

    [AvaloniaFact]
    public void A_scene_that_cannot_be_built_is_reported_and_the_next_one_opens()
    {
        stage.Load("Broken");
        Dispatcher.UIThread.RunJobs();
        stage.Load("One");
        Dispatcher.UIThread.RunJobs();

        // Compares the whole log: the broken scene leaves its report and no trace of opening or
        // closing.
        Assert.Equal(["reported no view", "One opens with nothing"], happened);
    }

    [AvaloniaFact]
    public void A_screen_is_left_also_when_a_part_of_it_cannot_end()
    {
        stage.Load("Stuck");
        Dispatcher.UIThread.RunJobs();
        stage.Load("One");
        Dispatcher.UIThread.RunJobs();

        Assert.Equal(["Stuck opens with nothing", "reported cannot end", "Stuck closes", "One opens with nothing"], Order());
    }

    [AvaloniaFact]
    public void A_step_that_fails_holds_up_no_other()
    {
        var window = new Window();
        window.Show();
        // Frames come from a window, so one has to be shown and attached before any step can run.
        stage.Frames.Attach(window);
        stage.Frames.Each(_ => throw new InvalidOperationException("cannot move"));
        var steps = 0;
        stage.Frames.Each(_ => steps++);

        // Ticks by hand until the second step has run twice, and gives up after 100 frames instead
        // of hanging.
        for (var frames = 0; frames < 100 && steps < 2; frames++)
        {
            AvaloniaHeadlessPlatform.ForceRenderTimerTick();
            Dispatcher.UIThread.RunJobs();
        }

        Assert.Equal(2, steps);
        // One report for two frames: the step that threw is not reported again.
        Assert.Equal(["reported cannot move"], happened);
        window.Close();
    }
}
