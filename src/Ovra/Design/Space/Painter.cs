using System.Numerics;
using Avalonia.Media;
using SkiaSharp;

namespace Ovra.Design.Space;

/// <summary>A sky that is brightest at some share of the view's height.</summary>
public readonly record struct Sky(Color Edge, Color Glow, float GlowAt)
{
    public Color At(float share) => Edge.Mix(Glow, share < GlowAt ? share / GlowAt : (1 - share) / (1 - GlowAt));
}

/// <summary>Paints what a camera sees. There is no depth buffer: what is painted later lies in front.</summary>
public sealed class Painter
{
    const float Near = 0.2f;

    /// <summary>A view that is more slender than a phone shows more above and below, not less at the sides.</summary>
    const float MostSlender = 844f / 390;

    readonly Dictionary<Color, SKColorFilter> tints = [];
    Painting painting = null!;
    Camera camera = null!;
    Vector2 size,
        middle;
    float focal;

    internal void Begin(Painting on, Camera through)
    {
        painting = on;
        camera = through;
        size = new((float)on.Bounds.Width, (float)on.Bounds.Height);
        middle = new(size.X / 2, size.Y * camera.Middle);
        focal = Math.Min(size.Y, size.X * MostSlender) * camera.Focal;
    }

    /// <summary>In plain bands: a true gradient over the whole view costs a millisecond.</summary>
    public void Sky(Sky sky)
    {
        const int band = 8;
        for (var top = 0; top < size.Y; top += band)
            painting.Band(top, band, sky.At(top / size.Y));
    }

    /// <summary>A flat face with soft edges.</summary>
    public void Face(Color colour, params ReadOnlySpan<Vector3> corners) => Polygon(colour, corners, smooth: true);

    /// <summary>One of the many faces of a surface.</summary>
    public void Facet(Color colour, params ReadOnlySpan<Vector3> corners) => Polygon(colour, corners, smooth: false);

    /// <summary>A pyramid with an edge towards the camera, lit from the right.</summary>
    public void Pyramid(Vector3 foot, float radius, float height, Color shaded, Color lit)
    {
        var towards = Vector3.Normalize((camera.Position - foot) with { Y = 0 }) * radius;
        var right = new Vector3(-towards.Z, 0, towards.X);
        var top = foot + Vector3.UnitY * height;
        var front = foot + towards * 0.6f + right * 0.15f;
        Face(shaded, foot - right, top, foot + right, front);
        Face(lit, front, top, foot + right);
    }

    /// <summary>A circle that lies flat.</summary>
    /// <param name="line">The width of its outline; 0 fills it.</param>
    public void Disc(Vector3 centre, float radius, Color colour, float line = 0)
    {
        if (camera.Sees(centre) is not { Z: > Near } seen)
            return;
        var scale = focal / seen.Z;
        var steepness = Math.Abs(Vector3.Normalize(centre - camera.Position).Y);
        painting.Oval(OnView(seen), new Vector2(1, steepness) * radius * scale, colour, line * scale);
    }

    /// <summary>A ball of one colour.</summary>
    public void Dot(Vector3 centre, float radius, Color colour, float line = 0)
    {
        if (camera.Sees(centre) is { Z: > Near } seen)
            painting.Oval(OnView(seen), new(radius * focal / seen.Z), colour, line * focal / seen.Z);
    }

    /// <summary>A picture that faces the camera.</summary>
    /// <param name="shift">Moves it along its own tilted axes, right and down.</param>
    /// <param name="tint">Covers it as far as this colour is opaque.</param>
    public void Sprite(
        Sprite sprite,
        Vector3 centre,
        Vector2 extent,
        float tilt = 0,
        float opacity = 1,
        Vector2 shift = default,
        Color tint = default
    )
    {
        if (camera.Sees(centre) is not { Z: > Near } seen)
            return;
        var scale = focal / seen.Z;
        var place = OnView(seen) + Vector2.Transform(shift * scale, Matrix3x2.CreateRotation(float.DegreesToRadians(tilt)));
        painting.Picture(sprite.Image, place, extent * scale, tilt, opacity, tint.A == 0 ? null : Tint(tint));
    }

    SKColorFilter Tint(Color colour) =>
        tints.TryGetValue(colour, out var tint)
            ? tint
            : tints[colour] = SKColorFilter.CreateBlendMode(colour.ToUInt32(), SKBlendMode.SrcATop);

    Vector2 OnView(Vector3 seen) => middle + new Vector2(seen.X, -seen.Y) * (focal / seen.Z);

    void Polygon(Color colour, ReadOnlySpan<Vector3> corners, bool smooth)
    {
        Span<Vector2> points = stackalloc Vector2[2 * corners.Length];
        var count = 0;
        var from = camera.Sees(corners[^1]);
        foreach (var corner in corners)
        {
            // What lies behind the camera is cut off.
            var to = camera.Sees(corner);
            if (from.Z < Near != to.Z < Near)
                points[count++] = OnView(Vector3.Lerp(from, to, (Near - from.Z) / (to.Z - from.Z)));
            if (to.Z >= Near)
                points[count++] = OnView(to);
            from = to;
        }
        if (count >= 3 && colour.A > 0 && IsInView(points[..count]))
            painting.Polygon(points[..count], colour, smooth);
    }

    bool IsInView(ReadOnlySpan<Vector2> points)
    {
        var (min, max) = (points[0], points[0]);
        foreach (var point in points)
        {
            min = Vector2.Min(min, point);
            max = Vector2.Max(max, point);
        }
        return max is { X: > 0, Y: > 0 } && min.X < size.X && min.Y < size.Y;
    }
}
