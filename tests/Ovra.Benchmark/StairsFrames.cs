/*
 * Measures processor time, allocations and frame rate of the stairs game inside the running app.
 * The menu is measured first, untouched; then the game is started, and an autopilot steers it from
 * the loop's own step event. Counters are read before and after a fixed wait, and the differences
 * are divided by the steps counted meanwhile.
 */
using Avalonia.Controls;
using Ovra.Games.Stairs;
using Ovra.Tests.Games;

namespace Ovra.Benchmark;

/// <summary>What a run of the stairs game costs, and its menu at rest.</summary>
static class StairsFrames
{
    public static Task Print(Window window) =>
        SignedInCustomer.Uses(
            window,
            async (app, _) =>
            {
                app.Stage.Load("Gameplay");
                await Task.Delay(6000);
                var before = Environment.CpuUsage.TotalTime;
                await Task.Delay(4000);
                // Milliseconds of 4000, as a percentage, are milliseconds / 40: 80 ms of processor
                // time give 2.0 %. All threads count, so more than 100 is possible.
                Console.WriteLine(
                    $"stairs: the menu rests at {(Environment.CpuUsage.TotalTime - before).TotalMilliseconds / 40:0.0} % of a core"
                );

                var (loop, menu, _) = (GameplayScene)app.Stage.View!.DataContext!;
                var steps = 0;
                loop.Stepped += _ =>
                {
                    steps++;
                    Autopilot.Steer(loop.Game);
                    // A life is added at each step, so that lost ones do not end the run before
                    // the measuring does.
                    loop.Game.Player.IncreasePlayerLifes(1);
                };
                menu.PlayBtnCommand.Execute(null);
                // Until the code is compiled for good.
                await Task.Delay(8000);

                var time = Environment.CpuUsage.TotalTime;
                var bytes = GC.GetTotalAllocatedBytes(precise: true);
                var collections = GC.CollectionCount(0);
                // Steps of the warm-up are dropped here, as the figures below are divided by the
                // steps of these ten seconds alone.
                steps = 0;
                await Task.Delay(10_000);
                Console.WriteLine(
                    $"  a frame takes {(Environment.CpuUsage.TotalTime - time).TotalMilliseconds / steps:0.0} ms of all threads and {(GC.GetTotalAllocatedBytes(precise: true) - bytes) / steps} bytes, "
                        + $"the toolkit's and the reports' included; {GC.CollectionCount(0) - collections} collections in 10 s"
                );
                Console.WriteLine($"  {await Meter.Frames(window, 10, _ => { })}; {loop.Game.GameState} at {loop.Game.Score} points");
            }
        );
}
