using Ovra.Design.Space;
using Ovra.Engine;
using Ovra.Games.Stairs.Look;
using Ovra.Games.Stairs.Menu;
using Ovra.Games.Stairs.Rules;

namespace Ovra.Games.Stairs;

/// <summary>Lets the game's world step with the frames, from the start of a run until the ball has fallen, and plays its sounds.</summary>
public sealed class GameLoop(Scene scene, StairsServices services, GameManager game) : Controller(scene)
{
    const float Aftermath = 3,
        MusicDelay = 0.5f,
        LiftTime = 0.6f;

    IDisposable? frames;
    float sinceEnd,
        lift = 1;

    /// <summary>The world has moved on by so many seconds.</summary>
    public event Action<float>? Stepped;

    public GameManager Game => game;
    public Character Character { get; } = Character.All[services.SelectedCharacter];

    /// <summary>1 while the menu covers the lower part of the view and the world stands above it, 0 in a run.</summary>
    public float Lift => Curves.Ease(LerpType.EaseInOutQuad, lift);

    /// <summary>The player looks elsewhere: a run waits, as it does on a phone.</summary>
    public bool IsLeftAlone
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            game.Player.Finger.Lift();
            if (game.GameState != GameState.Playing)
                return;
            if (value)
            {
                StopBackgroundMusic(0);
                Rest();
            }
            else
            {
                StartBackgroundMusic(0);
                Wake();
            }
        }
    }

    protected override void OnOpen()
    {
        game.Sounded += services.Sounds.Play;
        game.GameStateChanged += state =>
        {
            if (state == GameState.Playing)
                StartBackgroundMusic(MusicDelay);
            else
                StopBackgroundMusic(MusicDelay);
            Wake();
        };
    }

    protected override void OnClose()
    {
        Rest();
        services.Sounds.StopMusic();
    }

    void StartBackgroundMusic(float delay) =>
        RunTaskAfterDelay(
            delay,
            () =>
            {
                if (game.GameState == GameState.Playing && !IsLeftAlone)
                    services.Sounds.StartMusic();
            }
        );

    void StopBackgroundMusic(float delay) =>
        RunTaskAfterDelay(
            delay,
            () =>
            {
                if (game.GameState != GameState.Playing || IsLeftAlone)
                    services.Sounds.StopMusic();
            }
        );

    void Wake()
    {
        sinceEnd = 0;
        if (!Scene.IsClosed)
            frames ??= Scene.Frames.Each(Advance);
    }

    void Rest()
    {
        frames?.Dispose();
        frames = null;
    }

    internal bool IsResting => frames == null;

    internal void Advance(double seconds)
    {
        var isPlaying = game.GameState == GameState.Playing;
        if (IsResting)
            return;
        // Nobody can steer under a panel, or under a phone that lies over the app.
        if (isPlaying && (IsLeftAlone || Scene.Stage.IsCovered))
        {
            game.Player.Finger.Lift();
            return;
        }
        var gone = game.World.Advance(seconds) * World.Step;
        if (gone == 0)
            return;
        if (!isPlaying)
            sinceEnd += gone;
        if (isPlaying)
            lift = Math.Max(0, lift - gone / LiftTime);
        else if (game.GameState == GameState.GameOver && sinceEnd > UIManager.MenuDelay)
            lift = Math.Min(1, lift + gone / LiftTime);
        Stepped?.Invoke(gone);
        if (sinceEnd >= Aftermath)
            Rest();
    }
}
