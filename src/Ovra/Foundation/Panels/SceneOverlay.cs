using Ovra.Engine;

namespace Ovra.Foundation.Panels;

/// <summary>Lays something over the whole screen for as long as a scene lasts.</summary>
public sealed class SceneOverlay(Scene scene, Overlays overlays, object overlay) : Controller(scene)
{
    protected override void OnOpen() => overlays.Show(overlay);

    protected override void OnClose() => overlays.Remove(overlay);
}
