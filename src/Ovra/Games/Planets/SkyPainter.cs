/*
 * Paints one frame of a flight from the state that Flight has stepped to, without changing that
 * state. Render works from back to front, so the order of its calls decides what covers what.
 * Places in sky units go through the camera's ToScreen, while sizes and small sways are in pixels,
 * and Place pushes the transform that centres a drawing on its spot. Draw and Write cache bitmaps
 * and laid-out text; the bitmaps belong to this control and are disposed when it leaves the visual
 * tree.
 */
using System.Globalization;
using Avalonia;
using Avalonia.Animation.Easings;
using Avalonia.Controls;
using Avalonia.Media;
using Avalonia.Media.Imaging;
using Ovra.Design.Controls;

namespace Ovra.Games.Planets;

/// <summary>Draws a flight. Stickers are dear to draw, so each becomes a picture once and is only moved from then on.</summary>
sealed class SkyPainter(Flight flight) : Control
{
    const double PlanetSize = 116,
        RocketSize = 150,
        MonsterSize = 170;

    static readonly string[] Looks = ["S.PlanetCraters", "S.PlanetRing", "S.PlanetBands", "S.PlanetIce"];
    static readonly Easing Pop = new BackEaseOut(),
        Glide = new CubicEaseOut();
    static readonly Geometry Sparkle = Geometry.Parse("M0,-1 Q0.15,-0.15 1,0 Q0.15,0.15 0,1 Q-0.15,0.15 -1,0 Q-0.15,-0.15 0,-1 Z");
    static readonly Geometry Flame = Geometry.Parse("M-1,0 C-1.5,0.35 -0.6,0.75 0,1 C0.6,0.75 1.5,0.35 1,0 Z");

    /// <summary>
    /// Keyed by art alone, so each art must be drawn at one size: the first call fixes the
    /// resolution, and later ones only scale it.
    /// </summary>
    readonly Dictionary<string, Bitmap> pictures = [];
    readonly Dictionary<(string, double, string), FormattedText> words = [];
    readonly (Point Place, double Depth)[] stars = Scatter();

    GameCamera Camera => flight.Camera;
    double Time => flight.Time;

    static (Point, double)[] Scatter()
    {
        // The fixed seed gives the same sky each time. Squaring the chance favours small depths:
        // half of the range falls below 0.15 + 0.85 * 0.25, about 0.36.
        var chance = new Random(7);
        return
        [
            .. Enumerable
                .Range(0, 70)
                .Select(_ => (new Point(chance.NextDouble(), chance.NextDouble()), 0.15 + 0.85 * Math.Pow(chance.NextDouble(), 2))),
        ];
    }

    public override void Render(DrawingContext context)
    {
        context.FillRectangle(Brush("Ink900"), new Rect(Bounds.Size));
        DrawStars(context);
        DrawHome(context);
        foreach (var body in flight.Bodies.Where(body => body.Scale > 0.01))
            DrawPlanet(context, body);
        DrawRocket(context);
        // Revealed grows only once a planet's Hid is set, so bodies that pass this filter have
        // something to show.
        foreach (var body in flight.Bodies.Where(body => body.Revealed > 0))
        {
            if (body.Planet.PlanetExplode)
                DrawBurst(context, body);
            if (body.Planet.HidMonster)
                DrawMonster(context, body);
            else
                DrawAmount(context, body);
        }
        // Beat restarts at 0 with each number. The number pops up within a quarter of a second,
        // then shrinks to 0.85 by the end of its second.
        if (flight.Game.SecondsToLaunch > 0)
            using (
                Place(
                    context,
                    Camera.ToScreen(flight.Rocket + new Vector(0, 2.8)),
                    Pop.Ease(Math.Min(1, flight.Beat * 4)) * (1 - 0.15 * flight.Beat)
                )
            )
                Write(context, flight.Game.SecondsToLaunch.ToString(), 150, "Lime", 0);
    }

    // ---- the scenery

    void DrawStars(DrawingContext context)
    {
        var ring = new Pen(Brush("Ink800"), 64);
        var dim = Brush("Ink700");
        var bright = Brush("Lilac200");
        // The rings move 42 pixels per unit of height, half as fast as the planets, and so seem
        // farther away. The second reaches 162 pixels from its middle, so it comes into view at
        // height 4, where -330 + 168 = -162.
        foreach (var (x, y) in (ReadOnlySpan<(double, double)>)[(Bounds.Width - 30, 130), (10, -330)])
            context.DrawEllipse(null, ring, new Point(x, y + Camera.Y * 42), 130, 130);
        foreach (var (place, depth) in stars)
        {
            // Depth sets the speed: a star at 1 falls 110 pixels per unit climbed, one at 0.15
            // only 16.5. The remainder brings a star that leaves at the bottom back in at the top.
            var at = new Point(place.X * Bounds.Width, (place.Y * Bounds.Height + (Camera.Y * 110 + Time * 16) * depth) % Bounds.Height);
            if (depth < 0.55)
                context.DrawEllipse(depth < 0.25 ? dim : bright, null, at, 1.8 - depth, 1.8 - depth);
            else
                using (Place(context, at, depth * (7 + 2.5 * Math.Sin(Time * 3 + place.X * 40))))
                    context.DrawGeometry(bright, null, Sparkle);
        }
    }

    /// <summary>The planet that the rocket starts from, and two far ones that fall behind with the launch.</summary>
    void DrawHome(DrawingContext context)
    {
        if (Camera.Y > 6)
            return;
        var top = Camera.ToScreen(new(0, -0.68));
        context.DrawEllipse(Brush("Ink700"), null, top + new Vector(0, 380), 380, 380);
        foreach (
            var (x, y, size) in (ReadOnlySpan<(double, double, double)>)
                [(-120, 62, 30), (128, 74, 22), (20, 128, 40), (-150, 190, 24), (150, 220, 34)]
        )
            context.DrawEllipse(Brush("Ink800"), null, top + new Vector(x, y), size, size * 0.45);
        // Shrinks the far planets to nothing within the first unit of climb.
        var near = Math.Max(0, 1 - Camera.Y);
        Draw(context, Looks[1], PlanetSize, Camera.ToScreen(new(-1.4, 1.75)), 0.95 * near, -6);
        Draw(context, Looks[0], PlanetSize, Camera.ToScreen(new(1.5, 0.95)), 0.62 * near, 10);
        Draw(context, Looks[2], PlanetSize, Camera.ToScreen(new(0.85, 2.35)), 0.44 * near, -12);
    }

    // ---- the players

    Point Where(Flight.Body body) => Camera.ToScreen(body.Place) + new Vector(0, 6 * Math.Sin(Time * 1.6 + body.Planet.Position * 1.7));

    void DrawPlanet(DrawingContext context, Flight.Body body)
    {
        var planet = body.Planet;
        var scale = body.Scale;
        var tilt = 9 * Math.Sin(Time * 0.7 + planet.Position * 2);
        // The picked planet swells to 1.32 in 0.16 seconds and then vanishes behind the burst,
        // which has begun at 0.1. This case comes first so that it wins even if the planet is
        // still marked as pressed.
        if (planet.PlanetExplode)
            scale *= body.Revealed < 0.16 ? 1 + 2 * body.Revealed : 0;
        else if (planet.PlanetPressed)
        {
            scale = scale * 1.1;
            tilt = 8 * Math.Sin(Time * 50);
        }
        else
            scale *= 1 - 0.22 * Math.Min(1, body.Revealed * 4);
        // The level shifts the look, so position 0 has craters in level 1 and a ring in level 2.
        Draw(context, Looks[(planet.Position + planet.Level - 1) % Looks.Length], PlanetSize, Where(body), scale, tilt);
    }

    void DrawBurst(DrawingContext context, Flight.Body body)
    {
        // Runs from 0 to 1 between 0.1 and 1 second after the reveal; at 0.55 it is 0.5.
        var gone = (body.Revealed - 0.1) / 0.9;
        if (gone is <= 0 or >= 1)
            return;
        var middle = Where(body);
        var reach = 40 + 110 * Glide.Ease(gone);
        context.DrawEllipse(null, new Pen(Brush("White"), 16 * Math.Pow(1 - gone, 3)), middle, reach * 0.8, reach * 0.8);
        for (var i = 0; i < 18; i++)
        {
            // Steps of 2.4 radians, close to the golden angle, spread the sparks without visible
            // rows. The remainder by 4 puts them at four distances, from 0.6 to 1.05 of the reach.
            var way = new Vector(Math.Cos(i * 2.4), Math.Sin(i * 2.4)) * reach * (0.6 + 0.15 * (i % 4));
            using (Place(context, middle + way, (1 - gone) * (14 + 4 * (i % 3)), gone * 200))
                context.DrawGeometry(
                    Brush(
                        body.Planet.HidMonster
                            ? "Mango"
                            : (i % 3) switch
                            {
                                0 => "Lime",
                                1 => "Mango",
                                _ => "Lilac300",
                            }
                    ),
                    null,
                    Sparkle
                );
        }
    }

    /// <summary>What the picked planet hid comes out first; the others follow one by one.</summary>
    static double Showing(Flight.Body body) =>
        Pop.Ease(Math.Clamp((body.Revealed - (body.Planet.PlanetExplode ? 0.12 : 0.7 + 0.14 * body.Planet.Position)) / 0.35, 0, 1));

    void DrawAmount(DrawingContext context, Flight.Body body)
    {
        var isWon = body.Planet.PlanetExplode;
        var at = Where(body);
        var scale = Showing(body) * body.Scale;
        // A won amount leaves out body.Scale, which goes to 0 as the planet shrinks and would hide
        // the badge on its way. Halfway through the 0.6 seconds it has covered a quarter of the
        // distance and keeps three quarters of its size.
        if (isWon)
        {
            // Up to the score in the corner
            var gone = Math.Min(1, body.Shrinking / 0.6);
            at += (new Point(Bounds.Width - 64, 40) - at) * gone * gone;
            scale = Showing(body) * (1 - gone * gone);
        }
        if (scale < 0.02)
            return;
        // Stays pushed until the method returns, so the box and both texts are placed around the
        // badge's middle.
        using var _ = Place(context, at, scale * (isWon ? 1 : 0.55), isWon ? -7 : 0);
        context.DrawRectangle(
            Brush(isWon ? "Lime" : "Ink950"),
            new Pen(Brush("White"), isWon ? 5 : 0),
            new Rect(-58, -46, 116, 92),
            30,
            30
        );
        Write(context, body.Planet.Hid!, 54, isWon ? "Ink900" : "White", -12);
        Write(context, "MB", 23, isWon ? "Ink900" : "Lilac300", 25);
    }

    void DrawMonster(DrawingContext context, Flight.Body body)
    {
        var at = Where(body);
        var scale = Showing(body);
        var tilt = 7 * Math.Sin(Time * 7);
        if (body.Planet.PlanetExplode)
        {
            // Lands just above the rocket after 0.8 seconds. Beaten starts counting at 0.45, so
            // the rocket begins to fall while the monster is still leaping.
            var leap = Pop.Ease(Math.Min(1, body.Shrinking / 0.8));
            at = at + (Camera.ToScreen(flight.Rocket + new Vector(0, 0.9)) - at) * leap;
            scale = scale * (0.85 + 0.5 * leap);
        }
        // Nobody has come for it: it makes off to its side.
        else
        {
            // Speeds up with the square of the time. Since body.Scale is not used here, the cut
            // after one second is what removes the monster.
            at = at + new Vector(Math.Sign(body.Place.X) * 700, -260) * body.Shrinking * body.Shrinking;
            scale = body.Shrinking > 1 ? 0 : scale * 0.56;
        }
        Draw(context, "S.Monster", MonsterSize, at, scale, tilt);
    }

    void DrawRocket(DrawingContext context)
    {
        var thrust = flight.Thrust;
        var beaten = flight.Beaten;
        // The fast shake grows with the cube of the thrust. The slow bobbing is 0 both at rest and
        // at full power, and widest, at 3 pixels, at half thrust.
        var sway = new Vector(2.5 * thrust * thrust * thrust * Math.Sin(Time * 61), 12 * thrust * Math.Sin(Time * 2.1) * (1 - thrust));
        var fall = new Vector(90 * beaten, 420 * beaten * beaten);
        using var _ = Place(context, Camera.ToScreen(flight.Rocket) + sway + fall, 1, 3 * Math.Sin(Time * 1.3) + 300 * beaten);
        var length = thrust * 130 * (1 + 0.12 * Math.Sin(Time * 37) + 0.08 * Math.Sin(Time * 23));
        // Flame is one unit long, so the scale gives its size in pixels. The added 0.01 keeps the
        // matrix invertible when there is no thrust. The rocket is drawn afterwards and covers the
        // flame's root.
        foreach (var (brush, width, share) in (ReadOnlySpan<(string, double, double)>)[("Mango", 18, 1), ("Lime", 10, 0.6)])
            using (context.PushTransform(Matrix.CreateScale(width, length * share + 0.01) * Matrix.CreateTranslation(0, 60)))
                context.DrawGeometry(Brush(brush), null, Flame);
        Draw(context, "S.Rocket", RocketSize, default, 1, 0);
    }

    // ---- tools

    IBrush Brush(string key) => (IBrush)this.FindResource(key)!;

    /// <summary>
    /// Scales and turns around the origin before moving, so callers draw centred on (0, 0). They
    /// must dispose the result, or the transform stays on for whatever is drawn next.
    /// </summary>
    static DrawingContext.PushedState Place(DrawingContext context, Point at, double scale, double tilt = 0) =>
        context.PushTransform(
            Matrix.CreateScale(scale, scale) * Matrix.CreateRotation(Matrix.ToRadians(tilt)) * Matrix.CreateTranslation(at)
        );

    void Draw(DrawingContext context, string art, double size, Point at, double scale, double tilt)
    {
        if (scale < 0.01)
            return;
        // Room for the paper edge and its shadow
        var box = size * 1.2;
        if (!pictures.TryGetValue(art, out var picture))
        {
            // The extra quarter leaves spare pixels for art drawn above scale 1, such as a pressed
            // planet at 1.1.
            var fine = 1.25 * (TopLevel.GetTopLevel(this)?.RenderScaling ?? 1);
            var sticker = new Sticker
            {
                Art = (DrawingGroup)this.FindResource(art)!,
                Size = size * fine,
                Cut = 4,
            };
            var whole = new RenderTargetBitmap(new PixelSize((int)(box * fine), (int)(box * fine)));
            // The sticker is in no visual tree, so nothing else lays it out: without these two
            // calls it would have no size to render.
            sticker.Measure(Size.Infinity);
            sticker.Arrange(new Rect(0, 0, box * fine, box * fine));
            whole.Render(sticker);
            picture = pictures[art] = whole;
        }
        using (Place(context, at, scale, tilt))
            context.DrawImage(picture, new Rect(-box / 2, -box / 2, box, box));
    }

    /// <summary>
    /// Centres the text on the origin, with its middle moved down by the given pixels.
    /// </summary>
    void Write(DrawingContext context, string text, double size, string brush, double down)
    {
        if (!words.TryGetValue((text, size, brush), out var written))
            words[(text, size, brush)] = written = new(
                text,
                CultureInfo.InvariantCulture,
                FlowDirection.LeftToRight,
                new Typeface((FontFamily)this.FindResource("FontDisplay")!, weight: FontWeight.Black),
                size,
                Brush(brush)
            );
        context.DrawText(written, new Point(-written.Width / 2, down - written.Height / 2));
    }

    protected override void OnDetachedFromVisualTree(VisualTreeAttachmentEventArgs e)
    {
        base.OnDetachedFromVisualTree(e);
        foreach (var picture in pictures.Values)
            picture.Dispose();
        // Without this, a control that is attached again would find disposed bitmaps; now Draw
        // makes new ones.
        pictures.Clear();
    }
}
