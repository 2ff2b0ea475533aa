using Ovra.Engine;
using Ovra.Foundation.Errors;
using Ovra.Foundation.Panels;
using Ovra.Foundation.Texts;
using Ovra.Platform;

namespace Ovra.Foundation.Web;

/// <summary>What a page may do beyond being read.</summary>
public sealed record WebPageOptions
{
    public static WebPageOptions Usual { get; } = new();
    public bool Scripts { get; init; }

    /// <summary>
    /// The beginning of an address, or a scheme of our own, that ends the visit: it is handed to <see cref="WebPage.CalledBack"/>
    /// instead of being loaded.
    /// </summary>
    public string? Callback { get; init; }

    /// <summary>What stays free of the screen above the page. Such a page is part of its screen and has no address bar.</summary>
    public double Top { get; init; }
}

/// <summary>Web pages that lie over a scene, and close when it does.</summary>
public sealed class WebPages
{
    readonly Device device;
    readonly Overlays overlays;
    readonly DeviceNotices notices;
    readonly PageTexts texts;
    readonly PackagedPages packaged;

    public WebPages(Device device, Stage stage, Overlays overlays, DeviceNotices notices, PageTexts texts)
    {
        this.device = device;
        this.overlays = overlays;
        this.notices = notices;
        this.texts = texts;
        packaged = new PackagedPages(device.DataFolder);
        stage.Left += (_, _) =>
        {
            foreach (var page in Shown.ToList())
                page.Close();
        };
    }

    /// <summary>The pages on the screen, the latest last.</summary>
    public IEnumerable<WebPage> Shown => overlays.Shown.OfType<WebPage>();

    /// <summary>The web address that a text holds; null for anything else, a file above all.</summary>
    public static Uri? AddressIn(string text) =>
        Uri.TryCreate(text.Trim(), UriKind.Absolute, out var uri) && uri.Scheme is "http" or "https" ? uri : null;

    /// <summary>
    /// Opens a web address. Null when there is no page to follow: the address is none, or the system's browser has taken it
    /// because this system cannot show pages in a window.
    /// </summary>
    public WebPage? Open(string address, WebPageOptions? options = null)
    {
        if (AddressIn(address) is not { } uri)
            return null;
        if (Show(uri, options ?? WebPageOptions.Usual, IsWeb) is { } page)
            return page;
        notices.Tell(DeviceNotice.NoWebPages);
        device.Addresses.OpenIfHarmless(uri);
        return null;
    }

    /// <summary>Opens a page that comes with the app, e.g. "pay/secure.html" with "?id=1". Null when it cannot be shown.</summary>
    public WebPage? OpenPackaged(string name, string query = "", WebPageOptions? options = null)
    {
        if (packaged.Unpack(name) is not { } file)
            return null;
        if (Show(new Uri(file.AbsoluteUri + query), options ?? WebPageOptions.Usual, uri => IsWeb(uri) || packaged.Has(uri)) is { } page)
            return page;
        notices.Tell(DeviceNotice.NoWebPages);
        return null;
    }

    WebPage? Show(Uri address, WebPageOptions options, Func<Uri, bool> allows)
    {
        bool Calls(Uri to) =>
            options.Callback is { Length: > 0 } callback && to.AbsoluteUri.StartsWith(callback, StringComparison.OrdinalIgnoreCase);
        if (device.WebViews.Create(new(options.Scripts, to => allows(to) && !Calls(to))) is not { } view)
            return null;
        var page = new WebPage(view, address, options, texts);
        view.Refused += (to, byTap) =>
        {
            if (Calls(to))
                page.CallBack(to);
            // A tapped link to a phone number or a mail address does what it does in a browser. A page by itself starts no program.
            else if (byTap && to.Scheme is ("tel" or "mailto"))
                device.Addresses.OpenIfHarmless(to);
        };
        view.FileCame += file =>
        {
            device.Addresses.OpenIfHarmless(file);
            if (!page.GoBack())
                page.Close();
        };
        page.Closed += () => overlays.Remove(page);
        overlays.Show(page);
        view.Load(address);
        return page;
    }

    // "about" is what an empty frame within a page holds.
    static bool IsWeb(Uri uri) => uri.Scheme is "http" or "https" or "about";
}
