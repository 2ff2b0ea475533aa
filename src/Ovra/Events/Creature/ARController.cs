/*
 * Wires the nodes of the creature scene to one World, which advances with the frames subscribed to
 * in OnOpen. Each frame that moves the world on recomputes the side markers and the drag hint,
 * then raises Stepped, on which the views redraw. The creature's script ends by calling EndFarme,
 * which schedules the return to the events scene; Advance then drops the frame subscription.
 */
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Design.Space;
using Ovra.Engine;
using Ovra.Foundation.Navigation;
using Ovra.Foundation.Sound;
using Ovra.Platform;

namespace Ovra.Events.Creature;

/// <summary>Puts the creature's scene together and lets it run until its last picture.</summary>
public sealed partial class ARController : Controller
{
    IDisposable? frames;

    /// <param name="gyroscope">Without one, the view is turned by hand.</param>
    public ARController(Scene scene, Sounds sounds, IGyroscope? gyroscope, Random random)
        : base(scene)
    {
        Visibility = new();
        End = new(scene, sounds);
        Creature = new(World, Visibility, new creatureAudioMng(sounds, random), End);
        var camera = new GyroCameraControl(World) { gyro = gyroscope };
        // Subscribed before Activate, because the camera control raises this while it is being
        // activated with no gyroscope.
        camera.OnGyroIsNotSupported += () =>
        {
            camera.gyro = Hand = new(World);
            Hand.Activate();
        };
        camera.Activate();
        Mask = new(World, camera.gyro!);
        foreach (var node in (Node[])[Mask, new playerRaycast(Creature), Creature])
            node.Activate();
    }

    /// <summary>The world has moved on.</summary>
    public event Action? Stepped;

    public World World { get; } = new();
    public CreatureAnimator Creature { get; }
    public creatureVis Visibility { get; }
    public endFrame End { get; }
    public gyroCntrl Mask { get; }
    public DraggedGyroscope? Hand { get; private set; }

    /// <summary>The creature is out of sight, on that side.</summary>
    [ObservableProperty]
    public partial bool IsToTheLeft { get; private set; }

    [ObservableProperty]
    public partial bool IsToTheRight { get; private set; }

    /// <summary>Until the view has been turned for the first time.</summary>
    [ObservableProperty]
    public partial bool ShowsDragHint { get; private set; }

    protected override void OnOpen() => frames = Scene.Frames.Each(Advance);

    protected override void OnClose() => frames?.Dispose();

    protected override bool OnBack()
    {
        GoBack();
        return true;
    }

    [RelayCommand]
    public void GoBack() => Scene.Stage.Load(SceneNames.Events);

    internal void Advance(double seconds)
    {
        // Zero means that the world did not move in this frame, so nothing needs recomputing or
        // redrawing.
        if (World.Advance(seconds) == 0)
            return;
        var seen = World.Camera.Sees(Creature.Position);
        // The limit widens with distance: at Z 20 the creature may be 5 to either side. Behind the
        // camera Z is negative, so any X counts as out of sight, and exactly 0 points to the
        // right.
        var isOutOfSight = Math.Abs(seen.X) > seen.Z * 0.25f && !End.showEndFrame;
        IsToTheLeft = isOutOfSight && seen.X < 0;
        IsToTheRight = isOutOfSight && seen.X >= 0;
        ShowsDragHint = Hand is { WasUsed: false } && !End.showEndFrame;
        Stepped?.Invoke();
        // The script can end inside World.Advance above, so the views still get one last Stepped
        // before the frames stop.
        if (End.showEndFrame)
            frames?.Dispose();
    }
}

/// <summary>The last picture: a cracked screen.</summary>
public sealed partial class endFrame(Scene scene, Sounds sounds) : Controller(scene)
{
    [ObservableProperty]
    public partial bool showEndFrame { get; private set; }

    public void EndFarme()
    {
        showEndFrame = true;
        sounds.Play(Effect.End);
        RunTaskAfterDelay(4, () => Scene.Stage.Load(SceneNames.Events));
    }
}

/// <summary>The creature and the viewfinder appear together.</summary>
public sealed partial class creatureVis : ObservableObject
{
    [ObservableProperty]
    public partial bool creature { get; private set; }

    [ObservableProperty]
    public partial bool ARcanvas { get; private set; }

    /// <summary>
    /// Until this runs, IsHit refuses every ray, so looking towards the hidden creature does not
    /// set off its roar.
    /// </summary>
    public void ShowCreature() => creature = ARcanvas = true;
}

public sealed class creatureAudioMng(Sounds sounds, Random random)
{
    static readonly Effect[] stepClips = [Effect.Step, Effect.Stomp];

    public void Roar() => sounds.Play(Effect.Roar);

    public void Attack() => sounds.Play(Effect.Attack);

    public void Hit() => sounds.Play(Effect.Hit);

    public void Step() => sounds.Play(stepClips[random.Next(stepClips.Length)]);
}
