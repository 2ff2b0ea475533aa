using System.Numerics;
using Ovra.Design.Space;
using Ovra.Platform;

namespace Ovra.Events.Creature;

/// <summary>Turns the camera with the phone.</summary>
public sealed class GyroCameraControl(World world) : Node(world)
{
    // Between them they take the gyroscope's axes, those of a phone on its back, to the camera's.
    internal static readonly Quaternion Mount = Camera.Euler(90, 180, 0),
        rotationFix = new(0, 0, 1, 0);

    public event Action? OnGyroIsNotSupported;

    public IGyroscope? gyro { get; set; }

    protected override void OnActivated()
    {
        World.Camera.Position = new(0, 2.4f, 0);
        World.Camera.Focal = 0.62f;
        if (gyro == null)
            OnGyroIsNotSupported?.Invoke();
    }

    protected internal override void Update()
    {
        if (gyro != null)
            World.Camera.Rotation = Mount * gyro.Attitude * rotationFix;
    }
}

/// <summary>Turns the viewfinder against the phone's roll.</summary>
public sealed class gyroCntrl(World world, IGyroscope gyro) : Node(world)
{
    /// <summary>Its angle in degrees.</summary>
    public float maskContainer { get; private set; }

    protected internal override void Update() => maskContainer -= gyro.RollRate;
}

/// <summary>Notices when the view rests on the creature.</summary>
public sealed class playerRaycast(CreatureAnimator karakteri) : Node(karakteri.World)
{
    const float Reach = 50000,
        FirstAnimation = 8.2f;

    bool wasHit,
        firstAnimEnded;

    protected internal override void Update()
    {
        if (!karakteri.IsHit(World.Camera.Position, World.Camera.Forward, Reach))
            return;
        karakteri.CameraFindFirst = true;
        if (!wasHit)
            Start(WaitForFirstAnimation());
        wasHit = true;
        if (firstAnimEnded)
            karakteri.CameraFindSecond = true;
    }

    IEnumerator<float> WaitForFirstAnimation()
    {
        yield return FirstAnimation;
        firstAnimEnded = true;
    }
}

/// <summary>Stands in for a gyroscope: the view is dragged round, or turned with the arrow keys.</summary>
public sealed class DraggedGyroscope(World world) : Node(world), IGyroscope
{
    const float DegreesAcross = 70,
        KeyDegrees = 80 * World.Step,
        Steepest = 30;

    Vector2 goal,
        look;
    float roll;

    public bool WasUsed { get; private set; }

    /// <summary>The way that the held keys point: right and down.</summary>
    public Vector2 Keys { get; set; }

    public Quaternion Attitude =>
        Quaternion.Conjugate(GyroCameraControl.Mount)
        * Camera.Euler(look.Y, look.X, 0)
        * Quaternion.Conjugate(GyroCameraControl.rotationFix);
    public float RollRate { get; private set; }

    /// <summary>The landscape follows the pointer, so the view turns the other way.</summary>
    public void Drag(float right, float down) => Turn(new Vector2(-right, -down) * DegreesAcross);

    void Turn(Vector2 degrees)
    {
        goal = new(goal.X + degrees.X, Math.Clamp(goal.Y + degrees.Y, -Steepest, Steepest));
        WasUsed |= degrees != Vector2.Zero;
    }

    protected internal override void Update()
    {
        Turn(Keys * KeyDegrees);
        look = Vector2.Lerp(look, goal, 0.25f);
        // A hand that turns a phone tilts it a little, and straightens it again.
        RollRate = (Math.Clamp(goal.X - look.X, -8, 8) - roll) * 0.15f;
        roll += RollRate;
    }
}
