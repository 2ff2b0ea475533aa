using System.Numerics;

namespace Ovra.Design.Space;

public sealed class Camera
{
    public Vector3 Position { get; set; }
    public Quaternion Rotation { get; set; } = Quaternion.Identity;

    /// <summary>How much of the view's height one unit takes at a distance of one.</summary>
    public float Focal { get; set; } = 1;

    /// <summary>Where the camera's axis meets the view, as a share of its height from the top.</summary>
    public float Middle { get; set; } = 0.5f;

    public Vector3 Forward => Vector3.Transform(Vector3.UnitZ, Rotation);

    /// <summary>Turns by degrees: first about z, then about x, then about y.</summary>
    public static Quaternion Euler(float x, float y, float z) =>
        Quaternion.CreateFromYawPitchRoll(float.DegreesToRadians(y), float.DegreesToRadians(x), float.DegreesToRadians(z));

    /// <summary>A point as the camera has it: to its right, above it, before it.</summary>
    public Vector3 Sees(Vector3 point) => Vector3.Transform(point - Position, Quaternion.Conjugate(Rotation));

    /// <summary>0 at the view's lower edge, 1 at its upper one.</summary>
    public float ViewportY(Vector3 point) => Sees(point) is { Z: > 0 } seen ? 1 - Middle + seen.Y * Focal / seen.Z : float.NegativeInfinity;
}
