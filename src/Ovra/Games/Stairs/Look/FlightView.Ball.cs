/*
 * Draws the ball with its trail and shadow, the rings of its landings, loose coins, bursts and
 * bonus texts. FollowBall takes the ball's position once a frame and keeps the trail and the lean;
 * the drawing methods only read these and the state of the game. Whatever is to show the present
 * frame must therefore be drawn after FollowBall. Bonus texts are costly to build, so a sprite is
 * kept for each number of points.
 */
using System.Globalization;
using System.Numerics;
using Avalonia;
using Avalonia.Controls;
using Avalonia.Media;
using Ovra.Design.Controls;
using Ovra.Design.Space;
using Ovra.Games.Stairs.Rules;

namespace Ovra.Games.Stairs.Look;

// The ball, what it leaves behind, and what bursts around it.
public sealed partial class FlightView
{
    /// <summary>It is drawn larger than it hurts.</summary>
    const float BallWidth = 1.3f;

    /// <summary>
    /// Former positions of the ball, the newest first.
    /// </summary>
    readonly Vector3[] trail = new Vector3[9];
    /// <summary>
    /// Indexed by the points themselves; the extra place makes LongestChain a valid index.
    /// </summary>
    readonly Sprite?[] bonusTexts = new Sprite?[PlayerController.LongestChain + 1];

    /// <summary>From -1 to 1: where it is being steered.</summary>
    float lean;

    void FollowBall(float seconds)
    {
        // With 0 seconds there is no speed to reckon, so the trail is gathered at the ball.
        // Otherwise the sideways speed sets the lean: 0.3 in 0.05 seconds is 6 a second, a full
        // lean of 1. It is approached smoothly, by 0.6 of the way in that frame; from a twelfth of
        // a second on, at once.
        var now = Game.Player.Position;
        if (seconds == 0)
            Array.Fill(trail, now);
        else
            lean = float.Lerp(lean, Math.Clamp((now.X - trail[0].X) / seconds / 6, -1, 1), Math.Min(1, 12 * seconds));
        // Has to follow the lean, which needs the last position in trail[0]. The oldest entry
        // drops out, and Array.Copy copes with the overlap.
        Array.Copy(trail, 0, trail, 1, trail.Length - 1);
        trail[0] = now;
    }

    /// <summary>The rings of its landings, and its shadow.</summary>
    void DrawMarksOfBall(Painter painter, StairController stair, Vector3 top)
    {
        // A ring belongs to the stair whose depth it shares. It fades by the cube of what remains:
        // halfway, its opacity is 0.6 × 0.125, or 0.075.
        foreach (var ring in Game.listFadingStairControl)
            if (Math.Abs(ring.Position.Z - top.Z) < 0.1f)
            {
                var (wide, deep) = (GameManager.StairSize.X / 2 * ring.Scale, GameManager.StairSize.Z / 2 * ring.Scale);
                var glow = Colors.White.Faint(0.6f * MathF.Pow(1 - ring.Share, 3));
                painter.Face(
                    glow,
                    top + new Vector3(-wide, 0, -deep),
                    top + new Vector3(wide, 0, -deep),
                    top + new Vector3(wide, 0, deep),
                    top + new Vector3(-wide, 0, deep)
                );
            }

        // The shadow falls only on a stair straight below the ball, so it is missing over a gap.
        // It shrinks with height: radius 0.62 at the stair's top, 0.54 two units above it.
        var ball = Game.Player.Position;
        if (Game.Player.IsWhole && stair.Bounds.IsHit(ball, -Vector3.UnitY, float.MaxValue))
            painter.Disc(new(ball.X, top.Y, float.Lerp(ball.Z, top.Z, 0.7f)), 0.62f - 0.04f * (ball.Y - top.Y), Shadow);
    }

    void DrawBall(Painter painter)
    {
        var player = Game.Player;
        var character = Loop!.Character;
        if (!player.IsWhole)
            return;
        var isLiving = player.PlayerState == PlayerState.Living;
        // Uses every second position, 8, 6, 4 and 2, from small and faint to large and clear.
        // Position 0 is left out, as the ball itself is there.
        for (var i = trail.Length - 1; i > 0 && isLiving; i -= 2)
        {
            var fresh = 1 - (float)i / trail.Length;
            painter.Dot(trail[i], 0.15f + 0.3f * fresh, (player.isOnCrazyMode ? Paint.Mango : character.Colour).Faint(0.1f + 0.4f * fresh));
        }
        if (player.IsOnMagnetMode && isLiving)
            painter.Dot(player.Position, 0.95f, Paint.Lilac300.Faint(0.7f), line: 0.08f);

        // Its half turn a jump shows as a sway, so that the face stays in sight. It is flattest as it lands.
        var sway = MathF.Sin(float.DegreesToRadians(player.Turned));
        // At a sway of 0 the ball is 1.16 times as wide and 0.84 times as high; at half sway only
        // 0.01 of that remains.
        var squash = isLiving ? 0.16f * MathF.Pow(1 - Math.Abs(sway), 4) : 0;
        // How far the ball is below its current stair. It stays opaque down to 2 units and is gone
        // at 4.
        var sunk = player.CurrentStairPos.Y - player.Position.Y;
        DrawCharacter(
            painter,
            character,
            player.Position + Vector3.UnitY * 0.15f,
            new Vector2(1 + squash, 1 - squash) * BallWidth,
            12 + 34 * lean,
            9 * sway + 14 * lean,
            player.Flash?.Faint(0.45f) ?? default,
            opacity: Math.Clamp(2 - sunk / 2, 0, 1)
        );
    }

    void DrawEffects(Painter painter)
    {
        // Only coins that hang on no parent are drawn here.
        foreach (var coin in Game.listCoinControl)
            if (coin.Parent == null)
                DrawStanding(painter, coin, Wound(coin.Position) - Vector3.UnitY * 0.5f, 0);

        foreach (var kind in Game.Bursts)
        foreach (var burst in kind)
            DrawBurst(painter, burst);

        // The text stands beside the ball's path, to the left if it began right of 0.5 and
        // otherwise to the right. It is opaque until a share of 0.6, then fades: at 0.8 it is at
        // half.
        foreach (var text in Game.textMeshControl)
            painter.Sprite(
                BonusText(text.BonusScore),
                text.Position + Vector3.UnitX * (text.Position.X > 0.5f ? -1.4f : 1.4f),
                new(1.4f),
                tilt: -8,
                opacity: Math.Min(1, 2.5f * (1 - text.Share))
            );
    }

    void DrawBurst(Painter painter, Burst burst)
    {
        const int bits = 9;
        for (var bit = 0; bit < bits; bit++)
        {
            // Nine directions, 40 degrees apart, turned by the depth so that bursts at different
            // places do not look alike. Every other bit flies less far, and the falling term in
            // the next line first lifts the bits and later pulls them down.
            var (up, right) = MathF.SinCos(bit * MathF.Tau / bits + burst.Position.Z);
            var way =
                new Vector3(right, up + 0.5f - burst.Share, 0)
                * (bit % 2 == 0 ? 1.4f : 0.9f)
                * Curves.Ease(LerpType.EaseOutCubic, burst.Share);
            painter.Dot(Wound(burst.Position) + way, 0.15f * (1 - burst.Share), burst.Colour);
        }
    }

    /// <summary>
    /// Builds the sprite at the first request and returns the same one afterwards. Points must lie
    /// between 0 and LongestChain.
    /// </summary>
    Sprite BonusText(int points) =>
        bonusTexts[points] ??= new(
            context =>
            {
                // This control is not part of the view's tree, so no layout reaches it: it must be
                // arranged by hand before it can render.
                var stroke = new Marker { Ink = new SolidColorBrush(Paint.Lime) };
                stroke.Arrange(new Rect(0, 0, 88, 52));
                using (context.PushTransform(Matrix.CreateTranslation(6, 24)))
                    stroke.Render(context);
                var face = new Typeface((FontFamily)this.FindResource("FontDisplay")!, FontStyle.Normal, FontWeight.Black);
                var text = new FormattedText(
                    $"+{points}",
                    CultureInfo.InvariantCulture,
                    FlowDirection.LeftToRight,
                    face,
                    42,
                    new SolidColorBrush(Paint.Ink900)
                );
                // Centres the text on (50, 50): one that is 40 wide starts at 30.
                context.DrawText(text, new Point(50 - text.Width / 2, 50 - text.Height / 2));
            },
            Pixels(110)
        );
}
