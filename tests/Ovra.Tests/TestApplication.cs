using System.Runtime.Versioning;
using Avalonia;
using Avalonia.Animation;
using Avalonia.Controls;
using Avalonia.Headless;
using Avalonia.Logging;
using Avalonia.Styling;
using Ovra.Design;
using Ovra.Design.Touch;
using Ovra.Tests;
using Xunit;

[assembly: SupportedOSPlatform("linux")]
[assembly: AvaloniaTestApplication(typeof(TestApplication))]
// Between two tests the UI thread is whichever first makes a control or a brush, so no test may run beside another.
// ./test runs several processes instead.
[assembly: CollectionBehavior(DisableTestParallelization = true)]

namespace Ovra.Tests;

/// <summary>Real controls, drawn without a screen.</summary>
public sealed class TestApplication : Application
{
    /// <summary>The milliseconds that drags go by. While they stand still, nothing is thrown.</summary>
    public static ulong HandTime { get; set; }

    public override void Initialize()
    {
        Motion.IsOn = false;
        Drag.TimeOf = _ => HandTime;
        Styles.Add(new OvraTheme());
        // Everything is where it belongs at once. The class makes this stronger than what a template says.
        Styles.Add(
            new Style(s => s.Is<Control>().Not(c => c.Class("moving"))) { Setters = { new Setter(Animatable.TransitionsProperty, null) } }
        );
    }

    public static AppBuilder BuildAvaloniaApp()
    {
        var builder = AppBuilder
            .Configure<TestApplication>()
            .UseSkia()
            .WithInterFont()
            .UseHeadless(new AvaloniaHeadlessPlatformOptions { UseHeadlessDrawing = false });
        Logger.Sink = new BindingFaults();
        return builder;
    }

    /// <summary>A binding that finds nothing is a fault in a view: the test that shows it fails.</summary>
    public sealed class BindingFaults : ILogSink
    {
        public static List<string> Found { get; } = [];

        public bool IsEnabled(LogEventLevel level, string area) => area == LogArea.Binding && level >= LogEventLevel.Warning;

        public void Log(LogEventLevel level, string area, object? source, string messageTemplate) => Found.Add(messageTemplate);

        public void Log(LogEventLevel level, string area, object? source, string messageTemplate, params object?[] propertyValues) =>
            Found.Add($"{source?.GetType().Name}: {messageTemplate} ({string.Join(", ", propertyValues)})");
    }
}
