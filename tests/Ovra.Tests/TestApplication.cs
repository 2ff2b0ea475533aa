using Avalonia;
using Avalonia.Headless;
using Avalonia.Headless.XUnit;
using Avalonia.Logging;
using Ovra.Design;
using Ovra.Design.Controls;
using Ovra.Design.Touch;
using Ovra.Tests;

[assembly: AvaloniaTestApplication(typeof(TestApplication))]

namespace Ovra.Tests;

/// <summary>Real controls, drawn without a screen.</summary>
public sealed class TestApplication : Application
{
    public override void Initialize()
    {
        Layer.Leaving = TimeSpan.Zero;
        Motion.IsOn = false;
        Styles.Add(new OvraTheme());
    }

    public static AppBuilder BuildAvaloniaApp()
    {
        var builder = AppBuilder.Configure<TestApplication>().UseSkia().WithInterFont()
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
