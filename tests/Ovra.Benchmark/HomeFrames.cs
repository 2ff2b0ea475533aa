/*
 * Prints frame rates for two movements on the signed-in customer's home screen: tiles being
 * swiped, then a story's video. SignedInCustomer.Uses supplies a view that has already settled,
 * and Meter.Frames times each part. The order matters, as the opened story is never closed and
 * would otherwise be up while the tiles are timed.
 */
using Avalonia.Controls;
using Avalonia.VisualTree;
using Ovra.Design.Touch;

namespace Ovra.Benchmark;

/// <summary>How smoothly the home screen swipes and plays.</summary>
static class HomeFrames
{
    const double Seconds = 6;

    public static Task Print(Window window) =>
        SignedInCustomer.Uses(
            window,
            async (_, view) =>
            {
                var tiles = view.GetVisualDescendants().OfType<Pager>().First(p => p.Count > 1);
                var turn = 0;
                Console.WriteLine(
                    "swiping tiles: "
                        + await Meter.Frames(
                            window,
                            Seconds,
                            part =>
                            {
                                // Turns about three times a second, by one tile a frame at most:
                                // halfway through, 0.5 * 6 * 3 gives 9, and the end gives 18. The
                                // remainder leads from the last tile back to the first.
                                if ((int)(part * Seconds * 3) > turn)
                                    tiles.GoTo(++turn % tiles.Count);
                            }
                        )
                );
                var stories = ((Home.HomeScene)view.GetVisualDescendants().OfType<Home.HomeView>().First().DataContext!).Stories;
                var partner = stories.toUseStories.First(p => p.totalStories > 1);
                stories.OpenPartnerStoryCommand.Execute(partner);
                await Task.Delay(500);
                partner.OpenNextStory(true);
                await Task.Delay(1000);
                Console.WriteLine("playing a story's video: " + await Meter.Frames(window, 4, _ => { }));
            }
        );
}
