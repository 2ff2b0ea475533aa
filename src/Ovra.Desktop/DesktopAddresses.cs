using System.ComponentModel;
using System.Diagnostics;
using Ovra.Platform;

namespace Ovra.Desktop;

sealed class DesktopAddresses : IAddresses
{
    /// <summary>The opener may last as long as the program that it has started: how it ends after this is that program's affair.</summary>
    static readonly TimeSpan Searching = TimeSpan.FromSeconds(10);

    public event Action<Uri>? NotOpened;

    /// <summary>The caller has checked that the address is one for a browser, a phone or a mail program.</summary>
    public async void Open(Uri address)
    {
        if (!await Opens(address))
            NotOpened?.Invoke(address);
    }

    static Task<bool> Opens(Uri address) =>
        Task.Run(() =>
        {
            try
            {
                var start = new ProcessStartInfo("xdg-open") { ArgumentList = { address.AbsoluteUri } };
                WebKit.LeaveAlone(start);
                using var opener = Process.Start(start)!;
                return !opener.WaitForExit(Searching) || opener.ExitCode == 0;
            }
            catch (Win32Exception)
            {
                return false;
            } // no desktop that could open anything
        });
}
