/*
 * Holds the tables and numbers of the rules and fills them from the remote settings. SetGameType
 * calls initialiseVariablesFromServices, which has to run before PrepareGame, as that builds the
 * flight from these counts and tables. Whole and Real read single values and supply the fallback
 * where one is missing. Target is the exception: it is read from the settings anew each time.
 */
using Ovra.Design.Space;
using Ovra.Engine;
using static Ovra.Games.Stairs.Rules.MysteryBoxEventType;

namespace Ovra.Games.Stairs.Rules;

// The numbers that shape the game come with the remote settings. One that is missing there is 0, but a ball without its numbers
// could neither move nor die: it keeps those that it has.
public sealed partial class GameManager
{
    /// <summary>
    /// Each band starts where the one before it ends, and the last is open upwards, so from 80 on a
    /// score falls into exactly one band.
    /// </summary>
    static readonly MovingStairData[] movingStairData =
    [
        new(80, 250, -0.8f, 0.8f, 0.7f, 1.1f, 0.15f, [LerpType.EaseInOutQuad]),
        new(250, 600, -1.2f, 1.2f, 0.9f, 1.4f, 0.25f, [LerpType.Liner, LerpType.EaseInOutQuad]),
        new(600, int.MaxValue, -1.5f, 1.5f, 1, 1.8f, 0.35f, [LerpType.Liner, LerpType.EaseInOutQuad, LerpType.EaseInOutCubic]),
    ];

    int maxMbytesForPlayWithLifes,
        firstEmptyStairs,
        firstNormalStairs,
        minObstacleNumber,
        maxObstacleNumber,
        scoreToIncreaseObstacle;
    float stairScaleUpFactor,
        textMeshMovingUpSpeed,
        itemMovingSpeed,
        waterColorLerpTime;
    ItemData[] itemData = [];
    EventData[] mysteryBoxEventData = [];

    public float ReviveWaitTime { get; private set; }
    public int LifesAfterRevived { get; private set; }
    public float StairFadingTime { get; private set; }
    /// <summary>
    /// Counts the stairs that PrepareGame places from the pool; firstStair comes on top of these.
    /// </summary>
    public int StairsInPlay => firstEmptyStairs + firstNormalStairs;

    /// <summary>The megabytes that the prize takes.</summary>
    public int Target => TargetIn(config());

    /// <summary>
    /// Static, so that the target can be read from settings without a run at hand.
    /// </summary>
    public static int TargetIn(Json config) => Whole(config["score_to_get_bonus"]);

    public void initialiseVariablesFromServices()
    {
        var game = config();
        maxMbytesForPlayWithLifes = Whole(game["max_mb_per_life"]);

        var play = game["game_play_config"];
        ReviveWaitTime = Real(play["revive_wait_time"]);
        LifesAfterRevived = Whole(play["lifes_after_revived"]);
        firstEmptyStairs = Whole(play["first_empty_stairs"]);
        firstNormalStairs = Whole(play["first_normal_stairs"]);
        minObstacleNumber = Whole(play["min_obstacle_number"]);
        maxObstacleNumber = Whole(play["max_obstacle_number"]);
        // Update adds one obstacle for each full step: at score 130 with a step of 50, two more
        // than the minimum, up to the maximum. A step of 0 means no increase.
        scoreToIncreaseObstacle = Whole(play["score_to_increase_obstacle"]);
        StairFadingTime = Real(play["stair_fading_time"]);
        stairScaleUpFactor = Real(play["stair_scale_up_factor"]);
        textMeshMovingUpSpeed = Real(play["text_mesh_moving_up_speed"]);
        itemMovingSpeed = Real(play["item_moving_speed"]);
        waterColorLerpTime = Real(play["water_color_lerp_time"]);

        // Relies on GameType being set already, which SetGameType does before it calls this
        // method.
        var isPaid = GameType == GameType.ForMByte;
        var (paid, free) = (game["item_data_with_coins"], game["item_data_free_mode"]);
        // The order matters: DrawItem takes the first row that hits. In a free run coin and magnet
        // have chance 0, so they are not drawn whatever their score says.
        itemData = isPaid
            ?
            [
                Row(ItemType.Coin, paid["coin"]),
                Row(ItemType.Magnet, paid["magnet"]),
                Row(ItemType.Mystery_Box, paid["mystery_box"]),
                Row(ItemType.Heart, paid["heart"]),
            ]
            :
            [
                new(ItemType.Coin, 5, 0),
                new(ItemType.Magnet, 50, 0),
                Row(ItemType.Mystery_Box, free["mystery_box_free"]),
                Row(ItemType.Heart, free["heart_free"]),
            ];
        // The chances need not add up to 1, and in a paid run come to 1.2, because DrawEvent rolls
        // for each row in turn. The two events about coins are off in a free run, which holds
        // none.
        mysteryBoxEventData =
        [
            new(Fixed_Item_Position, 0.4f),
            new(Fill_Coin, isPaid ? 0.15f : 0),
            new(Maximum_Player_Speed, 0.25f),
            new(Collect_All_Coins, isPaid ? 0.1f : 0),
            new(Fill_Obstacle, 0.25f),
            new(Destroy_All_Obstacles, 0.05f),
        ];

        var player = game["player_config"];
        // The present value is handed in as the fallback, so a missing number leaves the ball as
        // it was.
        Player.maxMovingPoints = Whole(player["max_moving_points"], Player.maxMovingPoints);
        Player.minMovingPoints = Whole(player["min_moving_points"], Player.minMovingPoints);
        Player.scoreToDecreaseMovingPoints = Whole(player["score_to_decrease_moving_points"], Player.scoreToDecreaseMovingPoints);
        Player.movingPointsDecreaseAmount = Whole(player["moving_points_decrease_amount"], Player.movingPointsDecreaseAmount);
        Player.bouncingHeight = Real(player["bouncing_height"], Player.bouncingHeight);
        Player.swipeSpeed = Real(player["swipe_speed"], Player.swipeSpeed);
        Player.crazyModeTime = Real(player["crazy_mode_time"], Player.crazyModeTime);
        Player.flashingDelay = Real(player["flashing_delay"], Player.flashingDelay);
        Player.magnetTime = Real(player["magnet_time"], Player.magnetTime);
        // Comes last, when all the ball's numbers are in place.
        Player.PlayerPrepare();
    }

    static ItemData Row(ItemType kind, Json row) => new(kind, Whole(row["score_to_create"]), Real(row["frequency"]));

    /// <summary>
    /// What counts is whether the value exists: a 0 that is sent stays 0 and does not bring in the
    /// fallback.
    /// </summary>
    static int Whole(Json number, int otherwise = 0) => number.Exists ? (int)number.Whole : otherwise;

    static float Real(Json number, float otherwise = 0) => number.Exists ? (float)number.Number : otherwise;
}
