using Ovra.Backend;
using Ovra.Engine;
using Ovra.Foundation.Navigation;
using Ovra.Platform;

namespace Ovra.Foundation.Links;

/// <summary>Follows links that are opened outside the app, on whatever screen the customer is.</summary>
public sealed class DeepLinkLogic
{
    readonly Stage stage;
    readonly Session session;
    readonly Settings settings;
    readonly GeneralFunctions general;
    Link? waiting;

    public DeepLinkLogic(LinkDelivery links, Stage stage, Session session, Settings settings, GeneralFunctions general)
    {
        this.stage = stage;
        this.session = session;
        this.settings = settings;
        this.general = general;
        links.LinkActivated += Instance_LinkActivated;
        stage.Opened += scene => FollowWaiting(scene.Name);
    }

    void Instance_LinkActivated(string text)
    {
        var screen = stage.Current?.Name;
        // The PIN screen reads links itself, and the home screen of somebody who is no subscriber follows none.
        var followsNone = screen == SceneNames.PINverification || screen == SceneNames.NewMM && !general.isNumberKorvanet();
        if (followsNone || Link.Read(text, settings) is not { } link)
            return;
        var isSettled = screen != null && session.IsSignedIn;
        if (isSettled || link.Keyword == "authenticate")
            general.openSceneForDeepLink(text);
        else
            waiting = link;
    }

    /// <summary>A link that came before anybody was signed in opens once that is settled.</summary>
    void FollowWaiting(string screen)
    {
        if (waiting is not { } link || !session.IsSignedIn)
            return;
        // The first screen is about to send the customer home. Another screen can take home's place, a page needs it to lie on.
        var isPage = link.Keyword is "webview" or "externalLink";
        var canOpen = screen == SceneNames.NewMM || screen == SceneNames.SignIn && !isPage;
        if (!canOpen)
            return;
        waiting = null;
        general.openSceneForDeepLink(link.Text);
    }
}
