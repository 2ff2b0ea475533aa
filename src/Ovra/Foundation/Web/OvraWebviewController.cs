using Ovra.Backend;
using Ovra.Engine;

namespace Ovra.Foundation.Web;

/// <summary>A web page as a part of its screen, below the screen's own top.</summary>
public sealed class OvraWebviewController(Scene scene, WebPages pages, DebugLog log) : Controller(scene)
{
    // 200 on a canvas 750 wide.
    static readonly WebPageOptions Below = new() { Scripts = true, Top = 104 };

    /// <summary>The web address or the packaged page that was shown last.</summary>
    public string Url { get; private set; } = "";

    public WebPage? webViewObject { get; private set; }

    /// <summary>Shows a web address or, when it does not begin with "http", a page that comes with the app.</summary>
    public void PlayVideo(string videoUrl)
    {
        webViewObject?.Close();
        Url = videoUrl;
        var page = Url.StartsWith("http", StringComparison.Ordinal)
            ? pages.Open(Url.Replace(" ", "%20"), Below)
            : pages.OpenPackaged(Url, "", Below);
        if (page == null)
            return;
        webViewObject = page;
        page.Started += address => log.Write(nameof(OvraWebviewController), "started " + address.GetLeftPart(UriPartial.Path));
        page.Finished += (status, address) =>
            _ = Run(async () =>
            {
                log.Write(nameof(OvraWebviewController), $"loaded {address.GetLeftPart(UriPartial.Path)} {status}");
                log.Write(nameof(OvraWebviewController), "ua=" + await page.Evaluate("navigator.userAgent"));
            });
        page.MessageReceived += message => log.Write(nameof(OvraWebviewController), message);
        page.Closed += () =>
        {
            if (webViewObject == page)
                webViewObject = null;
        };
    }

    public void Refresh() => PlayVideo(Url);

    /// <summary>One page back or, from the first, away from the page. False when there was none.</summary>
    public bool GoBack()
    {
        if (webViewObject is not { } page)
            return false;
        page.Back();
        return true;
    }

    protected override void OnClose() => Url = "";
}
