using Avalonia;
using Avalonia.Headless;
using Ovra.Design;
using Ovra.Pictures;

// Draws the local operator's pictures from the app's stickers.
// Usage, from the root: dotnet run --project tools/Ovra.Pictures [name-part ...]
AppBuilder.Configure<Application>().UseSkia().WithInterFont().UseHeadless(new() { UseHeadlessDrawing = false }).SetupWithoutStarting();
Application.Current!.Styles.Add(new OvraTheme());
foreach (var series in typeof(Series).Assembly.GetTypes().Where(t => t.IsSubclassOf(typeof(Series))))
    ((Series)Activator.CreateInstance(series)!).DrawAll();
