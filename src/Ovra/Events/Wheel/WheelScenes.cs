/*
 * Registers a factory under "SpinTheWheel". Each call builds a new view, controller and
 * SpinWheelManager, so wheel state is not shared between them, while the services come from the
 * app.
 */
namespace Ovra.Events.Wheel;

/// <summary>The prize wheel.</summary>
static class WheelScenes
{
    public static void Register(OvraApp app) =>
        app.Scenes.Add(
            "SpinTheWheel",
            scene => new SpinTheWheelView
            {
                DataContext = new SpinTheWheelMain(
                    scene,
                    app.Requests,
                    app.Texts,
                    app.Navigation,
                    app.Sounds,
                    new SpinWheelManager(app.Log, Random.Shared)
                ),
            }
        );
}
