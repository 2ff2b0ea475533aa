using System.Numerics;

namespace Ovra.Design.Space;

/// <summary>The room that a thing takes up, along the axes.</summary>
public readonly record struct Box(Vector3 Min, Vector3 Max)
{
    /// <summary>A box that stands on a point with the middle of its base.</summary>
    public static Box On(Vector3 foot, Vector3 size) => new(foot - size with { Y = 0 } / 2, foot + size with { Y = 2 * size.Y } / 2);

    public bool Touches(Vector3 centre, float radius) =>
        Vector3.DistanceSquared(centre, Vector3.Clamp(centre, Min, Max)) <= radius * radius;

    /// <param name="direction">Of length 1.</param>
    public bool IsHit(Vector3 from, Vector3 direction, float length)
    {
        var enters = 0f;
        var leaves = length;
        for (var axis = 0; axis < 3; axis++)
        {
            if (direction[axis] == 0)
            {
                if (from[axis] < Min[axis] || from[axis] > Max[axis])
                    return false;
                continue;
            }
            var (one, other) = ((Min[axis] - from[axis]) / direction[axis], (Max[axis] - from[axis]) / direction[axis]);
            enters = Math.Max(enters, Math.Min(one, other));
            leaves = Math.Min(leaves, Math.Max(one, other));
        }
        return enters <= leaves;
    }
}
