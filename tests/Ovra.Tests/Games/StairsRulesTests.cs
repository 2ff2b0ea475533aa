/*
 * Runs the rules of the stairs game step by step, without a screen, and checks what they leave
 * behind: positions, hearts, score, items and the state of the run. A test takes a prepared game
 * from TestRun, lays things on numbered stairs, starts the run and counts steps, 60 to the second.
 * On the bare tuning a jump takes 33 steps while the score is below 200, so the landings a test
 * expects shift with anything that changes the pace. Random draws come from a seeded generator, so
 * a run repeats itself.
 */
using System.Numerics;
using Ovra.Design.Space;
using Ovra.Engine;
using Ovra.Games.Stairs.Rules;
using Xunit;
using static Ovra.Games.Stairs.Rules.StairController;
using static Ovra.Tests.Games.TestRun;

namespace Ovra.Tests.Games;

public class StairsRulesTests
{
    // ---- the ball

    [Theory]
    [InlineData(0, 33)]
    [InlineData(200, 31)]
    [InlineData(1400, 19)]
    [InlineData(9000, 19)]
    public void Jumps_get_quicker_with_the_score(int score, int steps)
    {
        // With the bare tuning a jump takes 32 steps, less 2 for each full 200 points but not
        // below 18, plus one. A score of 200 gives 30 + 1 = 31, 1400 gives 32 - 14 + 1 = 19, and
        // 9000 stays at that floor.
        var game = Prepared();
        game.Score = score;
        // The first jump takes 33 steps whatever the score was set to; the new pace holds from the
        // first landing on.
        game.Started().Steps(Jump);
        Assert.Equal(game.Stair(1).Position, game.Player.CurrentStairPos);

        // One step short of the jump the ball must still belong to stair 1, which pins the length
        // exactly and not just as an upper limit.
        game.Steps(steps - 1);
        Assert.Equal(game.Stair(1).Position, game.Player.CurrentStairPos);
        game.Steps(1);
        Assert.Equal(game.Stair(2).Position, game.Player.CurrentStairPos);
        // Two landings have brought one point each.
        Assert.Equal(score + 2, game.Score);
    }

    [Fact]
    public void Bonuses_in_a_row_pay_more_and_more_and_a_plain_jump_starts_over()
    {
        // Stairs 1 to 10 carry a bonus, 11 is left plain to break the row, and 12 shows where the
        // counting starts again.
        var game = Prepared();
        foreach (var number in Enumerable.Range(1, 10).Append(12))
            game.CreateBonusScore(Center, game.Stair(number));
        // The 2 extra steps leave room for the tenth bonus to be taken. 65 points is what ten
        // landings at 1 point and bonuses rising from 1 to 10 come to: 10 + 55. It is below 200,
        // so the jumps keep their 33 steps.
        game.Started().Steps(10 * Jump + 2);
        Assert.Equal(1 + 64, game.Score);

        // Stair 11 pays 1 for the landing. Stair 12 pays 1 for the landing and 1 for the bonus,
        // where an unbroken row would have paid more.
        game.Steps(2 * Jump);
        Assert.Equal(1 + 64 + 1 + 2, game.Score);
    }

    [Fact]
    public void Spikes_cost_hearts_but_not_while_the_ball_flashes()
    {
        // The spikes on 1, 6 and 12 are to cost a heart each. The one on 2 is met while the ball
        // still flashes, and the one on 5 stands beside the ball's way.
        var game = Prepared();
        foreach (var number in (int[])[1, 2, 6, 12])
            game.CreateObstacle(Center, game.Stair(number));
        game.CreateObstacle(MiddleLeft, game.Stair(5));
        game.CreateHeart(Center, game.Stair(13));

        game.Started().Steps(2 * Jump + 5);
        // The spike that hurt is gone from stair 1, while the one met during the flashing costs
        // nothing and stays on stair 2.
        Assert.Equal((2, 0, 1), (game.Player.PlayerLifes, game.Stair(1).Obstacles(), game.Stair(2).Obstacles()));
        // Takes the ball to step 203, five steps after landing on stair 6: the spike beside it on
        // 5 cost nothing, the one on 6 did.
        game.Steps(4 * Jump);
        Assert.Equal(1, game.Player.PlayerLifes);
        // The last heart goes on stair 12, so the heart that waits on 13 is out of reach and the
        // count stays at 0.
        game.Steps(8 * Jump);
        Assert.Equal((0, GameState.GameOver, false), (game.Player.PlayerLifes, game.GameState, game.Player.IsWhole));
    }

    [Fact]
    public void A_heart_heals_up_to_three()
    {
        // The spike brings the hearts from 3 to 2, the first heart back to 3, and the second finds
        // nothing left to heal.
        var game = Prepared();
        game.CreateObstacle(Center, game.Stair(1));
        foreach (var number in (int[])[2, 3])
            game.CreateHeart(Center, game.Stair(number));
        game.Started().Steps(4 * Jump);
        Assert.Equal(3, game.Player.PlayerLifes);
        // The second heart is taken from its stair as well, although it adds nothing.
        Assert.Empty(game.listHeartControl.Active);
    }

    /// <summary>
    /// Places are 1 apart. A drag of 0.15 is worth about one of them, 0.3 to the left about two,
    /// and 0.004 so little that the ball stays within the tolerance of 0.15.
    /// </summary>
    [Theory]
    [InlineData(0.004f, 0)]
    [InlineData(0.15f, 1)]
    [InlineData(-0.3f, -2)]
    public void The_ball_goes_as_far_as_the_pointer_went(float drag, float places)
    {
        var game = Prepared().Started();
        game.Player.Finger.Drag(drag);
        game.Steps(Jump);
        Assert.Equal(places, game.Player.Position.X, 0.15f);
    }

    [Fact]
    public void A_slow_drag_moves_the_ball_along_without_jumps()
    {
        // Sixty drags of 0.0025 add up to 0.15, one place, or about 0.017 a step. The limit of
        // 0.07 leaves some room for catching up but none for a leap to the next place, and the
        // lower limit of 0 forbids moving back.
        var game = Prepared().Started();
        var before = 0f;
        game.Steps(
            60,
            _ =>
            {
                // The callback runs before its step, so this compares the positions that the two
                // steps before it left.
                Assert.InRange(game.Player.Position.X - before, 0, 0.07f);
                before = game.Player.Position.X;
                game.Player.Finger.Drag(0.0025f);
            }
        );
        Assert.Equal(1, before, 0.2f);
    }

    /// <summary>
    /// With no video ready a fall ends the run at once. With one, the run waits in Revive until it
    /// is told to go on.
    /// </summary>
    [Theory]
    [InlineData(false, GameState.GameOver)]
    [InlineData(true, GameState.Revive)]
    public void Landing_beside_the_stairs_ends_the_run_unless_a_video_gives_one_more_chance(bool isVideoReady, GameState state)
    {
        var game = Prepared(video: isVideoReady ? new ReadyVideo() : null).Started();
        game.Steps(Jump);
        game.Player.Finger.HoldsRight = true;
        // The ball misses stair 2, and the 60 further steps let it drop below -3. A fall takes no
        // heart: all 3 are still there.
        game.Steps(Jump + 60);
        Assert.Equal((state, 3), (game.GameState, game.Player.PlayerLifes));
        Assert.True(game.Player.Position.Y < -3);
        if (!isVideoReady)
            return;

        // The ball comes back on stair 2, the one it missed, flashing and with the 1 heart that
        // lifes_after_revived grants. The second fall ends the run although a video is still
        // ready, so the chance is given once.
        game.SetContinueGame();
        game.Steps(Jump);
        Assert.Equal((game.Stair(2).Position, 1, true), (game.Player.CurrentStairPos, game.Player.PlayerLifes, game.Player.isFlashing));
        game.Player.Finger.HoldsLeft = true;
        game.Steps(Jump);
        Assert.Equal(GameState.GameOver, game.GameState);
    }

    [Fact]
    public void A_magnet_pulls_in_the_coins_ahead_and_a_second_one_adds_no_time()
    {
        // The coin on stair 1 is passed before the first magnet is taken on 2, so just those on 3
        // and 8 are pulled in from the corner.
        var game = Prepared();
        foreach (var number in (int[])[2, 4])
            game.CreateMagnet(Center, game.Stair(number));
        foreach (var number in (int[])[1, 3, 8])
            game.CreateCoin(ConnerLeft, game.Stair(number));

        game.Started().Steps(9 * Jump);
        Assert.Equal(2, game.currentGameUserData.Collected);
        // Brings the total to 2 * 33 + 600 steps: the landing on stair 2 plus the 10 seconds of
        // magnet_time. Had the magnet on 4 started the time afresh, the mode would last until step
        // 732.
        game.Steps(2 * Jump + 600 - 9 * Jump);
        Assert.False(game.Player.IsOnMagnetMode);
    }

    // ---- the flight

    [Fact]
    public void The_flight_starts_empty_keeps_its_length_and_reports_every_fifty_points()
    {
        // The offered tuning is used here because the bare one would not show how a real run is
        // filled.
        var game = Prepared(config: Offered());
        var reported = new List<int>();
        // Dividing by 50 records which multiple was passed, so a report that is missed, doubled or
        // out of order shows up in the list.
        game.ReportIsDue += () => reported.Add(game.Score / 50);
        Assert.All([1, 2, 3], number => Assert.Empty(game.Stair(number).Children));
        Assert.All([4, game.StairsInPlay], number => Assert.Contains(ItemType.Bonus_Score, game.Stair(number).Items()));

        game.Started();
        // Stops short of 250, where a fifth report would fall due. The check of the state keeps
        // the loop from running forever should the ball be lost.
        while (game.Score < 235 && game.GameState == GameState.Playing)
            game.Steps(1, Autopilot.Steer);
        // Stairs are replaced as the ball climbs, yet the numbers in play stay without gaps and
        // their count stays the same. A lowest number above StairsInPlay proves that none of the
        // first stairs is left.
        var numbers = game.listStairControl.Active.Select(stair => stair.Number).Order().ToList();
        Assert.Equal(Enumerable.Range(numbers[0], game.StairsInPlay), numbers);
        Assert.True(numbers[0] > game.StairsInPlay);
        Assert.Equal([1, 2, 3, 4], reported);
    }

    /// <summary>
    /// The most a stair may carry is 1, plus 1 for each full 150 points, up to the allowed number:
    /// 149 gives 1 and 150 gives 2. At 900 that makes 7, cut to 3 by the tuning in one case and to
    /// 4 in the other, where one place has to stay open.
    /// </summary>
    [Theory]
    [InlineData(149, 3, 1)]
    [InlineData(150, 3, 2)]
    [InlineData(900, 3, 3)]
    [InlineData(900, 9, 4)]
    public void Obstacles_grow_with_the_score_and_always_leave_a_way(int score, int allowed, int most)
    {
        var game = Prepared(config =>
            {
                var play = config["game_play_config"];
                play["min_obstacle_number"] = 1;
                play["max_obstacle_number"] = allowed;
                play["score_to_increase_obstacle"] = 150;
            })
            .Started();
        // The score has to be in force for a step before the run is ended. Ending it keeps the
        // score still: making 60 stairs takes 60 * 8 = 480 steps, enough for a playing ball to
        // land more than a dozen times.
        game.Score = score;
        game.Steps(1);
        game.GameOver();
        game.Player.Deactivate();

        var stairs = Enumerable.Range(0, 60).Select(_ => game.NewStair()).ToList();
        Assert.Equal((0, most), (stairs.Min(stair => stair.Obstacles()), stairs.Max(stair => stair.Obstacles())));
        // As many different places as things means that no two things stand on the same spot.
        Assert.All(stairs, stair => Assert.Equal(stair.Children.Count, stair.Children.DistinctBy(thing => thing.LocalPosition).Count()));
    }

    /// <summary>
    /// Coins need a paid run and a score of at least 5. They stop once the run has brought 50 (now
    /// less before), and also at 500 in all, where this run has brought just 10. At either cap the
    /// stair gets no bonus either.
    /// </summary>
    [Theory]
    [InlineData(GameType.ForMByte, 4, 0, 0, "Bonus_Score")]
    [InlineData(GameType.ForMByte, 5, 0, 49, "Bonus_Score Coin")]
    [InlineData(GameType.ForMByte, 5, 0, 50, "")]
    [InlineData(GameType.ForMByte, 5, 490, 500, "")]
    [InlineData(GameType.FreePlay, 60, 0, 0, "Bonus_Score")]
    public void Coins_appear_in_paid_runs_from_their_score_on_and_up_to_the_caps(
        GameType kind,
        int score,
        int before,
        int now,
        string items
    )
    {
        // A frequency of 1 makes the one stair that is looked at enough to tell whether coins are
        // allowed.
        var game = Prepared(
            config => config["item_data_with_coins"]["coin"] = Json.Object(("score_to_create", 5), ("frequency", 1)),
            kind: kind
        );
        game.Score = score;
        game.currentGameUserData.initialMbytes = before;
        game.currentGameUserData.actualMbytes = now;
        Assert.Equal(items, string.Join(' ', game.NewStair().Items()));
    }

    [Fact]
    public void A_sliding_stair_swings_between_its_limits_with_what_stands_on_it()
    {
        // The run is not started: stairs slide all the same. The obstacle stands 2 to the right of
        // the stair's middle, so limits of -1 and 1.5 show as 1 and 3.5.
        var game = Prepared();
        var stair = game.Stair(5);
        game.CreateObstacle(ConnerRight, stair);
        stair.Move(1, -1, 1.5f, 2, LerpType.EaseInOutQuad);
        // A slide of no length and no distance has nothing to show; it must merely get through the
        // 300 steps without an exception.
        game.Stair(6).Move(1, 0, 0, 0, LerpType.Liner);

        var seen = new List<float>();
        game.Steps(300, _ => seen.Add(stair.Children[0].Position.X));
        Assert.Equal((1, 3.5f), (seen.Min(), seen.Max()));
    }

    [Fact]
    public void Without_numbers_for_the_ball_it_keeps_its_own()
    {
        // An empty player_config leaves the ball to its own values, which have to bring it to
        // stair 2, and no further, within 66 steps.
        var game = Prepared(config => config["player_config"] = Json.Object()).Started();
        game.Steps(2 * Jump);
        Assert.Equal((game.Stair(2).Position, 2), (game.Player.CurrentStairPos, game.Score));
    }

    [Fact]
    public void A_tuning_that_is_missing_altogether_breaks_nothing()
    {
        // Json.Missing is not null, so Prepared passes it on and does not put the bare tuning in
        // its place. The ball then stays where it began.
        var game = Prepared(config: Json.Missing).Started();
        game.Steps(200);
        Assert.Equal(Vector3.Zero, game.Player.CurrentStairPos);
    }

    // ---- mystery boxes

    [Theory]
    [InlineData(GameType.ForMByte, new[] { 0.645, 0.09, 0.1275, 0.038, 0.086, 0.013 })]
    [InlineData(GameType.FreePlay, new[] { 0.72, 0, 0.15, 0, 0.1125, 0.017 })]
    public void Mystery_boxes_hold_each_surprise_by_its_share(GameType kind, double[] shares)
    {
        var game = Prepared(kind: kind);
        var drawn = Enumerable.Range(0, 20_000).Select(_ => game.DrawEvent()).ToLookup(what => (int)what);
        for (var i = 0; i < shares.Length; i++)
            Assert.Equal(shares[i], drawn[i].Count() / 20_000.0, shares[i] == 0 ? 0 : 0.01);
    }

    [Fact]
    public void Obstacles_from_a_box_spare_the_next_stairs_the_bonus_and_one_more_place()
    {
        // Five places, less the bonus's and the one left open, give the 3 obstacles on stair 9.
        // The first two stairs get none, so the ball has time to react.
        var game = Prepared();
        foreach (var stair in game.listStairControl.Active)
            game.CreateBonusScore(ConnerLeft, stair);
        game.Started().SetOff(MysteryBoxEventType.Fill_Obstacle);
        Assert.True(game.isHandleMysteryBoxEvent);
        game.Steps(60);

        Assert.Equal(
            (0, 0, 3, false),
            (game.Stair(1).Obstacles(), game.Stair(2).Obstacles(), game.Stair(9).Obstacles(), game.isHandleMysteryBoxEvent)
        );
        Assert.DoesNotContain(game.listObstacleControl.Active, obstacle => obstacle.LocalPosition == ConnerLeft);
    }

    [Fact]
    public void A_coin_that_is_taken_while_a_box_collects_them_all_counts_once()
    {
        // The box is set off 8 steps before the ball lands on stair 1, so that coin is touched
        // while it is already being collected. Counting it twice would give 7.
        var game = Prepared();
        foreach (var number in Enumerable.Range(1, 6))
            game.CreateCoin(Center, game.Stair(number));
        game.Started().Steps(Jump - 8);
        game.SetOff(MysteryBoxEventType.Collect_All_Coins);
        game.Steps(Jump);
        Assert.Equal(6, game.currentGameUserData.Collected);
    }

    [Fact]
    public void A_box_lays_one_coin_on_each_stair_ahead_and_another_clears_the_spikes()
    {
        // Stair 9 already has its coin and must not get a second. Stair 8 has an obstacle, which
        // does not keep a coin away and does not appear among the items.
        var game = Prepared();
        game.CreateCoin(ConnerLeft, game.Stair(9));
        game.CreateObstacle(ConnerRight, game.Stair(8));
        game.Started().SetOff(MysteryBoxEventType.Fill_Coin);
        game.Steps(50);
        Assert.All([8, 9, 10], number => Assert.Equal([ItemType.Coin], game.Stair(number).Items()));
        Assert.Equal(0, game.currentGameUserData.Collected);

        game.SetOff(MysteryBoxEventType.Destroy_All_Obstacles);
        game.Steps(10);
        Assert.Empty(game.listObstacleControl.Active);
    }

    [Fact]
    public void A_box_lays_no_coins_once_the_run_has_brought_all_it_may()
    {
        // 50 is the max_mb_per_life of the bare tuning, so the cap is reached before the box is
        // set off.
        var game = Prepared();
        game.currentGameUserData.actualMbytes = 50;
        game.Started().SetOff(MysteryBoxEventType.Fill_Coin);
        game.Steps(50);
        Assert.Empty(game.listCoinControl.Active);
    }

    [Fact]
    public void A_box_makes_the_jumps_their_fastest_for_a_while_and_a_second_one_adds_no_time()
    {
        // Set off before the start, the mode holds from the first jump: ten jumps of 18 + 1 steps
        // make 190.
        var game = Prepared();
        game.SetOff(MysteryBoxEventType.Maximum_Player_Speed);
        game.Started().Steps(10 * 19);
        Assert.Equal(game.Stair(10).Position, game.Player.CurrentStairPos);

        game.SetOff(MysteryBoxEventType.Maximum_Player_Speed);
        // Fills up to 302 steps since the first box, just past the 5 seconds of crazy_mode_time.
        // The second box came at step 190 and would have carried the mode on to 490.
        game.Steps(5 * 60 - 10 * 19 + 2);
        Assert.False(game.Player.isOnCrazyMode);
    }

    [Fact]
    public void A_box_lines_things_up_and_clears_their_way()
    {
        // A coin on each new stair gives the box enough to line up, and stairs[0] gets an obstacle
        // in each place so that the line has to push one aside.
        var game = Prepared(config => config["item_data_with_coins"]["coin"]["frequency"] = 1);
        var stairs = Enumerable.Range(0, 6).Select(_ => game.NewStair()).ToList();
        foreach (var place in Enum.GetValues<StairPosition>())
            game.CreateObstacle(Place(place), stairs[0]);
        game.Started().SetOff(MysteryBoxEventType.Fixed_Item_Position);
        game.Steps(90);

        // Counts the different places in which one kind of item stands, so 1 means a single line.
        int Lines(ItemType kind) =>
            stairs
                .SelectMany(stair => stair.Children.OfType<ItemController>())
                .Where(item => item.ItemType == kind)
                .DistinctBy(item => item.LocalPosition)
                .Count();
        // The box may pick coins or bonuses, so the smaller count has to be 1. One of the five
        // obstacles on the first stair has given way.
        Assert.Equal((1, 4), (Math.Min(Lines(ItemType.Coin), Lines(ItemType.Bonus_Score)), stairs[0].Obstacles()));
    }

    // ---- as it is offered

    [Fact]
    public void Careful_steering_gets_far_and_fills_a_run_with_megabytes_while_doing_nothing_does_not()
    {
        // Both games of a round start from the same seed. The steered one plays for 60 seconds and
        // the idle one for up to 120, long enough to lose.
        foreach (var seed in Enumerable.Range(1, 12))
        {
            var careful = Prepared(config: Offered(), seed: seed).Started();
            var idle = Prepared(config: Offered(), seed: seed).Started();
            careful.Steps(60 * 60, Autopilot.Steer);
            idle.Steps(120 * 60);
            // The upper limit guards the tuning as well: a minute of good play must not bring 100
            // MB.
            Assert.True(
                careful is { Score: > 200, currentGameUserData.Collected: > 20 and < 100 },
                $"{seed}: {careful.Score} points, {careful.currentGameUserData.Collected} MB, {careful.GameState}"
            );
            Assert.Equal(GameState.GameOver, idle.GameState);
        }
    }

    [Fact]
    public void Steps_make_next_to_no_garbage()
    {
        // The same run once before: what the runtime sets up at a method's first call is no step's garbage.
        Prepared(config: Offered()).Started().Steps(1800, Autopilot.Steer);
        var game = Prepared(config: Offered()).Started();
        // Gets past the opening before measuring. What is then allocated in 1200 steps may average
        // 24 bytes a step at most.
        game.Steps(600, Autopilot.Steer);
        var before = GC.GetAllocatedBytesForCurrentThread();
        game.Steps(1200, Autopilot.Steer);
        Assert.InRange((GC.GetAllocatedBytesForCurrentThread() - before) / 1200, 0, 24);
        // A run that had ended on the way would make little garbage and prove nothing.
        Assert.Equal(GameState.Playing, game.GameState);
    }
}
