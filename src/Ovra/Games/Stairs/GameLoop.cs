using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Engine;
using Ovra.Games.Space;

namespace Ovra.Games.Stairs;

/// <summary>Lets the game's world step with the frames, from the start of a run until the ball has fallen, and plays its sounds.</summary>
public sealed partial class GameLoop(Scene scene, StairsServices services, GameManager game) : Controller(scene)
{
    const float Aftermath = 3, MusicDelay = 0.5f, LiftTime = 0.6f;

    IDisposable? frames;
    float sinceEnd, lift = 1;
    bool wasInterrupted;

    /// <summary>The world has moved on by so many seconds.</summary>
    public event Action<float>? Stepped;

    public GameManager Game => game;
    public Character Character { get; } = Character.All[services.SelectedCharacter];

    /// <summary>1 while the menu covers the lower part of the view and the world stands above it, 0 in a run.</summary>
    public float Lift => Curves.Ease(LerpType.EaseInOutQuad, lift);

    [ObservableProperty] public partial bool IsPaused { get; set; }

    protected override void OnOpen()
    {
        game.Sounded += services.Sounds.Play;
        game.GameStateChanged += state =>
        {
            if (state == GameState.Playing) StartBackgroundMusic(MusicDelay);
            else StopBackgroundMusic(MusicDelay);
            Wake();
        };
    }

    protected override void OnClose()
    {
        Rest();
        services.Sounds.StopMusic();
    }

    [RelayCommand] public void Pause() => IsPaused |= game.GameState == GameState.Playing;

    [RelayCommand] void Resume() => IsPaused = false;

    partial void OnIsPausedChanged(bool value)
    {
        game.Player.Finger.Lift();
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

    void StartBackgroundMusic(float delay) => After(delay, () => { if (game.GameState == GameState.Playing && !IsPaused) services.Sounds.StartMusic(); });

    void StopBackgroundMusic(float delay) => After(delay, () => { if (game.GameState != GameState.Playing || IsPaused) services.Sounds.StopMusic(); });

    void Wake()
    {
        sinceEnd = 0;
        if (!Scene.IsClosed) frames ??= Scene.Frames.Each(Advance);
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
        if (IsResting || isPlaying && IsCovered()) return;
        var gone = game.World.Advance(seconds) * World.Step;
        if (gone == 0) return;
        if (!isPlaying) sinceEnd += gone;
        if (isPlaying) lift = Math.Max(0, lift - gone / LiftTime);
        else if (game.GameState == GameState.GameOver && sinceEnd > UIManager.MenuDelay) lift = Math.Min(1, lift + gone / LiftTime);
        Stepped?.Invoke(gone);
        if (sinceEnd >= Aftermath) Rest();
    }

    /// <summary>Nobody can steer under a panel: the run waits, and after an error until the player is ready again.</summary>
    bool IsCovered()
    {
        var requests = services.Requests;
        var isInterrupted = requests.IsExplaining;
        if (wasInterrupted && !isInterrupted) Pause();
        wasInterrupted = isInterrupted;
        return isInterrupted || IsPaused || requests.Loading.IsShown;
    }
}
