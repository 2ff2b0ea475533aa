using Avalonia.Controls;
using Ovra.Platform;

namespace Ovra.Desktop;

/// <summary>What a desktop does for the app.</summary>
static class DesktopDevice
{
    /// <param name="people">Whom the customer knows besides those in the address book's file.</param>
    /// <param name="camera">The source to use instead of the first video device.</param>
    public static Device Make(string dataFolder, Func<TopLevel> window, Func<IEnumerable<Contact>> people, Action quit, string camera = "")
    {
        var videos = new VlcVideos();
        return new()
        {
            DataFolder = dataFolder,
            Network = new DesktopNetwork(),
            Addresses = new DesktopAddresses(),
            Quit = quit,
            WebViews = new GtkWebViews(),
            Videos = videos,
            Camera = new VlcCamera(videos, camera),
            Speaker = new SoundCard(),
            PdfReader = new PdfReader(),
            QrReader = new QrReader(),
            Files = new DesktopFiles(window),
            Clipboard = new DesktopClipboard(window),
            Permissions = new DesktopPermissions(),
            AddressBook = new DesktopAddressBook(dataFolder, people),
            AppVersion = typeof(DesktopDevice).Assembly.GetName().Version!.ToString(3),
        };
    }
}
