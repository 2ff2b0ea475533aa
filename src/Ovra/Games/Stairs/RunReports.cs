using Ovra.Backend;
using Ovra.Engine;
using Ovra.Foundation.Requesting;
using Ovra.Games.Stairs.Rules;
using Ovra.Platform;
using Ovra.Values;

namespace Ovra.Games.Stairs;

/// <summary>Tells the backend of every step of a run. A run starts only when the backend has allowed it.</summary>
public sealed class RunReports(Scene scene, StairsServices services, GameManager game) : Screen(scene, services.Requests)
{
    readonly TrevikGameConstants trevIKGameContstants = new(services.Store);

    // Taken now: a run that a sign-out ends is reported when the number is gone.
    readonly string number = services.Store.Text(Cons.authUserMsisdn);

    /// <summary>What the backend knows of the player may have changed.</summary>
    public event Action? ProfileIsStale;

    /// <summary>The player has just asked for another run. Nothing else starts one by itself: it may cost a play.</summary>
    public bool isRestart => Scene.OpenedWith<RestartOpening>() != null;

    /// <summary>Whatever goes wrong, the error panel leads to the start menu.</summary>
    public Handling Asking => field ??= StairsServices.Asking with { TryAgain = Reload, AfterRefusal = Reload };

    Handling Beside => Asking with { Blocks = false };

    string Now => Days.Stamp(Scene.Time);

    bool IsFree => game.GameType == GameType.FreePlay;

    protected override void OnOpen()
    {
        game.ReportIsDue += () => _ = IsFree ? trevikGameIsPlayingFree() : trevikGameIsPlaying();
        game.GameStateChanged += state =>
        {
            if (state == GameState.GameOver)
                ReportEnd();
        };
        _ = trevikOpenGame();
    }

    // What a run has collected counts also when the player walks away from it.
    protected override void OnClose()
    {
        if (game.IsUnderWay)
            ReportEnd();
    }

    /// <summary>Opens the start menu. Never during a run: its play would be gone.</summary>
    public void Reload()
    {
        if (!game.IsUnderWay)
            Scene.Stage.Load(Scene.Name);
    }

    Task trevikOpenGame() => Run(() => Ask(Http.prepareOpenGame(Now), Beside));

    public Task trevikStartGame() => Start(GameType.ForMByte, Http.prepareStartGame(Now));

    // It costs nothing: one that was started without our learning of it is simply never played.
    public Task trevikStartGameFree() => Start(GameType.FreePlay, Http.prepareStartGameFree(Now), again: () => trevikStartGameFree());

    Task Start(GameType kind, WebRequest request, Action? again = null) =>
        Run(async () =>
        {
            var result = await TryPlace(request, GameStart.Of($"stairs run {kind}") with { AskAgain = again });
            if (game.GameState != GameState.Prepare)
                return;
            if (result.IsDone)
                Begin(kind, GameStart.IdOf(result.Body));
            else if (result.Refusal != null)
                ProfileIsStale?.Invoke();
        });

    void Begin(GameType kind, string id)
    {
        game.currentGameUserData.currentPlayingGameId = id;
        services.Unreported.Forget();
        if (kind == GameType.ForMByte)
            trevIKGameContstants.removeLife();
        game.SetGameType(kind);
        game.PlayingGame();
    }

    Task trevikGameIsPlaying() => Playing(Figures.In(Http.prepareGameIsPlaying));

    Task trevikGameIsPlayingFree() => Playing(Figures.In(Http.prepareGameIsPlayingFree));

    /// <summary>A lost one is not missed, the next follows soon. But a player without a network should know.</summary>
    Task Playing(WebRequest request) => Run(() => Try(request, Beside with { Explains = !Requests.IsOnline }));

    void ReportEnd() => _ = IsFree ? trevikEndGameFree() : trevikEndGame();

    Task trevikEndGame() => End(Figures);

    Task trevikEndGameFree() => End(Figures);

    Task End(RunFigures run) =>
        Run(async () =>
        {
            // Before it is sent: the app may be closing.
            services.Unreported.Keep(run, number);
            await (services.LastReport = Deliver(run));
            if (!Scene.IsClosed && services.Unreported.Run == null)
                ProfileIsStale?.Invoke();
        });

    /// <summary>Waits for the report of the run before, and sends it once more if it is not known to have arrived.</summary>
    public async Task CatchUp()
    {
        await services.LastReport.WaitAsync(Closed);
        if (services.Unreported.Run is { } run)
            await (services.LastReport = Deliver(run)).WaitAsync(Closed);
    }

    /// <summary>Goes on without the scene.</summary>
    async Task Deliver(RunFigures run)
    {
        await Requests.UnderWay.Saved();
        var reply = await Requests.Try(Scene, run.AsEnd(Http), Beside with { Explains = !Scene.IsClosed }, CancellationToken.None);
        if (reply is { IsDone: true } or { IsFinal: true } && services.Unreported.Run == run)
            services.Unreported.Forget();
    }

    RunFigures Figures =>
        new(
            Now,
            game.currentGameUserData.currentPlayingGameId,
            IsFree,
            game.Player.PlayerLifes,
            game.currentGameUserData.actualMbytes,
            game.Score
        );
}
