/*
 * Builds the flight upwards and places what lies on it. CreateNextStair puts a stair at
 * nextStairPos, draws its item and obstacles, may set it sliding, and raises ReportIsDue as the
 * score grows. The Create methods each take a node from its pool and activate it at the given
 * place. All chances go through Draws and the run's own Random.
 */
using System.Numerics;

namespace Ovra.Games.Stairs.Rules;

// The endless flight: every stair that is left behind comes back at the top.
public sealed partial class GameManager
{
    const int PointsBetweenReports = 50;

    /// <summary>
    /// PrepareGame sets it one step above firstStair, and PlaceStair moves it on by OneUp each
    /// time.
    /// </summary>
    Vector3 nextStairPos;
    int indexSignalSent;

    /// <summary>The backend wants to hear how the run stands.</summary>
    public event Action? ReportIsDue;

    /// <summary>The most obstacles that a new stair gets now.</summary>
    public int obstacleNumber { get; private set; }

    /// <summary>
    /// Both limits must leave room: the prize's Target for the balance, and the cap on what this
    /// run adds. A cap of 0 means no coins at all.
    /// </summary>
    internal bool MayPlaceCoin => currentGameUserData.actualMbytes < Target && currentGameUserData.Collected < maxMbytesForPlayWithLifes;

    /// <summary>
    /// The number of obstacles is drawn from 0 up to and including obstacleNumber, so 3 gives 0 to
    /// 3. A negative one is raised to 0 first, since Random.Next throws on a negative bound.
    /// </summary>
    public void CreateNextStair()
    {
        var stair = PlaceStair();
        var item = DrawItem();
        // Where a coin would be one too many, the stair stays bare.
        if (item != ItemType.Coin || MayPlaceCoin)
            stair.CreateObjects(Random.Next(Math.Max(0, obstacleNumber) + 1), true, item);

        // The upper score is exclusive, so 250 belongs to the second band only. Below 80 no band
        // fits and Move is not called.
        foreach (var band in movingStairData)
            if (Score >= band.minScoreToCreate && Score < band.maxScoreToCreate)
            {
                var speed = float.Lerp(band.minMovingSpeed, band.maxMovingSpeed, Random.NextSingle());
                stair.Move(band.frequency, band.limitLeft, band.limitRight, speed, band.lerpType[Random.Next(band.lerpType.Length)]);
                break;
            }

        // Whole division: 49 gives 0 and sends nothing, 50 gives 1 and sends the first report. The
        // count rises by one per stair, so a jump from 40 to 160 sends three reports over the next
        // three stairs.
        if (Score / PointsBetweenReports <= indexSignalSent)
            return;
        indexSignalSent++;
        ReportIsDue?.Invoke();
    }

    StairController PlaceStair()
    {
        var stair = GetStairControl();
        stair.Activate(nextStairPos);
        nextStairPos += OneUp;
        return stair;
    }

    /// <summary>A bonus stands for no item: every stair has one anyway.</summary>
    ItemType DrawItem()
    {
        foreach (var row in itemData)
            if (row.scoreToCreate <= Score && Draws(row.frequency))
                return row.itemType;
        return ItemType.Bonus_Score;
    }

    /// <summary>
    /// NextSingle can return exactly 0, so a chance of 0 has to be ruled out apart. It stays below
    /// 1, so a chance of 1 hits every time.
    /// </summary>
    internal bool Draws(float chance) => Random.NextSingle() <= chance && chance > 0;

    /// <summary>The stair that a ray straight down meets within a length.</summary>
    public StairController? StairBelow(Vector3 point, float length)
    {
        // The first stair hit is returned, not the nearest. firstStair does not come from the pool
        // and is therefore tried separately.
        foreach (var stair in listStairControl)
            if (stair.Bounds.IsHit(point, -Vector3.UnitY, length))
                return stair;
        return firstStair.Bounds.IsHit(point, -Vector3.UnitY, length) ? firstStair : null;
    }

    public void CreateObstacle(Vector3 place, StairController stair) => GetObstacleControl().Activate(place, stair);

    public void CreateCoin(Vector3 place, StairController stair) => GetCoinControl().Activate(place, stair);

    public void CreateBonusScore(Vector3 place, StairController stair) => GetBonusScoreControl().Activate(place, stair);

    public void CreateMysteryBox(Vector3 place, StairController stair) => GetMysteryBoxControl().Activate(place, stair);

    public void CreateHeart(Vector3 place, StairController stair) => GetHeartControl().Activate(place, stair);

    public void CreateMagnet(Vector3 place, StairController stair) => GetMagnetControl().Activate(place, stair);

    public void CreateTextMesh(Vector3 position, int bonusScore)
    {
        var text = GetTextMeshControl();
        // Activation comes first: SetScoreAndMoveUp takes the current Position as the start of the
        // rise.
        text.Activate(position);
        text.SetScoreAndMoveUp(bonusScore, textMeshMovingUpSpeed);
    }

    public void CreateFadingStair(Vector3 position)
    {
        var ring = GetFadingStairControl();
        ring.Activate(position);
        // Set on each use, because a ring from the pool still has the size and time of its last
        // landing.
        ring.FadingGround(stairScaleUpFactor, StairFadingTime);
    }

    public void CreateCoinExplodeEffect(Vector3 position) => GetCoinExplode().Activate(position);

    public void CreateBonusScoreExplodeEffect(Vector3 position) => GetBonusScoreExplode().Activate(position);

    public void CreateMysteryBoxExplodeEffect(Vector3 position) => GetMysteryExplode().Activate(position);

    public void CreateHeartExplodeEffect(Vector3 position) => GetHeartExplode().Activate(position);

    public void CreateMagnetExplodeEffect(Vector3 position) => GetMagnetExplode().Activate(position);

    public void CreateCubeExplodeEffect(Vector3 position) => GetCubeExplode().Activate(position);
}
