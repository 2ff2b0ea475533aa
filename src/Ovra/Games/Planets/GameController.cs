using CommunityToolkit.Mvvm.ComponentModel;
using Ovra.Engine;
using Ovra.Foundation.Sound;
using Ovra.Foundation.Texts;

namespace Ovra.Games.Planets;

/// <summary>Where a flight stands: the planets, the height that the rocket heads for, and the tab that tells what to do.</summary>
public sealed partial class GameController : Controller
{
    public const int LastLevel = 3;

    /// <summary>The height at which the rocket waits in each level.</summary>
    public static IReadOnlyList<double> Heights { get; } = [2, 7, 13.5];

    readonly PageTexts texts;
    readonly Sounds sounds;
    readonly Action<Planet> pick;

    public GameController(Scene scene, PageTexts texts, Sounds sounds, Action<Planet> pick)
        : base(scene)
    {
        this.texts = texts;
        this.sounds = sounds;
        this.pick = pick;
        allLevelsList =
        [
            .. Enumerable
                .Range(1, LastLevel)
                .Select(level => Enumerable.Range(0, 4).Select(position => new Planet(level, position, PlanetPress)).ToArray()),
        ];
    }

    public IReadOnlyList<IReadOnlyList<Planet>> allLevelsList { get; }

    [ObservableProperty]
    public partial bool IsFlying { get; private set; }

    [ObservableProperty]
    public partial int LevelNr { get; private set; } = 1;

    [ObservableProperty]
    public partial string LevelDescription { get; private set; } = "";

    /// <summary>The tab is out of the way.</summary>
    [ObservableProperty]
    public partial bool TabUp { get; private set; } = true;
    public double NiveliPos { get; private set; }

    [ObservableProperty]
    public partial bool userLost { get; private set; }

    /// <summary>The prize is in, and the rocket leaves the picture.</summary>
    [ObservableProperty]
    public partial bool HasWon { get; private set; }

    /// <summary>The seconds until the rocket sets off for the next level; 0 while it is not about to.</summary>
    public int SecondsToLaunch { get; private set; }

    public void Launch()
    {
        IsFlying = true;
        Enter(1);
    }

    void Enter(int level)
    {
        LevelNr = level;
        NiveliPos = Heights[level - 1];
        LevelDescription = texts[$"tarvospace_level_{level}_instructions"];
        TabUp = false;
        sounds.Play(Effect.Launch);
        AllowPick();
    }

    void AllowPick()
    {
        foreach (var planet in allLevelsList[LevelNr - 1])
            planet.CanBePicked = planet.Option != null;
    }

    /// <summary>The pick has had no answer. It may have been taken all the same, so no other planet can be picked in its place.</summary>
    public void PickAgain(Planet planet)
    {
        planet.PlanetPressed = false;
        planet.CanBePicked = true;
    }

    public void PlanetPress(Planet planet)
    {
        if (!planet.CanBePicked)
            return;
        foreach (var each in allLevelsList[LevelNr - 1])
            each.CanBePicked = false;
        planet.PlanetPressed = true;
        sounds.Play(Effect.Button);
        pick(planet);
    }

    /// <param name="Level">The one that has just been played.</param>
    public void SetLevel(int Level)
    {
        TabUp = true;
        if (userLost)
            sounds.Play(Effect.Attack);
        else if (Level is >= 1 and < LastLevel)
            _ = Run(() => WaitForExplodeAnim(Level));
    }

    async Task WaitForExplodeAnim(int NiveliAktual)
    {
        await Wait(1);
        for (SecondsToLaunch = 3; SecondsToLaunch > 0; SecondsToLaunch--)
        {
            sounds.Play(Effect.Score);
            await Wait(1);
        }
        Enter(NiveliAktual + 1);
    }

    public void Lose()
    {
        userLost = true;
        TabUp = true;
        sounds.Play(Effect.Roar);
    }

    public void FlyOff()
    {
        HasWon = true;
        TabUp = true;
        sounds.Play(Effect.Launch);
    }
}
