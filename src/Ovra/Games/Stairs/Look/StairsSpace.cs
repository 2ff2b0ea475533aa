using System.Numerics;
using Avalonia.Media;
using Ovra.Design.Space;

namespace Ovra.Games.Stairs.Look;

/// <summary>What the game and its shop both paint: the night, a character, a stair.</summary>
public abstract class StairsSpace : SpaceView
{
    protected static readonly Sky Night = new(Paint.Ink900, Paint.Haze, 0.38f);

    /// <summary>In a character's drawing the ball has this share of the width, and its middle lies that far below the drawing's.</summary>
    const float BallShare = 0.72f,
        BallDrop = 0.08f;

    /// <summary>How wide a character gets on the screen at most.</summary>
    protected abstract int CharacterSize { get; }

    /// <param name="ball">Its width and height.</param>
    /// <param name="turn">Where it looks, in degrees from -90 on the left to 90 on the right.</param>
    protected void DrawCharacter(
        Painter painter,
        Character character,
        Vector3 centre,
        Vector2 ball,
        float turn,
        float tilt = 0,
        Color tint = default,
        float opacity = 1
    )
    {
        var extent = ball / BallShare;
        var up = new Vector2(0, -BallDrop * extent.Y);
        var (sideways, facing) = MathF.SinCos(float.DegreesToRadians(turn));
        painter.Sprite(Art(character.Body, CharacterSize), centre, extent, tilt, opacity, up, tint);
        painter.Sprite(
            Art(character.Face, CharacterSize),
            centre,
            extent with
            {
                X = extent.X * facing,
            },
            tilt,
            opacity * Math.Min(1, 4 * facing),
            up with
            {
                X = sideways * ball.X * 0.36f,
            },
            tint
        );
    }

    /// <param name="top">The middle of its top.</param>
    /// <param name="haze">From 0 for a near one to 1 for one that is lost in the night.</param>
    protected void DrawStair(
        Painter painter,
        Vector3 top,
        Vector3 size,
        StairMesh mesh,
        StairMaterial material,
        float haze = 0,
        float shade = 0
    )
    {
        Vector3 Corner(float side, float back, float down = 0) =>
            top + new Vector3(side * size.X / 2 * float.Lerp(1, mesh.Foot, down / mesh.Drop), -down, (back - 0.5f) * size.Z);
        Color Seen(Color colour) => colour.Mix(Night.Glow, haze).Faint((1 - haze) * 4);

        var eye = Camera!.Position.X - top.X;
        var lip = size.Y / 3;
        if (Math.Abs(eye) > size.X / 2 && mesh.Foot == 1)
        {
            var side = Math.Sign(eye);
            painter.Face(Seen(material.Side), Corner(side, 0), Corner(side, 1), Corner(side, 1, mesh.Drop), Corner(side, 0, mesh.Drop));
        }
        // Each face reaches under the next one, so that no seam shows between them.
        painter.Face(
            Seen(material.Front.Mix(Paint.Ink900, 0.18f)),
            Corner(-1, 0),
            Corner(1, 0),
            Corner(1, 0, mesh.Drop),
            Corner(-1, 0, mesh.Drop)
        );
        painter.Face(Seen(material.Front), Corner(-1, 0), Corner(0, 0.5f), Corner(1, 0), Corner(1, 0, lip), Corner(-1, 0, lip));
        painter.Face(Seen(material.Top.Mix(material.Front, shade)), Corner(-1, 0), Corner(1, 0), Corner(1, 1), Corner(-1, 1));
    }
}
