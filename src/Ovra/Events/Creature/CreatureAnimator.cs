using System.Numerics;
using Ovra.Design.Space;

namespace Ovra.Events.Creature;

/// <summary>The creature's part: it stamps about until it is seen, roars and comes closer, and attacks when it is seen again.</summary>
public sealed class CreatureAnimator(World world, creatureVis visibility, creatureAudioMng audio, endFrame end) : Node(world)
{
    public const float Height = 9;

    const float Far = 30,
        Close = 17,
        Upon = 4.5f,
        Stride = 0.7f;

    /// <summary>After so many seconds it no longer waits to be looked at.</summary>
    const float Patience = 25;

    /// <summary>To the right of and behind where the view begins.</summary>
    static readonly Vector3 Bearing = Vector3.Transform(Vector3.UnitZ, Camera.Euler(0, 110, 0));

    float strides;

    public bool CameraFindFirst { get; set; }
    public bool CameraFindSecond { get; set; }
    public bool IsRoaring { get; private set; }

    /// <summary>From -1 to 1: on which foot it stands.</summary>
    public float Sway => MathF.Sin(strides * MathF.PI);

    /// <summary>How much the ground shakes, from 1 down to 0.</summary>
    public float Quake { get; private set; }

    public bool IsHit(Vector3 from, Vector3 direction, float length) =>
        visibility.creature && Box.On(Position, new(7, Height, 7)).IsHit(from, direction, length);

    protected override void OnActivated()
    {
        Position = Bearing * Far;
        Start(Playing(new CameraEventTrigger(this)));
    }

    protected internal override void Update() => Quake = IsRoaring ? 1 : Quake * 0.88f;

    IEnumerator<float> Playing(CameraEventTrigger trigger)
    {
        yield return 1;
        visibility.ShowCreature();
        foreach (var wait in Stamping(() => CameraFindFirst, trigger.StartRoar))
            yield return wait;

        foreach (var wait in Roaring().Concat(Walking(Close, 4.8f, Stride)).Concat(Roaring()))
            yield return wait;
        foreach (var wait in Stamping(() => CameraFindSecond, trigger.StartAttack))
            yield return wait;

        audio.Attack();
        IsRoaring = true;
        foreach (var wait in Walking(Upon, 1.1f, Stride / 3))
            yield return wait;
        audio.Hit();
        end.EndFarme();
    }

    IEnumerable<float> Stamping(Func<bool> until, Action goOnAnyway)
    {
        for (var waited = 0f; !until(); waited += World.Step)
        {
            if (waited >= Patience)
                goOnAnyway();
            Tread(2 * Stride);
            yield return World.NextStep;
        }
    }

    IEnumerable<float> Roaring()
    {
        audio.Roar();
        IsRoaring = true;
        yield return 1.6f;
        IsRoaring = false;
    }

    IEnumerable<float> Walking(float distance, float time, float stride)
    {
        var from = Position;
        for (var gone = World.Step; gone < time; gone += World.Step)
        {
            Position = Vector3.Lerp(from, Bearing * distance, gone / time);
            Tread(stride);
            yield return World.NextStep;
        }
    }

    void Tread(float stride)
    {
        var before = (int)strides;
        strides += World.Step / stride;
        if ((int)strides == before)
            return;
        audio.Step();
        Quake = Math.Max(Quake, Close / Position.Length() / 2);
    }
}

/// <summary>Lets the creature's own animation move on to its next part.</summary>
public sealed class CameraEventTrigger(CreatureAnimator anim)
{
    public void StartRoar() => anim.CameraFindFirst = true;

    public void StartAttack() => anim.CameraFindSecond = true;
}
