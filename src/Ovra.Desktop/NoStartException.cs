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
            _ when fault.Message.Contains("XOpenDisplay") => $"Ovra cannot open a window: {WhyNoScreen()}",
            _ => $"Ovra cannot start: {fault.Message}",
        };

    static string WhyNoScreen()
    {
        if (Environment.GetEnvironmentVariable("DISPLAY") is { Length: > 0 } screen)
            return $"the screen {screen} (DISPLAY) does not answer. Start it from a terminal on your desktop.";
        return Environment.GetEnvironmentVariable("WAYLAND_DISPLAY") is { Length: > 0 }
            ? "Xwayland is missing, which it needs on a Wayland desktop (DISPLAY is not set). Install the package xwayland and log in again."
            : "there is no screen (DISPLAY is not set). Start it from a terminal on your desktop.";
    }
}
