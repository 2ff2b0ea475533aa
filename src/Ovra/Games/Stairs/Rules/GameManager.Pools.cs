/*
 * Keeps one pool for each kind of thing on the flight and hands out nodes from them. Each pool is
 * made when first read, and the Get methods take a node with Free. The caller must then Activate
 * it, which gives it its place and starts its life anew.
 */
using Avalonia.Media;
using Ovra.Design.Space;

namespace Ovra.Games.Stairs.Rules;

// Everything on the flight comes from pools, so that a run makes no garbage.
public sealed partial class GameManager
{
    /// <summary>The kinds of spike, by their height.</summary>
    static readonly float[] obstaclePrefabs = [1.05f, 0.85f];

    /// <summary>
    /// Made on demand because the factory needs this, which a property initializer may not name.
    /// </summary>
    public Pool<StairController> listStairControl => field ??= new(() => new(this));
    /// <summary>
    /// The height is drawn when an obstacle is made, not when it is used again, so each keeps its
    /// height for good.
    /// </summary>
    public Pool<ObstacleController> listObstacleControl =>
        field ??= new(() => new(this, obstaclePrefabs[Random.Next(obstaclePrefabs.Length)]));
    public Pool<FadingStairController> listFadingStairControl => field ??= new(() => new(World));
    public Pool<TextMeshController> textMeshControl => field ??= new(() => new(World));

    /// <summary>
    /// One pool for each kind, as an ItemController gets its kind on construction. It also lets a
    /// sweep go through the coins alone.
    /// </summary>
    public Pool<ItemController> listCoinControl => field ??= Items(ItemType.Coin);
    public Pool<ItemController> listBonusScoreControl => field ??= Items(ItemType.Bonus_Score);
    public Pool<ItemController> listMysteryBoxControl => field ??= Items(ItemType.Mystery_Box);
    public Pool<ItemController> listHeartControl => field ??= Items(ItemType.Heart);
    public Pool<ItemController> listMagnetControl => field ??= Items(ItemType.Magnet);

    /// <summary>
    /// A Burst cannot change its colour, so each colour needs its own pool.
    /// </summary>
    Pool<Burst> listCoinExplode => field ??= BurstsOf(Paint.Mango);
    Pool<Burst> listBonusScoreExplode => field ??= BurstsOf(Paint.LimeShade);
    Pool<Burst> listMysteryBoxExplode => field ??= BurstsOf(Paint.Lime);
    Pool<Burst> listHeartExplode => field ??= BurstsOf(Paint.MangoShade);
    Pool<Burst> listMagnetExplode => field ??= BurstsOf(Paint.Lilac300);
    Pool<Burst> listCubeExplode => field ??= BurstsOf(Paint.Ink700);

    /// <summary>
    /// The first read makes whichever of these pools do not exist yet; the array is then kept.
    /// </summary>
    public Pool<Burst>[] Bursts =>
        field ??= [listCoinExplode, listBonusScoreExplode, listMysteryBoxExplode, listHeartExplode, listMagnetExplode, listCubeExplode];

    Pool<ItemController> Items(ItemType kind) => new(() => new(this, kind));

    Pool<Burst> BurstsOf(Color colour) => new(() => new(World, colour));

    /// <summary>
    /// Gives a stair that is not yet placed; PlaceStair activates it.
    /// </summary>
    StairController GetStairControl() => listStairControl.Free();

    ObstacleController GetObstacleControl() => listObstacleControl.Free();

    FadingStairController GetFadingStairControl() => listFadingStairControl.Free();

    TextMeshController GetTextMeshControl() => textMeshControl.Free();

    ItemController GetCoinControl() => listCoinControl.Free();

    ItemController GetBonusScoreControl() => listBonusScoreControl.Free();

    ItemController GetMysteryBoxControl() => listMysteryBoxControl.Free();

    ItemController GetHeartControl() => listHeartControl.Free();

    ItemController GetMagnetControl() => listMagnetControl.Free();

    Burst GetCoinExplode() => listCoinExplode.Free();

    Burst GetBonusScoreExplode() => listBonusScoreExplode.Free();

    Burst GetMysteryExplode() => listMysteryBoxExplode.Free();

    Burst GetHeartExplode() => listHeartExplode.Free();

    Burst GetMagnetExplode() => listMagnetExplode.Free();

    Burst GetCubeExplode() => listCubeExplode.Free();
}
