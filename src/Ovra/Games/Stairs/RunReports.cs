using System.Globalization;
using Ovra.Backend;
using Ovra.Engine;
using Ovra.Foundation;

namespace Ovra.Games.Stairs;

/// <summary>Tells the backend of every step of a run. A run starts only when the backend has allowed it.</summary>
public sealed class RunReports(Scene scene, StairsServices services, GameManager game) : Screen(scene, services.Requests)
{
    static readonly Handling Beside = StairsServices.Asking with { Blocks = false };

    readonly TrevikGameConstants trevIKGameContstants = new(services.Store);

    /// <summary>What the backend knows of the player may have changed.</summary>
    public event Action? ProfileIsStale;

    string Now => Scene.Time.GetLocalNow().ToString("yyyy-MM-dd-HH:mm", CultureInfo.InvariantCulture);

    bool IsFree => game.GameType == GameType.FreePlay;

    protected override void OnOpen()
    {
        game.ReportIsDue += () => _ = IsFree ? trevikGameIsPlayingFree() : trevikGameIsPlaying();
        game.GameStateChanged += state => { if (state == GameState.GameOver) ReportEnd(); };
        _ = trevikOpenGame();
        var isRestart = Scene.OpenedWith<RestartOpening>() != null;
        if (isRestart) _ = IsFree ? trevikStartGameFree() : trevikStartGame();
    }

    // What a run has collected counts also when the player walks away from it.
    protected override void OnClose()
    {
        if (game.IsUnderWay) ReportEnd();
    }

    Task trevikOpenGame() => Run(() => Ask(Http.prepareOpenGame(Now), Beside));

    public Task trevikStartGame() => Start(GameType.ForMByte, Http.prepareStartGame(Now));

    public Task trevikStartGameFree() => Start(GameType.FreePlay, Http.prepareStartGameFree(Now));

    Task Start(GameType kind, WebRequest request) => Run(async () =>
    {
        // The backend forgets a run when the next one starts.
        await services.LastReport.WaitAsync(Closed);
        var handling = StairsServices.Asking with { Order = $"stairs run {kind}" };
        if (await Try(request, handling) is not { } reply || game.GameState != GameState.Prepare) return;
        if (reply.Status != 200) ProfileIsStale?.Invoke();
        else if (reply.Body["id"][0]["value"].Text is { Length: > 0 } id) Begin(kind, id);
        else Requests.Unreadable(Scene, request, reply, handling);
    });

    void Begin(GameType kind, string id)
    {
        game.currentGameUserData.currentPlayingGameId = id;
        if (kind == GameType.ForMByte)
        {
            trevIKGameContstants.removeLife();
            game.currentGameUserData.actualMbytes += services.DailyReward.TakeWaiting();
        }
        game.SetGameType(kind);
        game.PlayingGame();
    }

    Task trevikGameIsPlaying() => Playing(Counted(Http.prepareGameIsPlaying));

    Task trevikGameIsPlayingFree() => Playing(Counted(Http.prepareGameIsPlayingFree));

    /// <summary>A lost one is not missed, the next follows soon. But a player without a network should know.</summary>
    Task Playing(WebRequest request) => Run(() => Try(request, Beside with { Explains = !Requests.IsOnline, TryAgain = static () => { } }));

    void ReportEnd() => _ = IsFree ? trevikEndGameFree() : trevikEndGame();

    Task trevikEndGame() => End(Counted(Http.prepareEndGame));

    Task trevikEndGameFree() => End(Counted(Http.prepareEndGameFree));

    /// <summary>Goes on without the scene, and can be sent again: the run's megabytes are in it.</summary>
    Task End(WebRequest request) => Run(async () =>
    {
        var handling = Beside with { Explains = !Scene.IsClosed, TryAgain = () => _ = End(request) };
        await (services.LastReport = Requests.Try(Scene, request, handling, CancellationToken.None));
        if (!Scene.IsClosed && !Requests.ErrorPanel.IsShown && !Requests.NoConnection.IsShown) ProfileIsStale?.Invoke();
    });

    WebRequest Counted(Func<string, string, string, string, string, WebRequest> report) => report(
        Now, game.currentGameUserData.currentPlayingGameId, game.Player.PlayerLifes.ToString(), game.currentGameUserData.actualMbytes.ToString(), game.Score.ToString());
}
