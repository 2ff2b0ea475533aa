using Ovra.Engine;
using Ovra.Foundation.Requesting;

namespace Ovra.Events.Boxes;

/// <summary>The heart box without passes. After a win it reads itself again.</summary>
public sealed class GiftBoxManager(Scene scene, EventServices services)
    : HeartBoxScreen(scene, services, new("LoveBox", "Flower_Box – Activate_Button", Renewal.OnEvery401, HasErrorTitle: false))
{
    protected override void BoxWon() => RunTaskAfterDelay(3, callReloadScene);
}
