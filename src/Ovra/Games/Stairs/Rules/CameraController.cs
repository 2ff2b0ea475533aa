using System.Numerics;
using Ovra.Design.Space;

namespace Ovra.Games.Stairs.Rules;

/// <summary>Trails the ball sideways and the stair it last landed on upwards, so that the view does not bounce.</summary>
public sealed class CameraController(PlayerController player) : Node(player.World)
{
    public const float originalYDistance = 8.2f,
        originalZDistance = -5.2f;

    /// <summary>Where the camera's axis meets the view during a run: low, to leave room for the flight and the score.</summary>
    public const float Middle = 0.615f;

    const float smoothTime = 0.5f;

    Vector3 velocity;

    protected override void OnActivated()
    {
        var camera = World.Camera;
        camera.Position = new(0, originalYDistance, originalZDistance);
        camera.Rotation = Camera.Euler(30, 0, 0);
        camera.Focal = 0.6f;
        camera.Middle = Middle;
    }

    protected internal override void Update()
    {
        if (player.PlayerState != PlayerState.Living)
            return;
        var target = new Vector3(
            player.Position.X,
            player.CurrentStairPos.Y + originalYDistance,
            player.CurrentStairPos.Z + originalZDistance
        );
        World.Camera.Position = Curves.Follow(World.Camera.Position, target, ref velocity, smoothTime);
    }
}
