/*
 * Paints the stairs game frame by frame and passes drags and keys on to the player's controls.
 * Setting Loop subscribes Show to the loop's Stepped event; each step follows the ball, frames the
 * camera and invalidates the visual, and Draw then paints it all anew. Painting relies on order
 * alone to hide things: sky, water, stairs from far to near with the ball slipped in between, then
 * effects. The bending of the flight and the haze exist only in the picture, since the positions
 * in the game are never changed here.
 */
using System.Numerics;
using Avalonia;
using Avalonia.Controls;
using Avalonia.Input;
using Avalonia.Media;
using Ovra.Design.Space;
using Ovra.Games.Stairs.Rules;

namespace Ovra.Games.Stairs.Look;

/// <summary>The game's world, painted from far to near, and the hands that steer the ball in it.</summary>
public sealed partial class FlightView : StairsSpace
{
    public static readonly StyledProperty<GameLoop?> LoopProperty = AvaloniaProperty.Register<FlightView, GameLoop?>(nameof(Loop));

    /// <summary>How far above the view's lower edge the ball rests: in a run as a share of the height, over the menu in points.</summary>
    const float RunClearance = 0.1f,
        MenuClearance = 350;

    /// <summary>So many stairs behind the ball are still in view.</summary>
    const int LeftBehind = 4;

    static readonly Color Shadow = Paint.Ink900.Faint(0.32f);

    /// <summary>
    /// Refilled on each Draw and kept between frames, so that painting needs no new list each time.
    /// </summary>
    readonly List<StairController> flight = [];

    public GameLoop? Loop
    {
        get => GetValue(LoopProperty);
        set => SetValue(LoopProperty, value);
    }

    protected override Camera? Camera => Loop?.Game.World.Camera;
    protected override int CharacterSize => 150;

    /// <summary>
    /// Throws while Loop is null. OnKey therefore tests Loop before it comes here, and painting
    /// needs a Loop to be set.
    /// </summary>
    GameManager Game => Loop!.Game;

    /// <summary>
    /// The old loop has to let go of Show before the new one takes it, or a replaced loop would go
    /// on moving this view. Show(0) then paints the new state at once, without waiting for the
    /// first step.
    /// </summary>
    protected override void OnPropertyChanged(AvaloniaPropertyChangedEventArgs change)
    {
        base.OnPropertyChanged(change);
        if (change.Property != LoopProperty)
            return;
        change.GetOldValue<GameLoop?>()?.Stepped -= Show;
        Loop?.Stepped += Show;
        Show(0);
    }

    /// <summary>
    /// Also called once with 0 seconds when Loop changes, even to null, which is why null is
    /// tested. The ball is followed first, because Frame asks for the repaint.
    /// </summary>
    void Show(float seconds)
    {
        if (Loop == null)
            return;
        FollowBall(seconds);
        Frame();
    }

    protected override void OnSizeChanged(SizeChangedEventArgs e)
    {
        base.OnSizeChanged(e);
        Frame();
    }

    /// <summary>The menu is as high in any window, and pushes the world up by that much.</summary>
    void Frame()
    {
        // The height is 0 before the first layout, and the division below needs a real one;
        // OnSizeChanged calls again once there is a size.
        if (Loop == null || Bounds.Height == 0)
            return;
        // Lift blends between run and menu. At a height of 700 and Lift 1 the middle moves by 350
        // / 700 - 0.1 = 0.4; at Lift 0 it stays at CameraController.Middle whatever the height.
        Camera!.Middle = CameraController.Middle - (MenuClearance / (float)Bounds.Height - RunClearance) * Loop.Lift;
        InvalidateVisual();
    }

    // ---- steering

    protected override void OnDragged(float right, float down) => Loop?.Game.Player.Finger.Drag(right);

    protected override void OnLeftAlone() => Loop?.IsLeftAlone = true;

    protected override void OnReturned() => Loop?.IsLeftAlone = false;

    /// <summary>
    /// True only for the four steering keys, and only during play. Press and release both come
    /// through here, so the finger keeps a held state and not single strokes.
    /// </summary>
    protected override bool OnKey(Key key, bool isDown)
    {
        if (Loop is not { Game.GameState: GameState.Playing })
            return false;
        switch (key)
        {
            case Key.Left or Key.A:
                Game.Player.Finger.HoldsLeft = isDown;
                break;
            case Key.Right or Key.D:
                Game.Player.Finger.HoldsRight = isDown;
                break;
            default:
                return false;
        }
        return true;
    }

    // ---- painting

    protected override void Draw(Painter painter)
    {
        painter.Sky(Night);
        DrawWater(painter);

        flight.Clear();
        // The first stair is not taken from listStairControl, so it has to be added by hand.
        flight.Add(Game.firstStair);
        foreach (var stair in Game.listStairControl)
            flight.Add(stair);
        // Greater Z is farther away and comes first, so nearer stairs paint over farther ones.
        flight.Sort(static (one, other) => other.Position.Z.CompareTo(one.Position.Z));

        var isBallDrawn = false;
        foreach (var stair in flight)
        {
            // Only the drawing is skipped for stairs far behind; the test for the ball below still
            // runs for them.
            if (StairsAhead(stair.Position) > -LeftBehind)
                DrawStairWithThings(painter, stair);
            // The ball follows the first stair whose near edge is not beyond it. Farther stairs
            // are then already behind it, and nearer ones can still cover it.
            if (isBallDrawn || stair.Bounds.Min.Z > Game.Player.Position.Z)
                continue;
            DrawBall(painter);
            isBallDrawn = true;
        }
        DrawEffects(painter);
    }

    /// <summary>Counted from the stair that the camera looks at.</summary>
    float StairsAhead(Vector3 point) => (point.Z - Camera!.Position.Z + CameraController.originalZDistance) / GameManager.StairSize.Z;

    /// <summary>The flight is straight, but in the distance it is seen to wind. Near the ball everything is where it seems.</summary>
    Vector3 Wound(Vector3 point)
    {
        // 0 up to 2.5 stairs ahead and 1 from 11.5 on, so the sideways shift grows from nothing to
        // at most 2.6. Only X changes, which leaves the depth order as it was.
        var far = Math.Clamp((StairsAhead(point) - 2.5f) / 9, 0, 1);
        return point with { X = point.X + MathF.Sin(point.Z * 0.27f + 2) * 2.6f * Curves.Ease(LerpType.EaseInOutQuad, far) };
    }

    /// <summary>1 where new stairs appear, so that nobody sees them coming.</summary>
    float Haze(Vector3 point)
    {
        // The distance, in stairs, at which the haze is complete. With 24 stairs in play and Lift
        // 0 it is 20, and the haze starts at 35 percent of that, 7 stairs ahead; at Lift 1 it
        // shrinks to 12.4.
        var last = Math.Max(4, Game.StairsInPlay - LeftBehind) * float.Lerp(1, 0.62f, Loop!.Lift);
        return Curves.Ease(LerpType.EaseInOutQuad, Curves.Share(StairsAhead(point) - last * 0.35f, last * 0.65f));
    }

    /// <summary>
    /// The grid hangs on the camera's position, so the water goes along with the view. Rows are
    /// painted from far to near, and each cell is two triangles that share the edge from a to c.
    /// The grid needs one more point than cells in both directions, as across + 1 and along + 1 are
    /// read.
    /// </summary>
    void DrawWater(Painter painter)
    {
        const int cells = WaterPlaneGenerator.gridSize;
        var water = Game.Water;
        var middle = Camera!.Position + new Vector3(0, -17, 20.5f);
        for (var along = cells - 1; along >= 0; along--)
        {
            // Far rows get little of the water's colour and melt into the night; the nearest get
            // almost half.
            var strength = 0.5f * (1 - (along + 0.5f) / cells);
            // One night colour serves the whole row, taken at the row's own height on the screen
            // so that the water blends with the sky behind it.
            var night = Night.At(1 - Camera.ViewportY(middle + water[0, along] with { Y = 1 }));
            for (var across = 0; across < cells; across++)
            {
                var (a, b, c, d) = (water[across, along], water[across + 1, along], water[across + 1, along + 1], water[across, along + 1]);
                painter.Facet(night.Mix(water.Colour, strength * (0.5f + 0.4f * (d.Y - a.Y))), middle + a, middle + c, middle + d);
                painter.Facet(night.Mix(water.Colour, strength * (0.5f + 0.4f * (c.Y - b.Y))), middle + a, middle + b, middle + c);
            }
        }
    }

    void DrawStairWithThings(Painter painter, StairController stair)
    {
        // Everything on the stair is placed from this bent top, so things stay on their stair
        // however far it is shifted.
        var top = Wound(stair.Position);
        var haze = Haze(stair.Position);
        var character = Loop!.Character;
        if (haze >= 1)
            return;
        // Stair 12 gives 12 % 9 = 3 and is of mangoes, stair 7 of limes. Stair 5 keeps the
        // character's material and, being odd, gets the shade of 0.22 that tells neighbours apart.
        var material = (stair.Number % 9) switch
        {
            3 => StairMaterial.Mangoes,
            7 => StairMaterial.Limes,
            _ => character.material,
        };
        DrawStair(
            painter,
            top,
            GameManager.StairSize,
            character.stairMesh,
            material,
            haze,
            material == character.material && stair.Number % 2 == 1 ? 0.22f : 0
        );

        // Two passes: all that lies flat comes first, then the ball's marks, then what stands. In
        // a single pass the shadow of one thing could fall over another that stands.
        var things = stair.Children;
        for (var i = 0; i < things.Count; i++)
            DrawOnGround(painter, things[i], top + things[i].LocalPosition with { Y = 0 }, 1 - haze);
        DrawMarksOfBall(painter, stair, top);
        for (var i = 0; i < things.Count; i++)
            DrawStanding(painter, things[i], top + things[i].LocalPosition, haze);
    }

    static void DrawOnGround(Painter painter, Node thing, Vector3 place, float opacity)
    {
        // A score bonus is only this flat target, and DrawStanding leaves it out. The inner discs
        // are raised by 0.04 to lie above the dark one.
        if (thing is ItemController { ItemType: ItemType.Bonus_Score })
        {
            painter.Disc(place, 0.5f, Paint.Ink900.Faint(opacity));
            painter.Disc(place + Vector3.UnitY * 0.04f, 0.41f, Paint.Lime.Faint(opacity));
            painter.Disc(place + Vector3.UnitY * 0.04f, 0.14f, Paint.Ink900.Faint(opacity));
        }
        else
            painter.Disc(place, thing is ObstacleController ? 0.55f : 0.33f, Shadow.Faint(opacity));
    }

    void DrawStanding(Painter painter, Node thing, Vector3 place, float haze)
    {
        // The factor 4 keeps the spike's opacity at 1 or more until the haze reaches 0.75; at 0.9
        // it is 0.4. Before that only its colour moves towards the night's glow.
        if (thing is ObstacleController spike)
            painter.Pyramid(
                place,
                0.42f,
                spike.Height * 1.15f,
                Paint.Ink900.Mix(Night.Glow, haze).Faint((1 - haze) * 4),
                Paint.Ink700.Mix(Night.Glow, haze).Faint((1 - haze) * 4)
            );
        else if (thing is ItemController { ItemType: not ItemType.Bonus_Score } item)
        {
            var art = item.ItemType switch
            {
                ItemType.Coin => "S.Megabyte",
                ItemType.Magnet => "S.Magnet",
                ItemType.Heart => "S.Heart",
                _ => "S.Gift",
            };
            // Never quite edge-on: what it is has to be seen at a glance.
            var width = 0.82f + 0.18f * MathF.Cos(float.DegreesToRadians(2 * item.Angle));
            // The width swings between 0.64 and 1, twice in each full turn of the item. The
            // opacity starts to fall at a haze of 0.5, earlier than that of the spikes.
            painter.Sprite(Art(art, 80), place + Vector3.UnitY * 0.85f, new Vector2(width, 1) * 1.2f, opacity: Math.Min(1, (1 - haze) * 2));
        }
    }
}
