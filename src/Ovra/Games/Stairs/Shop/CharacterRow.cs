/*
 * Draws the shop's characters and hands the player's input to the CharacterScroller in Shop.
 * Drags, releases and arrow keys go to the scroller; its Moved event asks for a new picture, and
 * Draw then reads place, scale and angle afresh from each character. The row keeps no copy of
 * them.
 */
using System.Numerics;
using Avalonia;
using Avalonia.Input;
using Ovra.Design.Space;
using Ovra.Games.Stairs.Look;

namespace Ovra.Games.Stairs.Shop;

/// <summary>The shop's characters side by side, each on a stair of its own kind.</summary>
public sealed class CharacterRow : StairsSpace
{
    public static readonly StyledProperty<CharacterScroller?> ShopProperty = AvaloniaProperty.Register<CharacterRow, CharacterScroller?>(
        nameof(Shop)
    );

    const float BallWidth = 5.6f;

    public CharacterScroller? Shop
    {
        get => GetValue(ShopProperty);
        set => SetValue(ShopProperty, value);
    }

    protected override Camera Camera { get; } =
        new()
        {
            Position = new(0, 18, -46),
            Rotation = Camera.Euler(20, 0, 0),
            Focal = 0.94f,
            Middle = 0.43f,
        };
    protected override int CharacterSize => 240;

    protected override void OnPropertyChanged(AvaloniaPropertyChangedEventArgs change)
    {
        base.OnPropertyChanged(change);
        if (change.Property != ShopProperty)
            return;
        // Without this a replaced scroller would go on redrawing the row and keep it alive.
        change.GetOldValue<CharacterScroller?>()?.Moved -= InvalidateVisual;
        Shop?.Moved += InvalidateVisual;
    }

    protected override void OnDragged(float right, float down) => Shop?.Drag(right);

    protected override void OnLetGo() => Shop?.LetGo();

    protected override bool OnKey(Key key, bool isDown)
    {
        if (isDown && key == Key.Left)
            Shop?.Previous();
        if (isDown && key == Key.Right)
            Shop?.Next();
        // True for the release of an arrow key too, though only the press moves the row.
        return key is Key.Left or Key.Right;
    }

    protected override void Draw(Painter painter)
    {
        painter.Sky(Night);
        // Without a shop only the sky is drawn.
        var characters = Shop?.listCharacter ?? [];
        // Enlarged characters wait for the second pass, so that they cover their neighbours. A
        // scale of exactly 1 belongs to this one.
        for (var i = 0; i < characters.Count; i++)
            if (characters[i].Scale <= 1)
                Draw(painter, characters[i]);
        for (var i = 0; i < characters.Count; i++)
            if (characters[i].Scale > 1)
                Draw(painter, characters[i]);
    }

    void Draw(Painter painter, CharacterInfo character)
    {
        var look = character.Look;
        var foot = character.Position;
        var scale = character.Scale;
        // Haze falls as the character grows: 0.5 at scale 1, none at 1.5.
        DrawStair(
            painter,
            foot,
            new Vector3(7, 1.1f, 4.5f) * scale,
            look.stairMesh with
            {
                Drop = 4 * look.stairMesh.Drop * scale,
            },
            look.material,
            haze: 1.5f - scale
        );
        painter.Disc(foot, BallWidth * 0.36f * scale, Paint.Ink900.Faint(0.32f));
        // At scale 1 this is 3.08 above the foot, slightly more than half the ball's width.
        var centre = foot + Vector3.UnitY * BallWidth * 0.55f * scale;
        // Half a turn shows as a look to either side: a face that runs over the edge of the ball seems a fault of the drawing.
        var turn = 48 * MathF.Sin(float.DegreesToRadians(2 * character.Angle));
        // An Angle of 45 turns the face by 48 degrees, 90 by none and 135 by -48.
        DrawCharacter(painter, look, centre, new(BallWidth * scale), turn, tint: character.IsUnlocked ? default : Paint.Ink950.Faint(0.4f));
        // Comes last, so that the lock lies over the darkened ball.
        if (!character.IsUnlocked)
            painter.Sprite(Art("S.Lock", 72), centre, new(2.4f * scale), tilt: 8, shift: new(2.2f * scale));
    }
}
