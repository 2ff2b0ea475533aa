/*
 * Plays the stairs game through the whole app against a test operator, from the start menu through
 * runs, prizes and rankings to the shop for characters. Most tests sign a line in with AtTheMenu,
 * start a run with Runs, end it with Falls or Ends, and then compare what the screen shows with
 * what the line or the phone's store holds. Two clocks are moved by hand: a loop's Advance moves
 * the ball, while the app's Time moves menus, panels and countdowns. A scene that is loaded again
 * has a new loop and game, so these are looked up afresh.
 */
using System.Text.Json.Nodes;
using Avalonia.Headless.XUnit;
using Ovra.Engine;
using Ovra.Games;
using Ovra.Games.Stairs;
using Ovra.Games.Stairs.Leaderboard;
using Ovra.Games.Stairs.Look;
using Ovra.Games.Stairs.Menu;
using Ovra.Games.Stairs.Rules;
using Ovra.Operator;
using Ovra.Platform;
using Xunit;

namespace Ovra.Tests.Games;

public class StairsGameTests
{
    const string Profile = "prepareGetDailyRate";

    /// <summary>The game's menu, for a line that has had today's plays already.</summary>
    static async Task<(TestApp App, Customer Line)> AtTheMenu(
        int megabytes = 40,
        int plays = 3,
        string number = TestApp.Prepaid,
        Action<Customer>? line = null,
        string language = "en"
    )
    {
        var app = await TestApp.SignedIn(number, language, line);
        var customer = app.Line(number);
        // Refilled on the test's own day, so the number of plays given here stands and is not
        // topped up when the game opens.
        customer.Stairs = new()
        {
            Megabytes = megabytes,
            Plays = plays,
            Refilled = new(2026, 5, 3),
        };
        await app.Open("Gameplay");
        // The count appears only once the profile has been read; going on earlier would let a test
        // tap a menu that is still loading.
        await app.Sees("numberOfCreditsTxt", $"{plays}");
        await app.Quiet();
        return (app, customer);
    }

    /// <summary>
    /// Looks the loop up from the view on the stage at each call, because a reload replaces the
    /// scene. It throws unless the gameplay scene is the one shown.
    /// </summary>
    static GameLoop Loop(TestApp app) => ((GameplayScene)app.App.Stage.View!.DataContext!).Loop;

    /// <summary>
    /// Returns the game that the loop holds once the run's display is up and the loading panel is
    /// gone. A restart makes another game, so a test that plays again has to take the new result.
    /// </summary>
    static async Task<GameManager> Runs(TestApp app, string button)
    {
        // Frames follow the real clock: without them the ball moves only as far as a test lets it.
        app.App.Stage.Frames.MostPerSecond = 0;
        await app.Use(button);
        await app.Until(() => app.Shows("gameplayUI") && !app.Shows("loadingBlockingPanel"), "a run");
        return Loop(app).Game;
    }

    /// <summary>
    /// Steers left until the ball drops off the stairs, in at most three steps of 0.6 s, and stops
    /// as soon as the run is over. The menu comes a delay later on the app's clock, which the loop
    /// does not move. It doesn't wait for the report, so it also serves where that report fails.
    /// </summary>
    static async Task Falls(TestApp app)
    {
        var loop = Loop(app);
        loop.Game.Player.Finger.HoldsLeft = true;
        for (var i = 0; i < 3 && loop.Game.IsUnderWay; i++)
            loop.Advance(0.6);
        app.Time.Advance(TimeSpan.FromSeconds(UIManager.MenuDelay));
        await app.Sees("gameOverPanel");
    }

    /// <summary>Falls, and waits for the profile that follows the report of it.</summary>
    static async Task Ends(TestApp app)
    {
        // Counted before the fall, since the requests to wait for may already be sent while Falls
        // is still running.
        var before = app.Asked(Profile);
        await Falls(app);
        await app.Until(() => app.Asked(Profile) >= before + 2, "the profile after the run");
        await app.Idle();
    }

    /// <summary>
    /// Lists the steps of the game that the operator has accepted, in the order received. Refused
    /// calls are left out by their status, so a step that was tried and failed does not show up
    /// here.
    /// </summary>
    static List<string> Reports(TestApp app) =>
        [
            .. app
                .Operator.Received.Where(r => r.Call.Path.EndsWith("customerInteraction") && r.Answer.Status == 200)
                .Select(r => (string)r.Call.Json!["category"]![0]!["value"]!),
        ];

    static Task Reloaded(TestApp app)
    {
        // The old scene shows the credits too, so only a change of the current scene tells that
        // the menu is a new one.
        var before = app.App.Stage.Current;
        app.Time.Advance(TimeSpan.FromSeconds(5));
        return app.Until(() => app.App.Stage.Current != before && app.Shows("numberOfCreditsTxt"), "the start menu again");
    }

    /// <summary>
    /// Follows one paid run from 40 MB to 41 MB. The play is gone at the start, on the line and on
    /// the phone alike: 3 - 1 = 2.
    /// </summary>
    [AvaloniaFact]
    public async Task A_paid_run_costs_a_play_is_reported_and_brings_its_megabytes()
    {
        var (app, line) = await AtTheMenu();
        await using var _ = app;
        Assert.True(Loop(app).IsResting);
        var game = await Runs(app, "playBtn");
        Assert.Equal((2, 2), (line.Stairs!.Plays, app.Store.Whole(Cons.gameLifesToPlay)));

        // The coin lies on a stair just ahead, for the ball to collect within the next 1.5 s; it
        // is the one megabyte that the rest of the test looks for.
        game.CreateCoin(StairController.Center, game.Stair(2));
        game.Score = 60;
        Loop(app).Advance(1.5);
        game.CreateNextStair();
        await app.Sees("coinsTxt", "41");
        // Awaited before the run is ended, so that the megabyte is known to come from the report
        // made during play and not from the one at the end.
        await app.Until(() => line.Stairs.Megabytes == 41, "the running report");
        await Ends(app);

        await app.Sees("numberOfRestartsTxt", "2");
        Assert.Equal(
            ($"Score: {game.Score}", $"Best: {game.Score}", "41 MB"),
            (app.TextOf("gameOverScoreTextPanel"), app.TextOf("bestScoreTxt"), app.TextOf("mbValue"))
        );
        Assert.Equal(["open_game", "start_game", "playing_game", "end_game"], Reports(app));
        // Bests are kept by month under year · 100 + month, so May 2026 is 202605.
        Assert.Equal(game.Score, line.Stairs.Bests[202605]);
        Loop(app).Advance(3);
        Assert.True(Loop(app).IsResting);

        // Playing again makes a new game and takes another play, 2 - 1 = 1, while the megabytes
        // shown go on from 41.
        Assert.NotSame(game, await Runs(app, "restartBtn"));
        Assert.Equal((1, "41"), (line.Stairs.Plays, app.TextOf("coinsTxt")));
    }

    /// <summary>
    /// With no plays left a free run still starts, and so does the next one. The language is
    /// another one here, which the words before the score show.
    /// </summary>
    [AvaloniaFact]
    public async Task Free_runs_need_no_plays_and_the_mouse_steers()
    {
        var (app, _) = await AtTheMenu(megabytes: 500, plays: 0, language: "al");
        await using var _ = app;
        var game = await Runs(app, "playFreeBtn");
        app.Press("Flight");
        // A pull of 50 to the right must bring the ball about one unit to the right. The range
        // leaves room for how far it has got after 0.4 s.
        app.Pull(50, 0);
        app.LetGo();
        Loop(app).Advance(0.4);
        Assert.InRange(game.Player.Position.X, 0.8f, 1.3f);

        await Ends(app);
        Assert.StartsWith("Rezultati : ", app.TextOf("gameOverScoreTextPanel"));
        await Runs(app, "restartFreeBtn");
        // Free runs are reported under names of their own. The opening of the game is filtered
        // out, as it says nothing about the kind of run.
        Assert.Equal(["start_game_free", "end_game_free", "start_game_free"], Reports(app).Where(step => step != "open_game"));
    }

    /// <summary>
    /// Tries both reasons to wait, one after the other: a window that is not in front and a stage
    /// that is covered. The loop is advanced by a full second each time and the ball must stay
    /// exactly where it was.
    /// </summary>
    [AvaloniaFact]
    public async Task A_run_waits_while_its_window_is_not_in_front_and_one_that_is_left_keeps_what_it_has()
    {
        var (app, line) = await AtTheMenu();
        await using var _ = app;
        var game = await Runs(app, "playBtn");
        var ball = game.Player.Position;
        app.LookAway();
        Loop(app).Advance(1);
        Assert.Equal(ball, game.Player.Position);
        app.LookBack();
        // An SMS has come, and its phone lies over the app.
        app.App.Stage.IsCovered = true;
        Loop(app).Advance(1);
        Assert.Equal(ball, game.Player.Position);
        app.App.Stage.IsCovered = false;
        Loop(app).Advance(0.1);
        Assert.NotEqual(ball, game.Player.Position);

        // Megabytes are added by hand instead of being collected. Leaving with Back must still
        // report them, 40 + 7 = 47, and stop the music.
        game.currentGameUserData.actualMbytes += 7;
        app.PressBack();
        await app.Until(() => app.Scene == "NewMM" && line.Stairs!.Megabytes == 47, "home, and the run's megabytes");
        Assert.Null(app.Phone.Music);
    }

    /// <summary>
    /// The tokens expire before the start and the network goes before the end. The two cases are
    /// the ways back: the panel's own button, or opening the game anew when the button is null.
    /// </summary>
    [AvaloniaTheory]
    [InlineData("NoConnectionTryAgain")]
    [InlineData(null)]
    public async Task Neither_an_expired_sign_in_nor_a_lost_network_loses_a_run_or_starts_one(string? button)
    {
        var (app, line) = await AtTheMenu();
        await using var _ = app;
        app.Operator.ExpireTokens();
        var game = await Runs(app, "playBtn");
        game.currentGameUserData.actualMbytes += 9;
        app.IsOnline = false;
        await Falls(app);
        await app.Reach("NoConnectionTryAgain");
        // While the end of the run is unreported, playing again is barred.
        Assert.False(app.Find("restartBtn")!.IsEffectivelyEnabled);

        // What fails without a network must be told of before it is back, or another panel says so.
        await app.Quiet();
        app.IsOnline = true;
        if (button != null)
            app.Tap(button);
        else
            await app.Open("Gameplay");
        // The loop is looked up at each try, as the scene may be replaced meanwhile. A different
        // game that begins with 40 + 9 = 49 shows that the report went through before the profile
        // was read.
        await app.Until(
            () => Loop(app).Game is var next && next != game && next.currentGameUserData.initialMbytes == 49,
            "the run's megabytes"
        );
        await app.Quiet();
        Assert.Equal(GameState.Prepare, Loop(app).Game.GameState);
        // One play is gone, the one for the run that was played: coming back online has started no
        // second one.
        Assert.Equal((49, 2), (line.Stairs!.Megabytes, line.Stairs.Plays));
    }

    /// <summary>
    /// The stored kind of the last run says paid, so the prepared game may carry coins; one is put
    /// on a stair to make sure. Starting a free run has to clear them away.
    /// </summary>
    [AvaloniaFact]
    public async Task A_free_run_holds_out_no_megabytes_although_the_last_one_was_paid()
    {
        var (app, _) = await AtTheMenu();
        await using var _ = app;
        app.Store.Set(Cons.gameRestartType, "ForMByte");
        await app.Open("Gameplay");
        await app.Sees("numberOfCreditsTxt");
        Loop(app).Game.CreateCoin(StairController.Center, Loop(app).Game.Stair(5));
        Assert.Empty((await Runs(app, "playFreeBtn")).listCoinControl.Active);
    }

    /// <summary>
    /// The backend refuses the end of the run once. Playing again must first deliver it, or the new
    /// run would begin with 40 MB instead of 49.
    /// </summary>
    [AvaloniaFact]
    public async Task An_end_that_the_backend_failed_to_take_is_reported_again_before_the_next_run()
    {
        var (app, line) = await AtTheMenu();
        await using var _ = app;
        (await Runs(app, "playBtn")).currentGameUserData.actualMbytes += 9;
        app.RefuseNext("prepareEndGame", 503);
        await Falls(app);
        await Runs(app, "restartBtn");
        Assert.Equal((49, "49"), (line.Stairs!.Megabytes, app.TextOf("coinsTxt")));
    }

    /// <summary>
    /// The three mishaps differ in what is known where. Offline, the run has ended but the backend
    /// has not heard of it; with the answer lost, the backend has counted it and the app can't
    /// tell; closed in the run, there was no fall at all.
    /// </summary>
    [AvaloniaTheory]
    [InlineData("offline")]
    [InlineData("answer lost")]
    [InlineData("closed in the run")]
    public async Task A_run_counts_once_when_the_app_ends_before_its_report_is_answered(string mishap)
    {
        var (app, line) = await AtTheMenu();
        await using var _ = app;
        (await Runs(app, "playBtn")).currentGameUserData.actualMbytes += 9;
        if (mishap == "answer lost")
            app.LoseAnswer("prepareEndGame");
        else
            app.IsOnline = false;
        if (mishap != "closed in the run")
            await Falls(app);
        // Only with the answer lost is the app still online here, and then the backend must
        // already have its 49. In the other cases it still has 40.
        await app.Until(() => line.Stairs!.Megabytes == (app.IsOnline ? 49 : 40), "what the backend has heard");

        // Restarts the app with network and backend in order again, waits for the 49 MB and
        // returns how often an end has been reported so far.
        async Task<int> ReportsAfterRestart()
        {
            await app.Restart();
            app.LeaveAlone("prepareEndGame");
            app.IsOnline = true;
            await app.Open("Gameplay");
            await app.Sees("mbValue", "49 MB");
            return app.Asked("prepareEndGame");
        }
        // The first restart may still have to send the report. An equal count after the second
        // shows that it was then forgotten and isn't sent with each start.
        Assert.Equal(await ReportsAfterRestart(), await ReportsAfterRestart());
        Assert.Equal(49, line.Stairs!.Megabytes);
    }

    [AvaloniaFact]
    public async Task Nothing_covers_the_fall_of_the_ball_while_the_profile_is_read()
    {
        var (app, _) = await AtTheMenu();
        await using var _ = app;
        var game = await Runs(app, "playFreeBtn");
        // Held only after the start, so that just the reading which follows the fall is kept
        // waiting until answer is called.
        var answer = app.Hold(Profile);
        // The fall is played by hand because Falls would also move the clock past the menu's
        // delay, and the moment before that is the one to look at.
        game.Player.Finger.HoldsLeft = true;
        for (var i = 0; i < 3 && game.IsUnderWay; i++)
            Loop(app).Advance(0.6);
        Assert.Equal((false, false), (game.IsUnderWay, app.App.Requests.Loading.IsShown));

        // From here on the menu is due, and now the loading card may show until the held answer
        // arrives.
        app.Time.Advance(TimeSpan.FromSeconds(UIManager.MenuDelay));
        await app.Until(() => app.App.Requests.Loading.IsShown, "the card over the menu");
        answer();
        await app.Until(() => !app.App.Requests.Loading.IsShown, "the menu");
    }

    /// <summary>
    /// A run that ended offline waits in the store under underWay, while one still being played has
    /// nothing there yet. After a sign-out neither may be found, not even once the app has been
    /// closed and started again, or the next person's line could get the megabytes.
    /// </summary>
    [AvaloniaTheory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task A_sign_out_leaves_no_run_on_the_phone(bool hasEnded)
    {
        var (app, _) = await AtTheMenu();
        await using var _ = app;
        await Runs(app, "playBtn");
        app.IsOnline = false;
        if (hasEnded)
            await Falls(app);
        Assert.Equal(hasEnded, app.Store.Has("underWay"));
        app.App.Session.ForcedSignOut();
        await app.Restart();
        Assert.False(app.Store.Has("underWay"));
    }

    /// <summary>
    /// The profile is refused just when the restart button asks for a paid run. Without it the
    /// megabytes to begin with are unknown, so the game must stay at its start, and all 3 plays
    /// remain.
    /// </summary>
    [AvaloniaFact]
    public async Task Playing_again_spends_no_play_while_the_megabytes_are_unknown()
    {
        var (app, line) = await AtTheMenu();
        await using var _ = app;
        await Runs(app, "playFreeBtn");
        await Ends(app);
        app.RefuseNext(Profile);
        await app.Use("restartBtn", then: "errorMessagePanel");
        await app.Refusal("told to refuse");
        await app.Sees("numberOfCreditsTxt", "3");
        await app.Idle();
        Assert.Equal((GameState.Prepare, 3), (Loop(app).Game.GameState, line.Stairs!.Plays));
    }

    [AvaloniaFact]
    public async Task An_error_that_comes_during_a_run_only_interrupts_it()
    {
        var (app, _) = await AtTheMenu();
        await using var _ = app;
        // The answer to the opening of the game is held back and will be a refusal. Releasing it
        // later makes the error panel appear in the middle of the run.
        var answer = app.Hold("prepareOpenGame");
        app.RefuseNext("prepareOpenGame");
        await app.Open("Gameplay");
        var game = await Runs(app, "playBtn");
        answer();
        await app.Sees("errorMessagePanel");
        // A second passes under the panel without a point. Once the panel is put away, the same
        // game goes on and scores.
        Loop(app).Advance(1);
        Assert.Equal(0, game.Score);
        await app.Refusal("told to refuse");
        Loop(app).Advance(1);
        Assert.Equal((game, true), (Loop(app).Game, game.Score > 0));
    }

    [AvaloniaFact]
    public async Task A_start_that_the_backend_refuses_starts_nothing_and_corrects_the_menu()
    {
        var (app, line) = await AtTheMenu(plays: 1);
        await using var _ = app;
        // Taken away behind the app's back: the menu still offers one play while the backend has
        // none. The refused start must bring the menu to 0 and show no error panel.
        line.Stairs!.Plays = 0;
        app.Tap("playBtn");
        await app.Sees("numberOfCreditsTxt", "0");
        Assert.Equal((GameState.Prepare, false), (Loop(app).Game.GameState, app.Shows("ErrorTryAgain")));
    }

    /// <summary>
    /// Paid runs depend on megabytes and plays from the profile, so their button stays disabled
    /// when it is refused. A free run needs neither and can still be started.
    /// </summary>
    [AvaloniaFact]
    public async Task Without_the_profile_only_free_runs_can_be_played()
    {
        var (app, _) = await AtTheMenu();
        await using var _ = app;
        app.RefuseNext(Profile);
        await app.Open("Gameplay");
        await app.Sees("errorMessagePanel", "told to refuse");
        app.PressBack();
        Assert.False(app.Find("playBtn")!.IsEffectivelyEnabled);
        await Runs(app, "playFreeBtn");
    }

    /// <summary>
    /// The stored kind is a paid run, which a reload could take for a wish to play on. When the
    /// refill comes, the menu must show 3 plays without spending one of them.
    /// </summary>
    [AvaloniaFact]
    public async Task Without_plays_the_button_counts_down_to_the_refill_which_starts_no_run()
    {
        var (app, _) = await AtTheMenu(plays: 0);
        await using var _ = app;
        app.Store.Set(Cons.gameRestartType, "ForMByte");
        await Runs(app, "playFreeBtn");
        await Ends(app);
        await app.Use("restartBtn", then: "RefillClock");
        // Only the start of the time is compared, as a little of the three hours has already
        // passed during the run.
        Assert.StartsWith("02:5", app.TextOf("RefillClock"));
        Assert.StartsWith("02:5", app.TextOf("restartBtn"));

        app.Time.Advance(TimeSpan.FromHours(3));
        await app.Sees("playBtn", "Play for MB ×3");
        await app.Idle();
        Assert.DoesNotContain("start_game", Reports(app));
    }

    /// <summary>
    /// A word stands where the time of the refill is expected. The button then keeps its usual text
    /// with ×0 instead of counting down.
    /// </summary>
    [AvaloniaFact]
    public async Task A_refill_time_that_cannot_be_read_shows_no_countdown()
    {
        var (app, _) = await AtTheMenu(plays: 0);
        await using var _ = app;
        app.App.Texts.ramSplash["config"]["game"]["reset_lives_time"] = "soon";
        await app.Open("Gameplay");
        await app.Sees("playBtn", "Play for MB ×0");
    }

    /// <summary>
    /// New plays cost 50 of credit or 40 coins. The first two cases pay with one and must leave the
    /// other alone; the third is 1 short, so nothing may be taken.
    /// </summary>
    [AvaloniaTheory]
    [InlineData("buyLivesPopupBalanceBtn", 50, 0, 40)]
    [InlineData("buyLivesPopupKCoinsBtn", 50, 50, 0)]
    [InlineData("buyLivesPopupBalanceBtn", 49, 49, 40)]
    public async Task More_plays_are_paid_for_with_credit_or_coins(string button, int credit, int creditLeft, int coinsLeft)
    {
        var (app, line) = await AtTheMenu(plays: 0, line: customer => (customer.Credit, customer.Coins) = (credit, 40));
        await using var _ = app;
        await app.Sees("buyLivesBtn");
        app.Tap("buyLivesBtn");
        Assert.Equal("50 ALL", app.TextOf("buyLivesPopupBalanceBtnText"));
        app.Tap(button);

        if (credit < 50)
            await app.Sees("notEnoughBalanceToBuyLivesPanel", "You need 50 ALL");
        else
        {
            await app.Sees("bundleActivatedSucessfullyPanel", "new plays");
            // The purchase is followed by a reload, and only the new menu has the 3 plays.
            await Reloaded(app);
            await app.Sees("numberOfCreditsTxt", "3");
        }
        Assert.Equal((creditLeft, coinsLeft), ((int)line.Credit, line.Coins));
    }

    /// <summary>
    /// The prize takes 500 of the 512 MB and leaves 12. Doubling it adds 500 MB to the data won and
    /// costs 100 in money, not more collected megabytes.
    /// </summary>
    [AvaloniaTheory]
    [InlineData(TestApp.Prepaid, "MBBar", "TakePrize", 500, 0)]
    [InlineData(TestApp.Prepaid, "playBtn", "TakeDoubledPrize", 1000, 100)]
    [InlineData(TestApp.Postpaid, "MBBar", "TakeDoubledPrize", 1000, 100)]
    public async Task The_prize_goes_onto_the_line(string number, string way, string choice, int won, int price)
    {
        var (app, line) = await AtTheMenu(megabytes: 512, number: number);
        await using var _ = app;
        // A prepaid line pays from its credit and a postpaid one by a charge still to be billed.
        // Subtracting those charges gives one figure that falls by the price for both.
        decimal Money() => line.Credit - line.Unbilled.Sum(charge => charge.Price);
        var data = line.DataLeft;
        var money = Money();
        Assert.Equal((true, false), (app.Shows("PrizeBanner"), app.Shows("MBRange")));

        app.Tap(way);
        // The play button first asks whether to take the prize; the bar leads to the choice
        // directly.
        if (way == "playBtn")
            app.Tap("PromptYes");
        await app.Sees(choice);
        app.Tap(choice);
        await app.Sees("bundleActivatedSucessfullyPanel", $"{won:N0} MB");
        await Reloaded(app);
        await app.Sees("mbValue", "12 MB");
        // The plays are still 3, although one of the ways led over the play button.
        Assert.Equal((data + won, money - price, 3), (line.DataLeft, Money(), line.Stairs!.Plays));
    }

    /// <summary>
    /// Both ways make a new scene after a free run, one by taking the prize and one by trying again
    /// after an error. Neither is a wish to play, so the game must rest at its start and no play
    /// may be spent, whatever kind of run is stored.
    /// </summary>
    [AvaloniaTheory]
    [InlineData("prize")]
    [InlineData("error")]
    public async Task Only_the_buttons_to_play_again_start_a_run_by_itself(string reason)
    {
        var (app, line) = await AtTheMenu(megabytes: 500);
        await using var _ = app;
        // The last one asked for again was a paid one, perhaps days ago.
        app.Store.Set(Cons.gameRestartType, "ForMByte");
        var game = await Runs(app, "playFreeBtn");
        // Set before the run ends, so that it meets the profile read after the fall.
        if (reason == "error")
            app.RefuseNext(Profile, 503);
        await Ends(app);
        if (reason == "error")
            await app.Use("ErrorTryAgain");
        else
        {
            await app.Use("MBBar", then: "TakePrize");
            await app.Use("TakePrize", then: "bundleActivatedSucessfullyPanel");
            app.Time.Advance(TimeSpan.FromSeconds(4));
        }
        await app.Until(() => Loop(app).Game != game && app.Shows("numberOfCreditsTxt"), "the start menu");
        await app.Quiet();
        Assert.Equal((GameState.Prepare, 3), (Loop(app).Game.GameState, line.Stairs!.Plays));
    }

    /// <summary>
    /// Only the postpaid class gets the postpaid bundle. Any other kind, and a phone that has none
    /// stored, orders the plain one.
    /// </summary>
    [AvaloniaTheory]
    [InlineData("COSPPostpaid", "stairs-prize-double-postpaid")]
    [InlineData("hybrid", "stairs-prize-double")]
    [InlineData(null, "stairs-prize-double")]
    public async Task The_doubled_prize_is_named_after_the_kind_of_line(string? kind, string bundle)
    {
        var (app, _) = await AtTheMenu(megabytes: 500);
        await using var _ = app;
        if (kind == null)
            app.Store.Delete(Cons.classOfService);
        else
            app.Store.Set(Cons.classOfService, kind);
        await app.Use("MBBar", then: "TakeDoubledPrize");
        app.Tap("TakeDoubledPrize");
        // The quotes around the name matter: without them the plain name would also be found
        // within the postpaid one.
        await app.Until(() => app.Operator.Received.Any(r => r.Call.Text.Contains($"\"{bundle}\"")), "the order");
    }

    /// <summary>
    /// An empty list of offers leaves nothing to choose, so a single question takes the place of
    /// the choice. Its panel depends on the button it came from; after the yes, 500 - 500 = 0 MB
    /// are left.
    /// </summary>
    [AvaloniaTheory]
    [InlineData("MBBar", "confirmActivateBundlePanel")]
    [InlineData("playBtn", "playRestartReachedTargetOf500MBPanel")]
    public async Task Without_an_offer_to_double_it_one_yes_takes_the_prize(string way, string question)
    {
        var (app, line) = await AtTheMenu(megabytes: 500);
        await using var _ = app;
        app.Rewrite("prepareGetZelvoGameElementsRequest", _ => new JsonArray());
        app.Tap(way);
        await app.Sees(question);
        app.Tap("PromptYes");
        await app.Sees("bundleActivatedSucessfullyPanel", "500 MB");
        Assert.Equal(0, line.Stairs!.Megabytes);
    }

    /// <summary>
    /// At 499 the prize is 1 MB short. At 500 it is earned, but the line already has that bundle
    /// active. In both cases the collected megabytes must stay as they are.
    /// </summary>
    [AvaloniaTheory]
    [InlineData(499, "notEnoughMbPanel")]
    [InlineData(500, "alreadyActiveBundlePanel")]
    public async Task A_prize_that_cannot_be_had_says_why(int megabytes, string panel)
    {
        var (app, line) = await AtTheMenu(
            megabytes,
            line: customer => customer.Bundles.Add(new("stairs-prize", new("", ""), DateTimeOffset.MaxValue) { DataMb = new(500) })
        );
        await using var _ = app;
        app.Tap("MBBar");
        // The refusal may come at once or only after the choice of prize, so either is awaited and
        // the choice is made if it is there.
        await app.Until(() => app.Shows("TakePrize") || app.Shows(panel), "an answer");
        if (app.Shows("TakePrize"))
            app.Tap("TakePrize");
        await app.Sees(panel);
        Assert.Equal(megabytes, line.Stairs!.Megabytes);
    }

    /// <summary>
    /// The size of the gift is read from the screen and must be found again in the phone's store,
    /// on top of the 40 MB.
    /// </summary>
    [AvaloniaFact]
    public async Task The_gift_of_the_day_comes_once_and_stays_on_the_phone()
    {
        var (app, line) = await AtTheMenu();
        await using var _ = app;
        await Runs(app, "playFreeBtn");
        await Ends(app);
        app.Tap("dailyRewardBtn");
        await app.Sees("rewardedCoinsControl", "MB");
        var gift = int.Parse(app.TextOf("rewardedCoinsControl").Split(' ')[0]);
        app.Tap("PromptYes");
        // The wait for the next gift has just begun, so the first six characters suffice and the
        // seconds are left out.
        Assert.Equal((false, "23:59:"), (app.Find("dailyRewardBtn")!.IsEffectivelyEnabled, app.TextOf("dailyRewardText")[..6]));
        Assert.Equal(40 + gift, app.Store.Whole(Cons.gameCoins));

        // Another run is played and reported, to show that the gift isn't passed to the backend
        // along with it: the line keeps its 40.
        await Runs(app, "restartBtn");
        await Ends(app);
        Assert.Equal(40, line.Stairs!.Megabytes);
    }

    /// <summary>
    /// Ends the offer in its three ways: accepted, skipped, or left until its time is over. Only
    /// accepting it brings the run back.
    /// </summary>
    [AvaloniaTheory]
    [InlineData("ReviveBtn", GameState.Playing)]
    [InlineData("SkipBtn", GameState.GameOver)]
    [InlineData(null, GameState.GameOver)]
    public async Task With_a_video_to_watch_a_second_chance_is_offered_for_a_while(string? button, GameState state)
    {
        await using var app = await TestApp.SignedIn();
        var services = new StairsServices(app.App.Requests, app.App.Texts, app.Store, app.App.Sounds, app.App.Navigation, app.Time);
        // The usual scene is given no such video here, so one is built that has a video ready. The
        // fixed seed makes the stairs the same each time.
        app.App.Scenes.Add(
            "WithVideos",
            scene => new GameplayView { DataContext = GameScenes.Gameplay(scene, services, new Random(1), new TestRun.ReadyVideo()) }
        );
        await app.Open("WithVideos");
        await app.Sees("numberOfCreditsTxt");
        var game = await Runs(app, "playFreeBtn");
        game.Player.Finger.HoldsLeft = true;
        Loop(app).Advance(1.5);

        await app.Sees("reviveUI");
        // Runs has stopped the frames. To run out by itself the offer needs them again, while for
        // a tap they stay off so that it can't lapse first.
        app.App.Stage.Frames.MostPerSecond = button == null ? null : 0;
        if (button != null)
            app.Tap(button);
        else
            app.Time.Advance(TimeSpan.FromSeconds(4));
        await app.Until(() => game.GameState == state && !app.Shows("reviveUI"), "the decision");
    }

    // ---- rankings

    [AvaloniaFact]
    public async Task The_rankings_show_the_best_ten_and_the_player()
    {
        var (app, line) = await AtTheMenu();
        await using var _ = app;
        line.Stairs!.Bests = new() { [202605] = 12, [202604] = 9000 };
        app.Tap("RateAppBtn");
        await app.Sees("leaderBoardOverTen", "15 Ana D. 12");
        Assert.Equal(7, ((Avalonia.Controls.ItemsControl)app.Find("Rankings")!).ItemCount);

        // With 9,000 the player leads both other boards, so the extra row goes. The all-time board
        // shows the best month and not the sum, which would be 9,012.
        foreach (var board in (string[])["lastMonthBtn", "allTimeBtn"])
        {
            app.Tap(board);
            await app.Sees("Podium", "Ana D. 9,000 1");
            Assert.False(app.Shows("leaderBoardOverTen"));
        }
        app.PressBack();
        Assert.Equal(("Gameplay", false), (app.Scene, app.Shows("Podium")));
    }

    [Fact]
    public void A_ranking_writes_points_alike_and_takes_no_mark_for_an_initial()
    {
        var board = new Board("");

        // The first entry has no name and must not be ranked. Tags are stripped before the initial
        // is taken, so it is A and not a bracket, and the point in 1.554 becomes the comma used
        // for thousands.
        board.fillLeaderBoardWithData(Json.Read("""[{"type": "master"}, {"name": "<b>Ana</b>", "desc": "1.554"}]"""));

        Assert.Equal(("A", "1,554"), (board.First!.Initial, board.First.Score));
    }

    /// <summary>
    /// Once the panel is put away, the rankings themselves must still offer to read again, or the
    /// player would have to leave and come back.
    /// </summary>
    [AvaloniaFact]
    public async Task Rankings_that_could_not_be_read_say_so_and_can_be_asked_for_again()
    {
        var (app, _) = await AtTheMenu();
        await using var _ = app;
        app.IsOnline = false;
        app.Tap("RateAppBtn");
        await app.Quiet();
        await app.Sees("noConnectionPanel");
        app.PressBack();
        app.IsOnline = true;
        await app.Use("ReadAgain", then: "Podium");
    }

    // ---- characters

    [AvaloniaFact]
    public async Task A_character_is_paid_for_once_with_collected_megabytes_and_then_plays()
    {
        var (app, line) = await AtTheMenu(megabytes: 50);
        await using var _ = app;
        app.Tap("CharacterBtn");
        await app.Sees("CharacterName", "Ovi");
        app.Press("Row");
        // This pull passes over the second character to the third, DJ Ovi. With 50 MB collected
        // and 30 missing, that one costs 80.
        app.Pull(-280, 0);
        app.LetGo();
        Assert.Equal(("DJ Ovi", false), (app.TextOf("CharacterName"), app.Shows("unlockButton")));
        Assert.Contains("30 more MB", app.TextOf("Missing"));

        // Back to the second character, which costs 30: 50 - 30 = 20 MB remain, on the screen and
        // on the line.
        app.Tap("Previous");
        await app.Use("unlockButton");
        await app.Use("PromptYes", then: "selectButon");
        Assert.Equal(("20", 20, false), (app.TextOf("totalCoinsTxt"), line.Stairs!.Megabytes, app.Shows("characterPriceUI")));
        app.Tap("selectButon");
        await app.Sees("mbValue", "20 MB");
        Assert.Same(Character.All[1], Loop(app).Character);

        // As on another phone: it is owned, though the megabytes would no longer buy it.
        app.Store.Delete("Ovi Plazh");
        await app.Open("Character");
        await app.Sees("CharacterName", "Ovi Plazh");
        Assert.Equal((true, "20"), (app.Shows("selectButon"), app.TextOf("totalCoinsTxt")));
    }

    /// <summary>
    /// Prices are weighed against the 500 MB of the prize. 529 - 30 = 499 would lose it, so a
    /// warning is due; 530 - 30 = 500 still keeps it, and with 499 there is no prize to lose yet.
    /// </summary>
    [AvaloniaTheory]
    [InlineData(529, "Your prize is ready. This takes 30 of the 529 MB")]
    [InlineData(530, "It takes 30 of the 530 MB")]
    [InlineData(499, "It takes 30 of the 499 MB")]
    public async Task Before_a_character_is_paid_for_its_price_is_told_and_whether_it_costs_the_prize(int megabytes, string words)
    {
        var (app, line) = await AtTheMenu(megabytes);
        await using var _ = app;
        await app.Use("CharacterBtn", then: "Next");
        await app.Use("Next");
        await app.Use("unlockButton");
        await app.Sees("UnlockQuestion", words);
        await app.Use("PromptNo");
        await app.Quiet();
        // Saying no must cost nothing and not even send an order.
        Assert.Equal((megabytes, 0), (line.Stairs!.Megabytes, app.Asked("prepareGameProductRedeem")));
    }

    [AvaloniaTheory]
    [InlineData(0, "NoCharacters")]
    [InlineData(9, "selectButon")]
    public async Task The_shop_copes_with_a_catalogue_of_any_length(int products, string shown)
    {
        await using var app = await TestApp.SignedIn();
        app.Rewrite(
            "prepareGetGameProducts",
            catalogue => new JsonArray([.. Enumerable.Range(0, products).Select(_ => catalogue[0]!.DeepClone())])
        );
        await app.Open("Character");
        await app.Sees(shown);
    }

    /// <summary>
    /// Tells a missing price from one that can't be read. Without characteristics the character is
    /// free and can be unlocked with 0 MB; with a word or an empty text neither the button nor a
    /// price is shown.
    /// </summary>
    [AvaloniaTheory]
    [InlineData(null, true)]
    [InlineData("soon", false)]
    [InlineData("", false)]
    public async Task A_character_without_a_price_costs_nothing_and_one_whose_price_cannot_be_read_stays_locked(string? price, bool isFree)
    {
        var (app, _) = await AtTheMenu(megabytes: 0);
        await using var _ = app;
        app.Rewrite(
            "prepareGetGameProducts",
            catalogue =>
            {
                // The second product belongs to the character that one tap on Next leads to.
                var characteristics = catalogue[1]!["parts"]!["specification"]!["characteristicsValue"]!.AsArray();
                if (price == null)
                    characteristics.Clear();
                else
                    characteristics[0]!["value"] = price;
                return catalogue;
            }
        );
        // The order is answered with a plain success, so that the test depends only on what the
        // app makes of the price.
        app.Rewrite("prepareGameProductRedeem", _ => new JsonObject(), status: 200);
        await app.Use("CharacterBtn", then: "Next");
        await app.Use("Next");
        await app.Sees("CharacterName", "Ovi Plazh");
        Assert.Equal((isFree, isFree), (app.Shows("unlockButton"), app.Shows("characterPriceUI")));
        if (!isFree)
            return;
        await app.Use("unlockButton");
        await app.Use("PromptYes", then: "selectButon");
        Assert.Equal("0", app.TextOf("totalCoinsTxt"));
    }

    /// <summary>
    /// The button to read again lies beneath the error panel, which therefore has to be put away
    /// first. After a successful reading it must be gone.
    /// </summary>
    [AvaloniaFact]
    public async Task A_shop_that_could_not_be_read_offers_another_try_after_its_panel_is_put_away()
    {
        await using var app = await TestApp.SignedIn();
        app.RefuseNext("prepareGetGameProducts", 500);
        await app.Open("Character");
        await app.Sees("errorMessagePanel");
        app.PressBack();
        await app.Use("ReadAgain", then: "selectButon");
        Assert.False(app.Shows("ReadAgain"));
    }
}
