using Ovra.Foundation.Texts;

namespace Ovra.Foundation.Web;

/// <summary>The one-call way to show a page: full screen, scripts off.</summary>
public sealed class UniWebviewController(WebPages pages)
{
    /// <summary>Opens a web address; anything else, a file above all, is ignored.</summary>
    public void openWebviewWithUrl(string urlToOpen) => pages.Open(urlToOpen);
}

/// <summary>Opens the partner page of the Configuration document.</summary>
public sealed class UniWebViewTester(UniWebviewController webview, SplashReader reader)
{
    public void openTestWeb() => webview.openWebviewWithUrl(reader.getStringFromSplash("CodeforAlbania", "codeforalbania_link"));
}
