using System.Numerics;
using Ovra.Design.Space;
using Ovra.Engine;
using Ovra.Foundation.Sound;

namespace Ovra.Games.Stairs.Rules;

/// <summary>One run of the stairs game with all its rules. It knows no screen and no backend, and moves only when its world steps.</summary>
public sealed partial class GameManager : Node
{
    public static readonly Vector3 StairSize = new(5, 0.45f, 1.6f);

    /// <summary>From one stair to the next.</summary>
    public static readonly Vector3 OneUp = StairSize with { X = 0 };

    readonly Func<Json> config;

    /// <param name="config">The game's part of the remote settings, as it is now.</param>
    public GameManager(Func<Json> config, Random random, IRewardedVideo video)
        : base(new World())
    {
        this.config = config;
        Random = random;
        Video = video;
        Player = new(this);
        firstStair = new(this);
        Water = new(World, random);
    }

    public event Action<GameState>? GameStateChanged;
    public event Action<Effect>? Sounded;

    public Random Random { get; }
    public IRewardedVideo Video { get; }
    public PlayerController Player { get; }
    public StairController firstStair { get; }
    public WaterPlaneGenerator Water { get; }
    public GameUserData currentGameUserData { get; } = new();
    public GameType GameType { get; private set; } = GameType.FreePlay;
    public int Score { get; set; }

    /// <summary>The run has had its second chance.</summary>
    public bool IsRevived { get; private set; }

    public GameState GameState
    {
        get;
        private set
        {
            if (field == value)
                return;
            field = value;
            GameStateChanged?.Invoke(value);
        }
    } = GameState.GameOver;

    public bool IsUnderWay => GameState is GameState.Playing or GameState.Revive;

    /// <summary>The tables of that kind hold from the next stair on.</summary>
    public void SetGameType(GameType gameType)
    {
        GameType = gameType;
        initialiseVariablesFromServices();
        if (gameType != GameType.FreePlay)
            return;
        // A free run earns no megabytes, so the first stairs must not hold any out.
        foreach (var coin in listCoinControl)
            coin.Deactivate();
    }

    /// <summary>Builds the first flight and puts the ball before it.</summary>
    public void PrepareGame()
    {
        GameState = GameState.Prepare;
        obstacleNumber = minObstacleNumber;
        Activate();
        firstStair.Activate();
        nextStairPos = OneUp;
        Player.Activate(Vector3.UnitY * PlayerController.Radius);
        new CameraController(Player).Activate();
        Water.Activate();
        for (var i = 0; i < firstEmptyStairs; i++)
            PlaceStair().CreateObjects(0, false, ItemType.Bonus_Score);
        for (var i = 0; i < firstNormalStairs; i++)
            CreateNextStair();
        // The world rests behind the menu, so the stairs are given the steps that filling them takes.
        while (listStairControl.Active.Any(stair => stair.isCreatingObjects))
            World.Tick();
    }

    public void PlayingGame() => GameState = GameState.Playing;

    public void Revive() => GameState = GameState.Revive;

    public void SetContinueGame()
    {
        IsRevived = true;
        PlayingGame();
    }

    public void GameOver() => GameState = GameState.GameOver;

    internal void Play(Effect effect) => Sounded?.Invoke(effect);

    protected internal override void Update()
    {
        if (GameState != GameState.Playing)
            return;
        var more = scoreToIncreaseObstacle == 0 ? 0 : Math.Max(0, Score / scoreToIncreaseObstacle);
        obstacleNumber = Math.Min(maxObstacleNumber, minObstacleNumber + more);
        Water.ChangeColour(waterColorLerpTime);
    }
}
