/*
 * Moves the ball through a run with coroutines and a per-step update that share its position and
 * state. When the game starts playing, PlayerLiving starts MovingForward, which plans a jump as a
 * list of points, walks one point a step and plans the next as long as Lands finds a stair.
 * Meanwhile Update changes X alone and sets how many points the next jump gets. A missed stair and
 * the last lost heart both end in PlayerDie, which chooses between a revival and the end of the
 * game. PlayerPrepare has to come before a new run, as it fills the hearts.
 */
using System.Numerics;
using Avalonia.Media;
using Ovra.Design.Space;
using Effect = Ovra.Foundation.Sound.Effect;

namespace Ovra.Games.Stairs.Rules;

/// <summary>The ball. It bounces from stair to stair by itself; the player only steers it sideways.</summary>
public sealed class PlayerController : Node
{
    public const float Radius = 0.45f;
    public const int MostLifes = 3,
        LongestChain = 10;

    const float LandingReach = 2,
        SteeringThreshold = 0.005f,
        SteeringTime = 0.025f,
        FallSpeed = 5,
        FallTime = 3;

    static readonly Color flashingColor = Colors.White,
        greyOutColor = Colors.Black;

    readonly GameManager game;
    readonly List<Vector3> points = [];
    Vector3 velocity,
        lastPosition;
    /// <summary>
    /// firstX is the finger's X at the previous step; crazyTimeLeft is in seconds.
    /// </summary>
    float firstX,
        crazyTimeLeft;
    /// <summary>
    /// A jump of fewer points takes fewer steps and so is faster. The bonus count rests at 1, so
    /// the first bonus of a chain earns 2.
    /// </summary>
    int movingPoints,
        bonusScoreCount = 1;
    bool isBonusScore;

    /// <summary>
    /// With these values a jump has 32 points below a score of 200, 30 from 200 on, and reaches the
    /// floor of 18 at 1400.
    /// </summary>
    internal int maxMovingPoints = 32,
        minMovingPoints = 18,
        scoreToDecreaseMovingPoints = 200,
        movingPointsDecreaseAmount = 2;
    internal float bouncingHeight = 6,
        swipeSpeed = 12,
        crazyModeTime = 5,
        flashingDelay = 0.05f,
        magnetTime = 10;

    public PlayerController(GameManager game)
        : base(game.World)
    {
        this.game = game;
        game.GameStateChanged += GameManager_GameStateChanged;
    }

    public event Action<int>? LifesChanged;

    /// <summary>A magnet has begun to work, for so many seconds.</summary>
    public event Action<float>? MagnetBegan;

    public Finger Finger { get; } = new();
    public PlayerState PlayerState { get; private set; } = PlayerState.Die;
    public Vector3 CurrentStairPos { get; private set; }
    public bool IsOnMagnetMode { get; private set; }
    public bool isOnCrazyMode => crazyTimeLeft > 0;

    /// <summary>Just hurt, and safe for a moment.</summary>
    public bool isFlashing { get; private set; }

    /// <summary>The colour that covers the ball while it flashes.</summary>
    public Color? Flash { get; private set; }

    /// <summary>False once it has burst on a spike.</summary>
    public bool IsWhole { get; private set; } = true;

    /// <summary>About the x axis, in degrees: half a turn a jump.</summary>
    public float Turned { get; private set; }

    /// <summary>Hearts.</summary>
    public int PlayerLifes
    {
        get;
        private set
        {
            // Listeners are told even when the number stays the same, as when a heart is taken at
            // full hearts.
            field = value;
            LifesChanged?.Invoke(value);
        }
    }

    public void PlayerPrepare()
    {
        PlayerState = PlayerState.Prepare;
        PlayerLifes = MostLifes;
        crazyTimeLeft = 0;
        movingPoints = maxMovingPoints;
    }

    void GameManager_GameStateChanged(GameState state)
    {
        if (state == GameState.Playing)
            PlayerLiving();
    }

    void PlayerLiving()
    {
        // Comes before the coroutines are started: jumping and flashing both stop when they find
        // the ball not living.
        PlayerState = PlayerState.Living;
        Finger.Lift();
        if (game.IsRevived)
        {
            IsWhole = true;
            Position = lastPosition with { X = 0 };
            PlayerLifes = game.LifesAfterRevived;
            Start(FlashingPlayer());
        }
        // Gives a revival a place to return to even if the ball never lands once.
        lastPosition = Position;
        Start(MovingForward());
    }

    void PlayerDie()
    {
        // Set first, so that a jump still under way ends at its next check. A run gets one revival
        // at most, and only with a video ready.
        PlayerState = PlayerState.Die;
        crazyTimeLeft = 0;
        if (!game.IsRevived && game.Video.IsReady)
            game.Revive();
        else
            game.GameOver();
    }

    protected internal override void Update()
    {
        if (PlayerState != PlayerState.Living)
            return;
        Steer();
        if (isOnCrazyMode)
            crazyTimeLeft -= World.Step;
        else
            DecreaseMovingPoints();
    }

    void Steer()
    {
        Finger.Step();
        // Only the change since the last step steers, so a finger held still does not. Divided by
        // the pace and clamped, it puts the target at most swipeSpeed units a second away.
        var moved = Finger.X - firstX;
        firstX = Finger.X;
        if (Math.Abs(moved) >= SteeringThreshold)
            Position = Curves.Follow(
                Position,
                Position + Vector3.UnitX * Math.Clamp(moved / Finger.Pace, -1, 1) * swipeSpeed * World.Step,
                ref velocity,
                SteeringTime
            );
    }

    void DecreaseMovingPoints()
    {
        // A score of 450 gives 2 stages and 32 - 2 * 2 = 28 points. A jump already planned keeps
        // its own points.
        var stages = scoreToDecreaseMovingPoints == 0 ? 0 : Math.Max(0, game.Score / scoreToDecreaseMovingPoints);
        movingPoints = Math.Max(minMovingPoints, maxMovingPoints - movingPointsDecreaseAmount * stages);
    }

    // ---- jumping: one point of the curve a step

    IEnumerator<float> MovingForward()
    {
        do
        {
            PlanJump();
            for (var i = 0; i < points.Count; i++)
            {
                // The curve rules Y and Z only; X stays as Steer has left it.
                Position = points[i] with { X = Position.X };
                Turned = (Turned + 180f / points.Count) % 360;
                yield return World.NextStep;
                // A spike may have ended the run during this step. Leaving here skips the fall and
                // a second PlayerDie.
                if (PlayerState != PlayerState.Living)
                    yield break;
                // Waits for the first step of the jump to pass, so that a bonus touched on landing
                // has already set isBonusScore.
                if (i == 0)
                    ResetBonusScoreCount();
            }
        } while (Lands());

        game.Play(Effect.Fall);
        PlayerDie();
        // The fall goes on after the death is reported, and stops as soon as a revival changes the
        // state, or it would drag the revived ball down.
        for (var gone = 0f; gone < FallTime && PlayerState == PlayerState.Die; gone += World.Step)
        {
            Position -= Vector3.UnitY * FallSpeed * World.Step;
            yield return World.NextStep;
        }
    }

    void PlanJump()
    {
        var (start, end) = (Position, Position + GameManager.OneUp);
        // A quadratic curve rises half as far as its control point: a bouncingHeight of 6 lifts
        // the ball 3 above the middle of the straight way.
        var control = (start + end) / 2 + Vector3.UnitY * bouncingHeight;
        points.Clear();
        points.Add(start);
        for (var j = 1; j <= movingPoints; j++)
            points.Add(CalculateQuadraticBezierPoint((float)j / movingPoints, start, control, end));
    }

    public static Vector3 CalculateQuadraticBezierPoint(float t, Vector3 p0, Vector3 p1, Vector3 p2) =>
        (1 - t) * (1 - t) * p0 + 2 * (1 - t) * t * p1 + t * t * p2;

    bool Lands()
    {
        if (game.StairBelow(Position, LandingReach) is not { } stair)
            return false;
        CurrentStairPos = stair.Position;
        lastPosition = Position;
        game.CreateFadingStair(stair.Position + Vector3.UnitY * 0.01f);
        return true;
    }

    // ---- points

    /// <summary>A jump that does not start from a bonus earns one point and ends the chain.</summary>
    void ResetBonusScoreCount()
    {
        if (!isBonusScore)
        {
            game.Play(Effect.Score);
            bonusScoreCount = 1;
            game.Score++;
        }
        isBonusScore = false;
    }

    internal void TakeBonus()
    {
        isBonusScore = true;
        // Bonuses on successive jumps earn 2, 3, 4 and so on up to 10 each.
        bonusScoreCount = Math.Min(LongestChain, bonusScoreCount + 1);
        game.Score += bonusScoreCount;
        game.CreateTextMesh(Position, bonusScoreCount);
    }

    // ---- hearts

    internal void Hit(ObstacleController obstacle)
    {
        // The spike stays whole. It reports a touch only when the ball comes in, so it does not
        // hurt later if the flashing ends while they still overlap.
        if (isFlashing)
            return;
        game.Play(Effect.Obstacle);
        obstacle.Explode();
        IsWhole = --PlayerLifes > 0;
        if (IsWhole)
            Start(FlashingPlayer());
        else
            PlayerDie();
    }

    public void IncreasePlayerLifes(int amount) => PlayerLifes = Math.Min(PlayerLifes + amount, MostLifes);

    IEnumerator<float> FlashingPlayer()
    {
        isFlashing = true;
        // Without a delay the budget would never be used up, and the ball safe for ever.
        var delay = Math.Max(flashingDelay, World.Step);
        // Each round lasts two delays but costs one: 0.05 gives 20 rounds of 0.1 seconds, about
        // two seconds in all. The small limit absorbs rounding errors.
        for (var budget = 1f; budget > 0.001f && PlayerState != PlayerState.Die; budget -= delay)
        {
            Flash = flashingColor;
            yield return delay;
            Flash = greyOutColor;
            yield return delay;
        }
        isFlashing = false;
        Flash = null;
    }

    // ---- for a while

    /// <summary>The fastest jumps there are.</summary>
    public void MinimumMovingPoints()
    {
        // A second call while the mode runs does not prolong it. Update leaves movingPoints alone
        // until the time is up, then the score decides again.
        if (!isOnCrazyMode)
        {
            movingPoints = minMovingPoints;
            crazyTimeLeft = crazyModeTime;
        }
    }

    public void EnableMagnetMode()
    {
        // A magnet taken while another works adds no time and raises no event.
        if (!IsOnMagnetMode)
            Start(Attracting());
    }

    IEnumerator<float> Attracting()
    {
        IsOnMagnetMode = true;
        MagnetBegan?.Invoke(magnetTime);
        yield return magnetTime;
        IsOnMagnetMode = false;
    }
}
