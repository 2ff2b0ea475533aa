using Ovra.Engine;
using Ovra.Games.Stairs.Leaderboard;
using Ovra.Games.Stairs.Menu;
using Ovra.Games.Stairs.Rules;
using Ovra.Games.Stairs.Shop;

namespace Ovra.Games.Stairs;

/// <summary>The stairs game and its character shop.</summary>
static class StairsScenes
{
    public static void Register(OvraApp app)
    {
        StairsServices? made = null;
        StairsServices Services() => made ??= new(app.Requests, app.Texts, app.Store, app.Sounds, app.Navigation, app.Stage.Time);
        app.Session.SignedOut += () => made = null;

        app.Scenes.Add(
            "Gameplay",
            scene => new GameplayView { DataContext = Gameplay(scene, Services(), Random.Shared, new NoRewardedVideo()) }
        );
        app.Scenes.Add("Character", scene => new CharacterView { DataContext = new CharacterScroller(scene, Services()) });
    }

    internal static GameplayScene Gameplay(Scene scene, StairsServices services, Random random, IRewardedVideo video)
    {
        var game = new GameManager(() => services.Config, random, video);
        game.SetGameType(services.RestartType);
        game.PrepareGame();
        var reports = new RunReports(scene, services, game);
        var loop = new GameLoop(scene, services, game);
        return new(loop, new UIManager(scene, services, loop, reports), new LeaderBoardUiMangager(scene, services));
    }
}

/// <summary>The areas of the game's screen.</summary>
public sealed record GameplayScene(GameLoop Loop, UIManager Menu, LeaderBoardUiMangager Boards);

/// <summary>Opens the game with a run that starts by itself, of the kind that has just been asked for again.</summary>
public sealed record RestartOpening;
