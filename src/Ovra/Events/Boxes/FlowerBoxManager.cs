using Ovra.Engine;
using Ovra.Foundation.Requesting;

namespace Ovra.Events.Boxes;

/// <summary>The same box in its spring dress, without passes.</summary>
public sealed class FlowerBoxManager(Scene scene, EventServices services)
    : HeartBoxScreen(scene, services, new("FlowerBox", "Flower_Box – Activate_Button", Renewal.OnEvery401, HasErrorTitle: true));
