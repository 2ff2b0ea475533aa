/*
 * Paints the valley from back to front, with scenery placed once per view and the creature slotted
 * in by distance. Each Stepped of the bound ARController runs Show, which copies the world's
 * camera, adds the tremor and asks for a redraw. Drags and arrow keys go the other way, to the
 * controller's Hand, and do nothing when a real gyroscope turns the view.
 */
using System.Numerics;
using Avalonia;
using Avalonia.Input;
using Avalonia.Media;
using Ovra.Design.Space;

namespace Ovra.Events.Creature;

/// <summary>A valley at night all around the camera, and the creature in it.</summary>
public sealed class ValleyView : SpaceView
{
    public static readonly StyledProperty<ARController?> SceneProperty = AvaloniaProperty.Register<ValleyView, ARController?>(
        nameof(Scene)
    );

    static readonly Sky Night = new(Paint.Ink950, Paint.Ink700, 0.5f);
    static readonly Color Meadow = Paint.Rgb(0x1D1768),
        Pine = Paint.Rgb(0x14555F),
        LitPine = Paint.Rgb(0x1F8F7A);

    /// <summary>
    /// The arguments are count, nearest and farthest distance, then smallest and largest size.
    /// Equal distances, as for the stars, put everything on one circle.
    /// </summary>
    readonly (Vector3 Place, float Size)[] stars = Scatter(110, 300, 300, 0.5f, 1.1f),
        mountains = Scatter(26, 150, 200, 22, 52),
        pines = Scatter(70, 34, 80, 6, 11),
        tufts = Scatter(150, 5, 30, 0.2f, 0.5f);
    /// <summary>
    /// A copy, so that the tremor stays in the picture and does not disturb the camera with which
    /// the world tests what is being looked at.
    /// </summary>
    readonly Camera shaken = new();
    readonly Random tremor = new(1);

    public ARController? Scene
    {
        get => GetValue(SceneProperty);
        set => SetValue(SceneProperty, value);
    }

    /// <summary>
    /// Draw uses Scene without a null check, so it relies on there being no camera while there is
    /// no scene.
    /// </summary>
    protected override Camera? Camera => Scene == null ? null : shaken;

    /// <summary>The same places all round each time, the farthest first.</summary>
    static (Vector3, float)[] Scatter(int count, float near, float far, float small, float large)
    {
        // Seeding with the count makes the layout repeatable, but changing a count also reshuffles
        // that whole group.
        var random = new Random(count);
        // Each thing gets its own slice of the circle and a random spot within it, which avoids
        // large gaps: 26 mountains have slices of about 13.8 degrees. Farthest first matters
        // because later shapes are painted over earlier ones.
        return
        [
            .. Enumerable
                .Range(0, count)
                .Select(i =>
                    (
                        Place: Towards(360f * (i + random.NextSingle()) / count) * float.Lerp(near, far, random.NextSingle()),
                        float.Lerp(small, large, random.NextSingle())
                    )
                )
                .OrderByDescending(thing => thing.Place.Length()),
        ];
    }

    static Vector3 Towards(float degrees) => Vector3.Transform(Vector3.UnitZ, Camera.Euler(0, degrees, 0));

    protected override void OnPropertyChanged(AvaloniaPropertyChangedEventArgs change)
    {
        base.OnPropertyChanged(change);
        if (change.Property != SceneProperty)
            return;
        // The old scene has to let go first, or its steps would go on calling Show and it would
        // keep this view referenced.
        change.GetOldValue<ARController?>()?.Stepped -= Show;
        Scene?.Stepped += Show;
        Show();
    }

    void Show()
    {
        if (Scene is not { World.Camera: var camera })
            return;
        shaken.Position = camera.Position;
        shaken.Rotation = camera.Rotation;
        shaken.Focal = camera.Focal;
        // At full Quake the middle lies between 0.494 and 0.506; at 0 it rests at exactly 0.5.
        shaken.Middle = 0.5f + Scene.Creature.Quake * (tremor.NextSingle() - 0.5f) * 0.012f;
        InvalidateVisual();
    }

    protected override void OnDragged(float right, float down) => Scene?.Hand?.Drag(right, down);

    /// <summary>
    /// Hand turns the view by Keys at every update, so a direction left set would keep it turning.
    /// </summary>
    protected override void OnLeftAlone() => Scene?.Hand?.Keys = default;

    protected override bool OnKey(Key key, bool isDown)
    {
        if (Scene?.Hand is not { } hand || key is not (Key.Left or Key.Right or Key.Up or Key.Down))
            return false;
        // Down and right are positive, as Keys expects. A release gives 0 for its own axis and
        // leaves the other as it was.
        var way =
            !isDown ? 0
            : key is Key.Left or Key.Up ? -1
            : 1;
        hand.Keys = key is Key.Left or Key.Right ? hand.Keys with { X = way } : hand.Keys with { Y = way };
        return true;
    }

    protected override void Draw(Painter painter)
    {
        painter.Sky(Night);
        // Multiplication and remainder go from left to right, so heights run from 50 to 429 in
        // scattered order: star 11 gives 407 % 380 = 27, hence 77.
        for (var i = 0; i < stars.Length; i++)
            painter.Dot(stars[i].Place with { Y = 50 + i * 37 % 380 }, stars[i].Size, Paint.Lilac100);
        painter.Dot(new(20, 140, 300), 36, Paint.Mango, line: 10);
        painter.Facet(Meadow, new(-900, 0, -900), new(900, 0, -900), new(900, 0, 900), new(-900, 0, 900));
        foreach (var (place, size) in mountains)
            painter.Pyramid(place, size * 1.1f, size, Paint.Ink900, Paint.Ink800);
        foreach (var (place, size) in pines)
        {
            // Pines stand 34 to 80 away, so this runs from about 0.06 to 0.71 and blends the far
            // ones more into the dark.
            var haze = (place.Length() - 30) / 70;
            // The tiers overlap and narrow upwards: for size 10 they start at 0, 2.4 and 4.8, each
            // 5.2 high, so the top one ends at 10.
            for (var tier = 0; tier < 3; tier++)
                painter.Pyramid(
                    place with
                    {
                        Y = size * 0.24f * tier,
                    },
                    size * (0.27f - 0.06f * tier),
                    size * 0.52f,
                    Pine.Mix(Paint.Ink800, haze),
                    LitPine.Mix(Paint.Ink800, haze)
                );
        }

        var creature = Scene!.Creature;
        // Starting as drawn while the creature is hidden keeps both calls below from painting it.
        var isDrawn = !Scene.Visibility.creature;
        foreach (var (place, size) in tufts)
        {
            // Tufts come farthest first, so the creature goes in just before the first one nearer
            // than itself. At distance 17, tufts beyond 17 end up behind it and the rest in front;
            // if none is nearer, it is drawn after the loop.
            if (!isDrawn && place.Length() < creature.Position.Length())
                DrawCreature(painter, creature);
            isDrawn |= place.Length() < creature.Position.Length();
            painter.Pyramid(place, size * 0.5f, size, Pine, LitPine);
        }
        if (!isDrawn)
            DrawCreature(painter, creature);
    }

    /// <summary>
    /// The body is lowest and upright when Sway is 0, at whole strides, which is also when Tread
    /// plays the step. Between them it rises by up to 0.4 and leans up to 5 degrees, to alternate
    /// sides.
    /// </summary>
    void DrawCreature(Painter painter, CreatureAnimator creature)
    {
        // It ducks as it comes upon the camera, so that its jaws are the last thing to see.
        var middle = CreatureAnimator.Height * float.Lerp(0.25f, 0.46f, Curves.Share(creature.Position.Length() - 4, 10));
        painter.Disc(creature.Position, 3.8f, Paint.Ink950.Faint(0.6f));
        painter.Sprite(
            Art(creature.IsRoaring ? "Creature.Roaring" : "Creature.Lurking", 640),
            creature.Position with
            {
                Y = middle + 0.4f * Math.Abs(creature.Sway),
            },
            new(CreatureAnimator.Height * (creature.IsRoaring ? 1.08f : 1)),
            tilt: 5 * creature.Sway
        );
    }
}
