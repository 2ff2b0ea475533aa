using System.Numerics;

namespace Ovra.Platform;

/// <summary>Tells how the phone is held.</summary>
public interface IGyroscope
{
    /// <summary>Relative to a phone that lies on its back.</summary>
    Quaternion Attitude { get; }

    /// <summary>How fast it turns about the axis through its screen.</summary>
    float RollRate { get; }
}
