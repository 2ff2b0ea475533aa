/*
 * Plays the creature scene from first sight to the end frame on two clocks: the scene's own, moved
 * by scene.Advance, and the app's, which is needed only to leave for the events.
 */
using Avalonia.Headless.XUnit;
using Ovra.Events.Creature;
using Xunit;

namespace Ovra.Tests.Events;

public class CreatureTests
{
    [AvaloniaFact]
    public async Task The_creature_roars_when_it_is_found_and_attacks_when_it_is_seen_again()
    {
        await using var app = await TestApp.SignedIn();
        // Only the test moves the scene on, not the real clock.
        app.App.Stage.Frames.MostPerSecond = 0;
        await app.Open("ARCameraGYRO");
        var scene = (ARController)app.App.Stage.View!.DataContext!;
        // A drag turns the camera, and the half second after it lets the scene notice the new
        // direction.
        void Turn(double pixels)
        {
            app.Press("Valley");
            app.Pull(pixels, 0);
            app.LetGo();
            scene.Advance(0.5);
        }

        scene.Advance(3);
        await app.Sees("LookRight");
        Assert.False(scene.Creature.CameraFindFirst);

        Turn(-610);
        Assert.True(scene.Creature is { CameraFindFirst: true, IsRoaring: true });
        scene.Advance(6);
        // Six seconds after the roar the second sighting is still open, so it has to come from the
        // turns below.
        Assert.False(scene.Creature.CameraFindSecond);
        Turn(-300);
        scene.Advance(3);
        Assert.Equal((false, true), (scene.Creature.CameraFindSecond, scene.IsToTheLeft));

        Turn(300);
        scene.Advance(1.5);
        await app.Sees("showEndFrame");
        app.Time.Advance(TimeSpan.FromSeconds(4));
        await app.Until(() => app.Scene == "Events", "the events");
    }
}
