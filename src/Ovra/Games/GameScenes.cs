/*
 * Registers the games with the app: a factory for each scene, which builds the view with its
 * controller as DataContext, and for each kind of claim a function that makes its web request.
 * Register is the entry point and calls RegisterStairs and RegisterPlanets before it adds the
 * quiz. The two stairs scenes share one StairsServices, while the planet game and the quiz take
 * their services straight from the app.
 */
using Ovra.Engine;
using Ovra.Foundation.Bubbles;
using Ovra.Foundation.Navigation;
using Ovra.Games.Planets;
using Ovra.Games.Quiz;
using Ovra.Games.Stairs;
using Ovra.Games.Stairs.Leaderboard;
using Ovra.Games.Stairs.Menu;
using Ovra.Games.Stairs.Rules;
using Ovra.Games.Stairs.Shop;

namespace Ovra.Games;

/// <summary>The stairs with their character shop, the daily planet game, and the timed quiz on the goals for a better world.</summary>
static class GameScenes
{
    public static void Register(OvraApp app)
    {
        RegisterStairs(app);
        RegisterPlanets(app);
        app.Requests.Claims(UNQuizGameController.Level, level => app.Requests.Http.prepareQuizActivateBonus(level.Id));
        app.Scenes.Add(
            SceneNames.UNGame,
            scene => new QuizView
            {
                DataContext = new UNQuizGameController(scene, app.Requests, app.Texts, app.General, app.Navigation, app.Sounds, app.Log),
            }
        );
    }

    static void RegisterStairs(OvraApp app)
    {
        // Made by the first stairs scene that opens. A sign-out only drops this reference, so the
        // next scene gets a new instance while an open one keeps what it was given.
        StairsServices? made = null;
        StairsServices Services() => made ??= new(app.Requests, app.Texts, app.Store, app.Sounds, app.Navigation, app.Stage.Time);
        app.Session.SignedOut += () => made = null;
        app.Requests.Claims(UnreportedRun.Kind, run => RunFigures.Read(run.Content).AsEnd(app.Requests.Http));

        app.Scenes.Add(
            SceneNames.Gameplay,
            scene => new GameplayView { DataContext = Gameplay(scene, Services(), Random.Shared, new NoRewardedVideo()) }
        );
        app.Scenes.Add(SceneNames.Character, scene => new CharacterView { DataContext = new CharacterScroller(scene, Services()) });
    }

    static void RegisterPlanets(OvraApp app)
    {
        // The megabytes come from the content that FlightPrize kept, so this works without the
        // prize object.
        app.Requests.Claims(FlightPrize.Kind, flight => app.Requests.Http.prepareTSActivateReward(flight.Id, flight.Content["megabytes"]));
        app.Scenes.Add(
            SceneNames.TarvoSpace,
            scene => new PlanetGameView
            {
                DataContext = new TarvoSpace(scene, app.Requests, app.Texts, app.Store, app.Navigation, app.Sounds, app.Log),
            }
        );
        app.BubblePanels.Invite(
            HomeBubble.TarvoSpace,
            () => app.Texts.Page("TarvoSpace"),
            "tarvospace_bubble",
            "S.Rocket",
            app.Navigation.openTarvoSpace
        );
    }

    internal static GameplayScene Gameplay(Scene scene, StairsServices services, Random random, IRewardedVideo video)
    {
        // The config is read through a function, so the game sees the services' value at the time
        // it asks.
        var game = new GameManager(() => services.Config, random, video);
        // The type is set before PrepareGame, and reports and loop then share this one game.
        game.SetGameType(services.RestartType);
        game.PrepareGame();
        var reports = new RunReports(scene, services, game);
        var loop = new GameLoop(scene, services, game);
        return new(loop, new UIManager(scene, services, loop, reports), new LeaderBoardUiMangager(scene, services));
    }
}
