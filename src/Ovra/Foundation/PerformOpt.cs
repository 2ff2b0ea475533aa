using Ovra.Engine;

namespace Ovra.Foundation;

/// <summary>For a screen that moves all the time but need not be smooth: thirty steps a second spare the battery.</summary>
public sealed class PerformOpt(Scene scene) : Controller(scene)
{
    protected override void OnOpen() => Scene.Frames.MostPerSecond = 30;

    protected override void OnClose() => Scene.Frames.MostPerSecond = null;
}
