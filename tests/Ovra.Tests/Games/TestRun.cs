/*
 * Sets up the stairs game for tests and drives it by hand. Prepared builds a game from a tuning, a
 * kind of run, a seed and a video; Started sets it going; Steps then ticks its world, with an
 * optional callback that steers. The other helpers read what stands on a stair. Started returns
 * the game so that calls can be chained, and it has to come after Prepared, which lays the stairs.
 */
using Ovra.Engine;
using Ovra.Games.Stairs.Rules;
using Ovra.Operator;

namespace Ovra.Tests.Games;

/// <summary>A run of the stairs game without a screen.</summary>
static class TestRun
{
    /// <summary>Bare stairs of which none slides: a test puts there what it wants met.</summary>
    const string Plain = """
        {"max_mb_per_life":50,"score_to_get_bonus":500,
         "game_play_config":{"lifes_after_revived":1,"first_empty_stairs":15,"first_normal_stairs":0,"min_obstacle_number":0,"max_obstacle_number":0,
            "stair_fading_time":1,"text_mesh_moving_up_speed":7,"item_moving_speed":7},
         "player_config":{"max_moving_points":32,"min_moving_points":18,"score_to_decrease_moving_points":200,"moving_points_decrease_amount":2,
            "bouncing_height":6,"swipe_speed":12,"crazy_mode_time":5,"flashing_delay":0.05,"magnet_time":10},
         "item_data_with_coins":{"coin":{},"magnet":{},"mystery_box":{},"heart":{}}}
        """;

    /// <summary>
    /// Steps from one landing to the next under the bare tuning: max_moving_points plus one. It
    /// holds below 200 points; from there on jumps get shorter.
    /// </summary>
    public const int Jump = 33;

    /// <summary>The tuning that the local operator gives out.</summary>
    public static Json Offered()
    {
        // Reads the tuning embedded in the operator's assembly. Should the resource be renamed,
        // the stream is null and the reader throws here.
        using var file = new StreamReader(
            typeof(LocalOperator).Assembly.GetManifestResourceStream("Ovra.Operator.Configuration.Settings.config.stairs.json")!
        );
        return Json.Read(file.ReadToEnd())["config"]["game"];
    }

    public static GameManager Prepared(
        Action<Json>? tune = null,
        Json? config = null,
        GameType kind = GameType.ForMByte,
        int seed = 1,
        IRewardedVideo? video = null
    )
    {
        // The text is read anew for each game, so what tune changes in it cannot reach another
        // test. tune has to run before PrepareGame uses the values.
        config ??= Json.Read(Plain);
        tune?.Invoke(config);
        var game = new GameManager(() => config, new Random(seed), video ?? new NoRewardedVideo());
        game.SetGameType(kind);
        game.PrepareGame();
        return game;
    }

    public static GameManager Started(this GameManager game)
    {
        game.PlayingGame();
        return game;
    }

    /// <summary>
    /// Throws when the stair is not there yet or has already been left behind.
    /// </summary>
    public static StairController Stair(this GameManager game, int number) =>
        game.listStairControl.Active.Single(stair => stair.Number == number);

    public static void Steps(this GameManager game, int count, Action<GameManager>? steer = null)
    {
        for (var i = 0; i < count; i++)
        {
            // Steering comes before the tick, so a callback sees the result of the step before and
            // acts on the coming one.
            steer?.Invoke(game);
            game.World.Tick();
        }
    }

    /// <summary>The next stair at the top, once it is filled.</summary>
    public static StairController NewStair(this GameManager game)
    {
        game.CreateNextStair();
        // A new stair is not filled at once; these steps give it the time.
        game.Steps(8);
        return game.listStairControl.Active.MaxBy(stair => stair.Number)!;
    }

    /// <summary>
    /// Lists items in the order in which they stand among the children. Obstacles are another type
    /// and are left out.
    /// </summary>
    public static List<ItemType> Items(this StairController stair) =>
        [.. stair.Children.OfType<ItemController>().Select(item => item.ItemType)];

    public static int Obstacles(this StairController stair) => stair.Children.OfType<ObstacleController>().Count();

    public sealed class ReadyVideo : IRewardedVideo
    {
        public bool IsReady => true;

        public Task<bool> Show() => Task.FromResult(true);
    }
}
