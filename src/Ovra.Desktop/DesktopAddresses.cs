using System.ComponentModel;
using System.Diagnostics;
using Ovra.Platform;

namespace Ovra.Desktop;

sealed class DesktopAddresses : IAddresses
{
    /// <summary>The caller has checked that the address is one for a browser, a phone or a mail program.</summary>
    public void Open(Uri address)
    {
        try { Process.Start(new ProcessStartInfo("xdg-open") { ArgumentList = { address.AbsoluteUri } })?.Dispose(); }
        catch (Win32Exception) { } // no desktop that could open anything
    }
}
