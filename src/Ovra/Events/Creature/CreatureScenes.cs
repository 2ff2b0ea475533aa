namespace Ovra.Events.Creature;

/// <summary>A look around at night, where something is waiting.</summary>
static class CreatureScenes
{
    public static void Register(OvraApp app) =>
        app.Scenes.Add(
            "ARCameraGYRO",
            scene => new CreatureView { DataContext = new ARController(scene, app.Sounds, app.Device.Gyroscope, Random.Shared) }
        );
}
