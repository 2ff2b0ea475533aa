using Avalonia;
using Avalonia.Controls;
using Avalonia.VisualTree;
using Ovra.Backend;
using Ovra.Design.Touch;
using Ovra.Desktop;
using Ovra.Engine;
using Ovra.Operator;

namespace Ovra.Benchmark;

/// <summary>How smoothly the home screen swipes, scrolls and plays.</summary>
static class HomeFrames
{
    const double Seconds = 6;

    public static async Task Print(Window window)
    {
        var folder = SignedInCustomer.Folder();
        using var server = Server.Start(Path.Combine(folder, "operator.json"), TimeProvider.System);
        var app = new OvraApp(DesktopDevice.Make(folder, () => window, () => [], () => { }), new Settings(Json.Missing, server.Operator.Address),
            Transport.Network(new AcceptAllCertificatesSignedWithASpecificKeyPublicKey("")), TimeProvider.System);
        var view = new AppView(app);
        window.Content = view;
        app.Stage.Frames.Attach(window);
        app.Start();
        await Task.Delay(5000);

        var tiles = view.GetVisualDescendants().OfType<Pager>().First(p => p.Count > 1);
        var turn = 0;
        Console.WriteLine("swiping tiles: " + await Meter.Frames(window, Seconds, part =>
        {
            if ((int)(part * Seconds * 2) > turn) tiles.GoTo(++turn % tiles.Count);
        }));
        var stories = view.GetVisualDescendants().OfType<Scroll>().First(s => s.Name == "partnerStoriesScrollViewContainer");
        Console.WriteLine("scrolling stories: " + await Meter.Frames(window, Seconds, part =>
            stories.Offset = new Vector((1 + Math.Sin(part * 20)) / 2 * Math.Max(0, stories.Extent.Width - stories.Viewport.Width), 0)));
        var strip = (Home.Stories.StoryLoaderControllerV3)stories.DataContext!;
        var partner = strip.toUseStories.First(p => p.totalStories > 1);
        strip.OpenPartnerStoryCommand.Execute(partner);
        await Task.Delay(500);
        partner.OpenNextStory(true);
        await Task.Delay(1000);
        Console.WriteLine("playing a story's video: " + await Meter.Frames(window, 4, _ => { }));
        app.End();
        Directory.Delete(folder, recursive: true);
    }
}
