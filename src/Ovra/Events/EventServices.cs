using Ovra.Backend;
using Ovra.Foundation;
using Ovra.Foundation.Navigation;
using Ovra.Foundation.Requesting;
using Ovra.Foundation.Share;
using Ovra.Foundation.Texts;
using Ovra.Foundation.Web;
using Ovra.Platform;

namespace Ovra.Events;

/// <summary>What the screens of events and campaigns share.</summary>
public sealed record EventServices(
    Requests Requests,
    SplashReader Texts,
    GeneralFunctions General,
    SceneTransitioner Navigation,
    UniWebviewController Webview,
    ShareSheet Share,
    Device Device,
    Analytics Analytics,
    DebugLog Log
);
