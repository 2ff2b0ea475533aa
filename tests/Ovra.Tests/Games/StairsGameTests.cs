using Avalonia.Headless.XUnit;
using Ovra.Games.Stairs;
using Ovra.Operator;
using Ovra.Platform;
using Xunit;

namespace Ovra.Tests.Games;

public class StairsGameTests
{
    /// <summary>The game's menu, for a line that has had today's plays already.</summary>
    static async Task<(TestApp App, Customer Line)> AtTheMenu(int megabytes = 40, int plays = 3, string number = TestApp.Prepaid, Action<Customer>? line = null, string language = "en")
    {
        var app = await TestApp.SignedIn(number, language, line);
        var customer = app.Operator.State.Customers["3556" + number];
        customer.Stairs = new() { Megabytes = megabytes, Plays = plays, Refilled = new(2026, 5, 3) };
        await app.Open("Gameplay");
        await app.Sees("numberOfCreditsTxt", $"{plays}");
        return (app, customer);
    }

    static GameLoop Loop(TestApp app) => ((GameplayScene)app.App.Stage.View!.DataContext!).Loop;

    static async Task<GameManager> Runs(TestApp app, string button)
    {
        // Frames follow the real clock: without them the ball moves only as far as a test lets it.
        app.App.Stage.Frames.MostPerSecond = 0;
        app.Tap(button);
        await app.Until(() => app.Shows("gameplayUI") && !app.Shows("loadingBlockingPanel"), "a run");
        return Loop(app).Game;
    }

    static async Task Falls(TestApp app)
    {
        var loop = Loop(app);
        loop.Game.Player.Finger.HoldsLeft = true;
        for (var i = 0; i < 3 && loop.Game.IsUnderWay; i++) loop.Advance(0.6);
        app.Time.Advance(TimeSpan.FromSeconds(UIManager.MenuDelay));
        await app.Sees("gameOverPanel");
    }

    static List<string> Reports(TestApp app) =>
        [.. app.Operator.Received.Where(r => r.Call.Path.EndsWith("customerInteraction") && r.Answer.Status == 200).Select(r => (string)r.Call.Json!["category"]![0]!["value"]!)];

    static Task Reloaded(TestApp app)
    {
        var before = app.App.Stage.Current;
        app.Time.Advance(TimeSpan.FromSeconds(5));
        return app.Until(() => app.App.Stage.Current != before && app.Shows("numberOfCreditsTxt"), "the start menu again");
    }

    [AvaloniaFact]
    public async Task A_paid_run_costs_a_play_is_reported_and_brings_its_megabytes()
    {
        var (app, line) = await AtTheMenu();
        await using var _ = app;
        Assert.True(Loop(app).IsResting);
        var game = await Runs(app, "playBtn");
        Assert.Equal((2, 2), (line.Stairs!.Plays, app.Store.Whole(Cons.gameLifesToPlay)));

        game.CreateCoin(StairController.Center, game.Stair(2));
        game.Score = 60;
        Loop(app).Advance(1.5);
        game.CreateNextStair();
        await app.Sees("coinsTxt", "41");
        await app.Until(() => line.Stairs.Megabytes == 41, "the running report");
        await Falls(app);

        await app.Sees("numberOfRestartsTxt", "2");
        Assert.Equal(($"Score : {game.Score}", $"Best: {game.Score}", "41 MB"), (app.TextOf("gameOverScoreTextPanel"), app.TextOf("bestScoreTxt"), app.TextOf("mbValue")));
        Assert.Equal(["open_game", "start_game", "playing_game", "end_game"], Reports(app));
        Assert.Equal(game.Score, line.Stairs.Bests[202605]);
        Loop(app).Advance(3);
        Assert.True(Loop(app).IsResting);

        Assert.NotSame(game, await Runs(app, "restartBtn"));
        Assert.Equal((1, "41"), (line.Stairs.Plays, app.TextOf("coinsTxt")));
    }

    [AvaloniaFact]
    public async Task Free_runs_need_no_plays_and_the_mouse_steers()
    {
        var (app, _) = await AtTheMenu(megabytes: 500, plays: 0, language: "al");
        await using var _ = app;
        var game = await Runs(app, "playFreeBtn");
        app.Press("Flight");
        app.Pull(50, 0);
        app.LetGo();
        Loop(app).Advance(0.4);
        Assert.InRange(game.Player.Position.X, 0.8f, 1.3f);

        await Falls(app);
        Assert.StartsWith("Rezultati : ", app.TextOf("gameOverScoreTextPanel"));
        await Runs(app, "restartFreeBtn");
        Assert.Equal(["open_game", "start_game_free", "end_game_free", "open_game", "start_game_free"], Reports(app));
    }

    [AvaloniaFact]
    public async Task A_paused_run_stands_still_and_one_that_is_left_keeps_what_it_has()
    {
        var (app, line) = await AtTheMenu();
        await using var _ = app;
        var game = await Runs(app, "playBtn");
        app.Tap("Pause");
        var ball = game.Player.Position;
        Loop(app).Advance(1);
        Assert.Equal(ball, game.Player.Position);
        app.Tap("Resume");

        game.currentGameUserData.actualMbytes += 7;
        app.PressBack();
        await app.Until(() => app.Scene == "NewMM" && line.Stairs!.Megabytes == 47, "home, and the run's megabytes");
        Assert.Null(app.Phone.Music);
    }

    [AvaloniaFact]
    public async Task Neither_an_expired_sign_in_nor_a_lost_network_loses_a_run()
    {
        var (app, line) = await AtTheMenu();
        await using var _ = app;
        app.Operator.ExpireTokens();
        var game = await Runs(app, "playBtn");
        game.currentGameUserData.actualMbytes += 9;
        app.IsOnline = false;
        await Falls(app);
        Assert.False(app.Find("restartBtn")!.IsEffectivelyEnabled);

        app.IsOnline = true;
        app.Tap("NoConnectionTryAgain");
        await app.Sees("mbValue", "49 MB");
        Assert.Equal((49, 2), (line.Stairs!.Megabytes, line.Stairs.Plays));
    }

    [AvaloniaFact]
    public async Task A_start_that_the_backend_refuses_starts_nothing_and_corrects_the_menu()
    {
        var (app, line) = await AtTheMenu(plays: 1);
        await using var _ = app;
        line.Stairs!.Plays = 0;
        app.Tap("playBtn");
        await app.Sees("numberOfCreditsTxt", "0");
        Assert.Equal((GameState.Prepare, false), (Loop(app).Game.GameState, app.Shows("ErrorTryAgain")));
    }

    [AvaloniaFact]
    public async Task Without_the_profile_only_free_runs_can_be_played()
    {
        var (app, _) = await AtTheMenu();
        await using var _ = app;
        (app.Operator.Switches.Only, app.Operator.Switches.Refusals) = ("prepareGetGameUserProfile", 1);
        await app.Open("Gameplay");
        await app.Sees("errorMessagePanel", "told to refuse");
        app.PressBack();
        Assert.False(app.Find("playBtn")!.IsEffectivelyEnabled);
        await Runs(app, "playFreeBtn");
    }

    [AvaloniaFact]
    public async Task Without_plays_the_button_counts_down_to_the_refill()
    {
        var (app, _) = await AtTheMenu(plays: 0);
        await using var _ = app;
        app.Tap("playBtn");
        await app.Sees("RefillClock", "02:57:");
        Assert.StartsWith("02:57:", app.TextOf("playBtn"));

        app.Time.Advance(TimeSpan.FromHours(3));
        await app.Sees("playBtn", "Play for MB ×3");
        Assert.DoesNotContain("start_game", Reports(app));
    }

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

        if (credit < 50) await app.Sees("notEnoughBalanceToBuyLivesPanel", "You need 50 ALL");
        else
        {
            await app.Sees("bundleActivatedSucessfullyPanel", "new plays");
            await Reloaded(app);
            await app.Sees("numberOfCreditsTxt", "3");
        }
        Assert.Equal((creditLeft, coinsLeft), ((int)line.Credit, line.Coins));
    }

    [AvaloniaTheory]
    [InlineData(TestApp.Prepaid, "MBBar", "TakePrize", 500, 0)]
    [InlineData(TestApp.Prepaid, "playBtn", "TakeDoubledPrize", 1000, 100)]
    [InlineData(TestApp.Postpaid, "MBBar", "TakeDoubledPrize", 1000, 100)]
    public async Task The_prize_goes_onto_the_line(string number, string way, string choice, int won, int price)
    {
        var (app, line) = await AtTheMenu(megabytes: 512, number: number);
        await using var _ = app;
        decimal Money() => line.Credit - line.Unbilled.Sum(charge => charge.Price);
        var (data, money) = (line.DataLeft, Money());
        Assert.Equal((true, false), (app.Shows("PrizeBanner"), app.Shows("MBRange")));

        app.Tap(way);
        if (way == "playBtn") app.Tap("PromptYes");
        await app.Sees(choice);
        app.Tap(choice);
        await app.Sees("bundleActivatedSucessfullyPanel", $"{won} MB");
        await Reloaded(app);
        await app.Sees("mbValue", "12 MB");
        Assert.Equal((data + won, money - price, 3), (line.DataLeft, Money(), line.Stairs!.Plays));
    }

    [AvaloniaTheory]
    [InlineData("MBBar", "confirmActivateBundlePanel")]
    [InlineData("playBtn", "playRestartReachedTargetOf500MBPanel")]
    public async Task Without_an_offer_to_double_it_one_yes_takes_the_prize(string way, string question)
    {
        var (app, line) = await AtTheMenu(megabytes: 500);
        await using var _ = app;
        // An answer in which there is no offer.
        (app.Operator.Switches.Only, app.Operator.Switches.Status, app.Operator.Switches.Refusals) = ("prepareGetZelvoGameElementsRequest", 200, 1);
        app.Tap(way);
        await app.Sees(question);
        app.Tap("PromptYes");
        await app.Sees("bundleActivatedSucessfullyPanel", "500 MB");
        Assert.Equal(0, line.Stairs!.Megabytes);
    }

    [AvaloniaTheory]
    [InlineData(499, "notEnoughMbPanel")]
    [InlineData(500, "alreadyActiveBundlePanel")]
    public async Task A_prize_that_cannot_be_had_says_why(int megabytes, string panel)
    {
        var (app, line) = await AtTheMenu(megabytes, line: customer => customer.Bundles.Add(new("stairs-prize", new("", ""), DateTimeOffset.MaxValue) { DataMb = new(500) }));
        await using var _ = app;
        app.Tap("MBBar");
        await app.Until(() => app.Shows("TakePrize") || app.Shows(panel), "an answer");
        if (app.Shows("TakePrize")) app.Tap("TakePrize");
        await app.Sees(panel);
        Assert.Equal(megabytes, line.Stairs!.Megabytes);
    }

    [AvaloniaFact]
    public async Task The_gift_of_the_day_comes_once_and_reaches_the_backend_with_the_next_paid_run()
    {
        var (app, line) = await AtTheMenu();
        await using var _ = app;
        await Runs(app, "playFreeBtn");
        await Falls(app);
        app.Tap("dailyRewardBtn");
        await app.Sees("rewardedCoinsControl", "MB");
        var gift = int.Parse(app.TextOf("rewardedCoinsControl").Split(' ')[0]);
        app.Tap("PromptYes");
        Assert.Equal((false, "23:59:"), (app.Find("dailyRewardBtn")!.IsEffectivelyEnabled, app.TextOf("dailyRewardText")[..6]));

        await Runs(app, "restartBtn");
        await Falls(app);
        await app.Until(() => line.Stairs!.Megabytes == 40 + gift, "the gift");
    }

    [AvaloniaTheory]
    [InlineData("ReviveBtn", GameState.Playing)]
    [InlineData("SkipBtn", GameState.GameOver)]
    [InlineData(null, GameState.GameOver)]
    public async Task With_a_video_to_watch_a_second_chance_is_offered_for_a_while(string? button, GameState state)
    {
        await using var app = await TestApp.SignedIn();
        var services = new StairsServices(app.App.Requests, app.App.Texts, app.Store, app.App.Sounds, app.App.Navigation, app.Time);
        app.App.Scenes.Add("WithVideos", scene => new GameplayView { DataContext = StairsScenes.Gameplay(scene, services, new Random(1), new TestRun.ReadyVideo()) });
        await app.Open("WithVideos");
        await app.Sees("numberOfCreditsTxt");
        var game = await Runs(app, "playFreeBtn");
        game.Player.Finger.HoldsLeft = true;
        Loop(app).Advance(1.5);

        await app.Sees("reviveUI");
        app.App.Stage.Frames.MostPerSecond = button == null ? null : 0;
        if (button != null) app.Tap(button);
        else app.Time.Advance(TimeSpan.FromSeconds(4));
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

        foreach (var board in (string[])["lastMonthBtn", "allTimeBtn"])
        {
            app.Tap(board);
            await app.Sees("Podium", "Ana D. 9000 1");
            Assert.False(app.Shows("leaderBoardOverTen"));
        }
        app.PressBack();
        Assert.Equal(("Gameplay", false), (app.Scene, app.Shows("Podium")));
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
        app.Pull(-280, 0);
        app.LetGo();
        Assert.Equal(("DJ Ovi", false), (app.TextOf("CharacterName"), app.Shows("unlockButton")));
        Assert.Contains("30 more MB", app.TextOf("Missing"));

        app.Tap("Previous");
        app.Tap("unlockButton");
        await app.Sees("selectButon");
        Assert.Equal(("20", 20), (app.TextOf("totalCoinsTxt"), line.Stairs!.Megabytes));
        app.Tap("selectButon");
        await app.Sees("mbValue", "20 MB");
        Assert.Same(Character.All[1], Loop(app).Character);

        // As on another phone: it is owned, though the megabytes would no longer buy it.
        app.Store.Delete("Ovi Plazh");
        await app.Open("Character");
        await app.Sees("CharacterName", "Ovi Plazh");
        Assert.Equal((true, "20"), (app.Shows("selectButon"), app.TextOf("totalCoinsTxt")));
    }
}
