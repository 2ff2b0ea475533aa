using System.Net.Sockets;

namespace Ovra.Desktop;

/// <summary>The program cannot start. Its message is all that the user reads: the cause, and what to do about it.</summary>
sealed class NoStartException(string message) : Exception(message)
{
    /// <summary>What the user has to know of anything that went wrong before the window opened.</summary>
    public static string Explain(Exception fault, Folders folders) =>
        fault switch
        {
            NoStartException => fault.Message,
            IOException or UnauthorizedAccessException or SocketException =>
                $"Ovra cannot use its data folder {folders.Data}: {fault.Message.TrimEnd('.')}. "
                    + "Make it writable or free some space, or name another folder in OVRA_DATA.",
            _ when fault.Message.Contains("XOpenDisplay") => Environment.GetEnvironmentVariable("DISPLAY") is { Length: > 0 } screen
                ? $"Ovra cannot open a window: the screen {screen} (DISPLAY) does not answer. Start it from a terminal on your desktop."
                : "Ovra cannot open a window: there is no screen (DISPLAY is not set). Start it from a terminal on your desktop.",
            _ => $"Ovra cannot start: {fault.Message}",
        };
}
