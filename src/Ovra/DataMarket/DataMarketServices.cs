using Ovra.Foundation.Contacts;
using Ovra.Foundation.Navigation;
using Ovra.Foundation.Requesting;
using Ovra.Foundation.Share;
using Ovra.Foundation.Texts;
using Ovra.Platform;

namespace Ovra.DataMarket;

/// <summary>What the areas of the data market share.</summary>
public sealed record DataMarketServices(
    Requests Requests,
    SplashReader Texts,
    PreferenceStore Store,
    SceneTransitioner Navigation,
    SceneFlowManager SceneFlow,
    ContactListPluginWrapper Contacts,
    ShareSheet Share,
    Analytics Analytics
);
