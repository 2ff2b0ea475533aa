using Ovra.Backend;
using Ovra.Engine;
using Ovra.Foundation;
using Ovra.Platform;

namespace Ovra.Home;

/// <summary>What the areas of the home screens share.</summary>
public sealed record HomeServices(
    Requests Requests, PreferenceStore Store, SplashReader Texts, SplashMenu Menu, MenuImages Images, GeneralFunctions General,
    SceneTransitioner Navigation, Device Device, Analytics Analytics, DebugLog Log)
{
    /// <summary>What the document says of the home screen: the last page of this name counts.</summary>
    public Json DashboardItems => Texts.ramSplash["pages"].LastOrDefault(p => p["page"] == "dashboard")?["items"] ?? Json.Missing;

    /// <summary>Whether the document switches something of the home screen on.</summary>
    public bool shouldShowBubbleFromSplash(string bubbleKey) => DashboardItems.FirstOrDefault(i => i["key"] == bubbleKey) is { } item && item["type"] == "show";
}
