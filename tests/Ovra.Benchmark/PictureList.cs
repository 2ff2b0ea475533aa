/*
 * Measures frame rate and memory while a list of remote pictures scrolls once from top to bottom.
 * The pictures come from an operator in a second process. The app object is made but not started:
 * it only lends its picture loader to the window. The working set of the still empty list is taken
 * first, and the peak during the scroll is reported against it.
 */
using Avalonia;
using Avalonia.Controls;
using Avalonia.Controls.Templates;
using Ovra.Backend;
using Ovra.Design.Controls;
using Ovra.Design.Touch;
using Ovra.Desktop;
using Ovra.Engine;

namespace Ovra.Benchmark;

/// <summary>Scrolls from end to end through a thousand remote pictures, as a market shows them.</summary>
static class PictureList
{
    const int Pictures = 1000;
    const double Seconds = 20;

    public static async Task Print(Window window)
    {
        // Its memory is not the app's.
        using var operatorProcess = Programs.Operator();
        // The operator prints its address as its first line, so this read also waits until it has
        // started.
        var address = new Uri((await operatorProcess.StandardOutput.ReadLineAsync())!);
        var folder = Directory.CreateTempSubdirectory("ovra-benchmark-").FullName;
        var app = new OvraApp(
            DesktopDevice.Make(folder, () => window, () => [], () => { }),
            new Settings(Json.Missing, address),
            new Network(),
            TimeProvider.System
        );
        // Handed over before the list has items, so the settings are in place when the first
        // picture is asked for.
        app.Texts.Take(
            """{"config":{"imagesCache":{"hash":"1","active":true,"deltaTimeToDeleteCacheInSeconds":-1},"texture_scale_quality_factor":"1"}}"""
        );

        var list = new LongList
        {
            Columns = 2,
            Spacing = 14,
            ItemTemplate = new FuncDataTemplate<string>((_, _) => Card(), supportsRecycling: true),
            ItemsSource = Array.Empty<string>(),
        };
        var scroll = new Scroll { Content = list };
        RemotePicture.SetPictures(window, app.Pictures);
        window.Content = scroll;
        await Task.Delay(1500);
        // Taken after the window has had time to settle, so that the difference printed later
        // leaves out the toolkit and the empty list.
        var empty = Environment.WorkingSet;

        string[] names = ["tile-box", "tile-data", "tile-market", "tile-tasks", "tile-student", "tile-phones", "tile-draw", "tile-tickets"];
        // Eight files serve all items, but the number after the question mark makes each address
        // different: item 8 has the file of item 0 and an address of its own.
        list.ItemsSource = Enumerable.Range(0, Pictures).Select(n => $"{address}pictures/{names[n % names.Length]}.png?{n}").ToList();
        await Task.Delay(500);

        var frame = 0;
        var peak = 0L;
        var frames = await Meter.Frames(
            window,
            Seconds,
            part =>
            {
                // The working set is read on every 30th frame only, which keeps the reading itself
                // from weighing on the frames that are timed.
                if (++frame % 30 == 0)
                    peak = Math.Max(peak, Environment.WorkingSet);
                // The furthest offset is the content's height less the visible height. It is
                // worked out anew each frame, as the extent may change while the list scrolls.
                scroll.Offset = new Vector(0, part * (scroll.Extent.Height - scroll.Viewport.Height));
            }
        );
        // Subtraction binds tighter than the shift, so the difference is turned into megabytes as
        // a whole.
        Console.WriteLine(
            $"pictures: {Pictures} in {Seconds} s at {frames}; {peak - empty >> 20} MB above the empty list's {empty >> 20} MB"
        );

        // Closing the input lets the operator's ReadLine return, which ends that process. Waiting
        // without it would not end.
        operatorProcess.StandardInput.Close();
        await operatorProcess.WaitForExitAsync();
        SignedInCustomer.Delete(folder);
    }

    static Border Card() =>
        new()
        {
            Classes = { "tile" },
            Child = new StackPanel
            {
                Spacing = 8,
                Children =
                {
                    Picture(),
                    new TextBlock
                    {
                        Classes = { "label" },
                        Text = "3.490 ALL",
                        Margin = new(8, 0, 8, 8),
                    },
                },
            },
        };

    static RemotePicture Picture()
    {
        var picture = new RemotePicture { Height = 130 };
        // Cards are recycled for other items, so the address is set at each change of the data
        // context and not once when the card is made.
        picture.DataContextChanged += (_, _) => picture.Source = picture.DataContext as string;
        return picture;
    }
}
