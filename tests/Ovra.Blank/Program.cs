using Avalonia;
using Avalonia.Controls;
using Avalonia.Threading;
using Ovra.Desktop;

// What the app's start is measured against: an empty window with nothing but the toolkit in its program.
// Usage: Ovra.Blank app|default, for the app's way of drawing or the toolkit as it comes.
var builder = AppBuilder.Configure<Application>().UsePlatformDetect();
if (args is ["app"])
    builder = builder.With(Drawing.Options);
builder.SetupWithoutStarting();
var window = new Window { Width = 390, Height = 844 };
window.Show();
using var end = new CancellationTokenSource();
_ = Drawing
    .Done(window)
    .ContinueWith(
        _ =>
        {
            Console.WriteLine("drawn");
            end.Cancel();
        },
        TaskScheduler.Default
    );
Dispatcher.UIThread.MainLoop(end.Token);
