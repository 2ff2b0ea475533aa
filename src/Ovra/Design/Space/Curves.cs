using System.Numerics;

namespace Ovra.Design.Space;

public enum LerpType
{
    Liner,
    EaseInQuad,
    EaseOutQuad,
    EaseInOutQuad,
    EaseInCubic,
    EaseOutCubic,
    EaseInOutCubic,
    EaseInQuart,
    EaseOutQuart,
    EaseInOutQuart,
    EaseInQuint,
    EaseOutQuint,
    EaseInOutQuint,
}

/// <summary>The ways in which things get from here to there.</summary>
public static class Curves
{
    /// <summary>How much of a time is over, from 0 to 1. No time at all is over at once.</summary>
    public static float Share(float gone, float time) => time > 0 ? Math.Clamp(gone / time, 0, 1) : 1;

    public static float Ease(LerpType curve, float t)
    {
        if (curve is <= LerpType.Liner or > LerpType.EaseInOutQuint)
            return t;
        var (family, direction) = Math.DivRem((int)curve - 1, 3);
        var degree = family + 2;
        return direction switch
        {
            0 => MathF.Pow(t, degree),
            1 => 1 - MathF.Pow(1 - t, degree),
            _ => t < 0.5f ? MathF.Pow(2 * t, degree) / 2 : 1 - MathF.Pow(2 - 2 * t, degree) / 2,
        };
    }

    /// <summary>One step of a critically damped spring that trails its target by about <paramref name="time"/> seconds.</summary>
    public static Vector3 Follow(Vector3 from, Vector3 target, ref Vector3 velocity, float time)
    {
        var stiffness = 2 / time;
        var decay = MathF.Exp(-stiffness * World.Step);
        var away = from - target;
        var drift = velocity + stiffness * away;
        velocity = (velocity - stiffness * World.Step * drift) * decay;
        return target + (away + drift * World.Step) * decay;
    }

    /// <summary>Perlin noise: soft hills between about 0 and 1, the same for the same place.</summary>
    public static float Noise(float x, float y)
    {
        var (column, row) = ((int)MathF.Floor(x), (int)MathF.Floor(y));
        var (u, v) = (x - column, y - row);
        var near = float.Lerp(Slope(column, row, u, v), Slope(column + 1, row, u - 1, v), Fade(u));
        var far = float.Lerp(Slope(column, row + 1, u, v - 1), Slope(column + 1, row + 1, u - 1, v - 1), Fade(u));
        return 0.5f + float.Lerp(near, far, Fade(v)) / 2;

        static float Fade(float t) => t * t * t * (t * (t * 6 - 15) + 10);

        static float Slope(int column, int row, float u, float v)
        {
            var mixed = unchecked((uint)(column * 374761393 + row * 668265263));
            mixed = unchecked((mixed ^ mixed >> 13) * 1274126177) >> 30;
            return ((mixed & 1) == 0 ? u : -u) + ((mixed & 2) == 0 ? v : -v);
        }
    }
}
