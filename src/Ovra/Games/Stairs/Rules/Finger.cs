namespace Ovra.Games.Stairs.Rules;

/// <summary>
/// The finger that steers. The ball follows it at its own speed at most; a mouse moves in jerks and a key not at all. So both lead
/// a finger that moves evenly: the ball then goes as far as the mouse went, or as long as the key is held.
/// </summary>
public sealed class Finger
{
    /// <summary>Widths of the view in a step: about what the ball covers on the screen.</summary>
    internal const float Pace = 0.015f;

    /// <summary>A wild swipe takes the ball no further than this.</summary>
    const float MostBehind = 0.36f;

    float behind;

    public bool HoldsLeft { get; set; }
    public bool HoldsRight { get; set; }

    /// <summary>In widths of the view.</summary>
    public float X { get; private set; }

    public void Drag(float right) => behind = Math.Clamp(behind + right, -MostBehind, MostBehind);

    public void Lift()
    {
        HoldsLeft = false;
        HoldsRight = false;
        behind = 0;
    }

    internal void Step()
    {
        if (HoldsLeft != HoldsRight)
            behind = HoldsLeft ? -Pace : Pace;
        // The ball would not notice less, and it would be lost.
        if (Math.Abs(behind) < Pace * 0.4f)
            return;
        var step = Math.Clamp(behind, -Pace, Pace);
        X += step;
        behind -= step;
    }
}
