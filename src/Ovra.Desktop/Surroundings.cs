using Ovra.Backend;
using Ovra.Foundation.Storage;
using Ovra.Operator;

namespace Ovra.Desktop;

/// <summary>
/// What the app needs besides its window: other starts that knock, the settings, what is stored, the network, and an operator
/// where none is configured.
/// </summary>
sealed record Surroundings(FrontDoor Door, Settings Settings, Stored Stored, HttpMessageHandler Network, Server? LocalOperator)
    : IDisposable
{
    /// <summary>Null when the app is open already. It has got the link then.</summary>
    public static Surroundings? Open(Folders folders, string[] arguments)
    {
        if (FrontDoor.Open(folders.Data, arguments) is not { } door)
            return null;
        var stored = Task.Run(() => new Stored(folders.Data));
        var file = folders.ReadSettings();
        if (Settings.Problem(file) is { } problem)
            throw new NoStartException($"{folders.Settings}: {problem}");
        var local = Settings.NeedsLocalOperator(file)
            ? Server.Start(Path.Combine(folders.Data, "operator.json"), TimeProvider.System)
            : null;
        var settings = new Settings(file, local?.Operator.Address ?? new Uri("http://127.0.0.1:1/"));
        return new(door, settings, stored.GetAwaiter().GetResult(), new Network(), local);
    }

    public void Dispose()
    {
        LocalOperator?.Dispose();
        Door.Dispose();
    }
}
