using System.Collections.Concurrent;
using System.Numerics;
using System.Runtime.InteropServices;
using Avalonia;
using Avalonia.Media;
using Avalonia.Rendering.SceneGraph;
using Avalonia.Skia;
using SkiaSharp;

namespace Ovra.Design.Space;

/// <summary>
/// One frame as flat shapes, from back to front. It is filled on the UI thread, drawn on the render thread, and goes back among
/// the <paramref name="spare"/> ones when the next frame replaces it, so that frames make no garbage.
/// </summary>
sealed class Painting(ConcurrentQueue<Painting> spare) : ICustomDrawOperation
{
    enum Kind
    {
        Band,
        Facet,
        Polygon,
        Oval,
        Picture,
    }

    /// <param name="Number">A polygon's corners; an oval's line width, 0 to fill it; a picture's tilt in degrees.</param>
    readonly record struct Shape(
        Kind Kind,
        Color Colour,
        Vector2 Place = default,
        Vector2 Size = default,
        float Number = 0,
        SKImage? Picture = null,
        SKColorFilter? Tint = null
    );

    static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear, SKMipmapMode.Nearest);

    readonly List<Shape> shapes = [];
    readonly List<Vector2> corners = [];
    readonly SKPath path = new();
    readonly SKPaint paint = new();

    public Rect Bounds { get; private set; }

    public void Begin(Rect bounds)
    {
        Bounds = bounds;
        shapes.Clear();
        corners.Clear();
    }

    public void Band(float top, float height, Color colour) =>
        shapes.Add(new(Kind.Band, colour, new(0, top), new((float)Bounds.Width, height)));

    /// <param name="smooth">False for the facets of a surface: they join without a seam, and cost less.</param>
    public void Polygon(ReadOnlySpan<Vector2> points, Color colour, bool smooth)
    {
        corners.AddRange(points);
        shapes.Add(new(smooth ? Kind.Polygon : Kind.Facet, colour, Number: points.Length));
    }

    public void Oval(Vector2 middle, Vector2 radii, Color colour, float line) => shapes.Add(new(Kind.Oval, colour, middle, radii, line));

    public void Picture(SKImage picture, Vector2 middle, Vector2 size, float tilt, float opacity, SKColorFilter? tint) =>
        shapes.Add(new(Kind.Picture, Colors.White.Faint(opacity), middle, size, tilt, picture, tint));

    public void Render(ImmediateDrawingContext context)
    {
        if (context.TryGetFeature<ISkiaSharpApiLeaseFeature>() is not { } skia)
            return;
        using var lease = skia.Lease();
        var canvas = lease.SkCanvas;
        var corner = 0;
        foreach (ref readonly var shape in CollectionsMarshal.AsSpan(shapes))
        {
            paint.Color = shape.Colour.ToUInt32();
            paint.IsAntialias = shape.Kind is Kind.Polygon or Kind.Oval;
            switch (shape.Kind)
            {
                case Kind.Band:
                    canvas.DrawRect(0, shape.Place.Y, shape.Size.X, shape.Size.Y, paint);
                    break;
                case Kind.Oval:
                    DrawOval(canvas, shape);
                    break;
                case Kind.Picture:
                    DrawPicture(canvas, shape);
                    break;
                default:
                    DrawPolygon(canvas, CollectionsMarshal.AsSpan(corners).Slice(corner, (int)shape.Number));
                    corner += (int)shape.Number;
                    break;
            }
        }
    }

    void DrawPolygon(SKCanvas canvas, ReadOnlySpan<Vector2> points)
    {
        path.Rewind();
        path.MoveTo(points[0].X, points[0].Y);
        foreach (var point in points[1..])
            path.LineTo(point.X, point.Y);
        path.Close();
        canvas.DrawPath(path, paint);
    }

    void DrawOval(SKCanvas canvas, in Shape shape)
    {
        paint.IsStroke = shape.Number > 0;
        paint.StrokeWidth = shape.Number;
        canvas.DrawOval(shape.Place.X, shape.Place.Y, shape.Size.X, shape.Size.Y, paint);
        paint.IsStroke = false;
    }

    void DrawPicture(SKCanvas canvas, in Shape shape)
    {
        canvas.Save();
        canvas.Translate(shape.Place.X, shape.Place.Y);
        canvas.RotateDegrees(shape.Number);
        paint.ColorFilter = shape.Tint;
        canvas.DrawImage(shape.Picture, SKRect.Create(-shape.Size.X / 2, -shape.Size.Y / 2, shape.Size.X, shape.Size.Y), Smooth, paint);
        paint.ColorFilter = null;
        canvas.Restore();
    }

    public bool HitTest(Point point) => Bounds.Contains(point);

    public bool Equals(ICustomDrawOperation? other) => false;

    public void Dispose() => spare.Enqueue(this);
}
