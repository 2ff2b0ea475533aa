using System.Security.Cryptography;
using Ovra.Backend;
using Ovra.Engine;
using Ovra.Operator;

namespace Ovra.Desktop;

/// <summary>What the app needs besides its window: other starts that knock, the settings, and an operator where none is configured.</summary>
sealed record Surroundings(FrontDoor Door, Json Settings, Server? LocalOperator) : IDisposable
{
    /// <summary>Null when the app is open already. It has got the link then.</summary>
    public static Surroundings? Open(Folders folders, string[] arguments)
    {
        if (FrontDoor.Open(folders.Data, arguments) is not { } door) return null;
        var settings = folders.ReadSettings();
        // Starts the cipher library, which the stores want next.
        _ = AesGcm.IsSupported;
        return new(door, settings, Backend.Settings.NeedsLocalOperator(settings) ? Server.Start(Path.Combine(folders.Data, "operator.json"), TimeProvider.System) : null);
    }

    public void Dispose()
    {
        LocalOperator?.Dispose();
        Door.Dispose();
    }
}
