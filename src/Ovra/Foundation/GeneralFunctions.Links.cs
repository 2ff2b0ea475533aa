using Ovra.Foundation.Links;

namespace Ovra.Foundation;

/// <summary>Links: from outside the app, and from texts, tiles and stories within.</summary>
public sealed partial class GeneralFunctions
{
    /// <summary>Opens what a link names: a screen, a page in the app or one outside. Anything else is ignored.</summary>
    public void openSceneForDeepLink(string link)
    {
        if (Link.Read(link, settings) is not { } known)
            return;
        if (known.Keyword == "webview")
            webview.openWebviewWithUrl(known.Rest);
        else if (known.Keyword == "externalLink")
            OpenUrlExternaly(known.Rest);
        else if (target(known) is { } next)
            stage.Load(next.Scene, next.Opening);
    }
}
