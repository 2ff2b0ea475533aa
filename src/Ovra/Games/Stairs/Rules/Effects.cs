using System.Numerics;
using Avalonia.Media;
using Ovra.Design.Space;

namespace Ovra.Games.Stairs.Rules;

/// <summary>Something to look at for a moment, which then goes back to its pool.</summary>
public abstract class Passing(World world) : Node(world)
{
    float gone;

    protected float Duration { get; set; } = 0.55f;

    /// <summary>How much of its time is over, from 0 to 1.</summary>
    public float Share => Curves.Share(gone, Duration);

    protected override void OnActivated() => gone = 0;

    protected internal override void Update()
    {
        gone += World.Step;
        if (gone >= Duration)
            Deactivate();
    }
}

/// <summary>Bits that fly apart.</summary>
public sealed class Burst(World world, Color colour) : Passing(world)
{
    public Color Colour => colour;
}

/// <summary>The ring that spreads and fades where the ball has landed.</summary>
public sealed class FadingStairController(World world) : Passing(world)
{
    float endScale;

    public float Scale => float.Lerp(1, endScale, Share);

    public void FadingGround(float scaleFactor, float time)
    {
        endScale = scaleFactor;
        Duration = time;
    }
}

/// <summary>The points of a bonus, rising and fading.</summary>
public sealed class TextMeshController(World world) : Passing(world)
{
    const float Rise = 5;

    Vector3 start;

    public int BonusScore { get; private set; }

    public void SetScoreAndMoveUp(int bonusScore, float movingUpSpeed)
    {
        BonusScore = bonusScore;
        start = Position;
        Duration = movingUpSpeed > 0 ? Rise / movingUpSpeed : 0;
    }

    protected internal override void Update()
    {
        base.Update();
        Position = start + Vector3.UnitY * Rise * Share;
    }
}
