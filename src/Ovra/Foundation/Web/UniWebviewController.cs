using Ovra.Foundation.Texts;

namespace Ovra.Foundation.Web;

/// <summary>For screens that only want a page shown: it fills the screen and runs no scripts.</summary>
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
