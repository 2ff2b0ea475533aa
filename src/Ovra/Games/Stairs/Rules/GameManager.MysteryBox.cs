/*
 * Chooses and plays out what a mystery box does to the flight. HandleMysteryBoxEvents draws an
 * event and SetOff starts it, but only while no sweep is running. All events except
 * Maximum_Player_Speed go through Sweep, which acts on the nodes of one pool from the lowest Z
 * upwards, with a pause after each. Sweep alone sets and clears isHandleMysteryBoxEvent.
 */
using Ovra.Design.Space;
using static Ovra.Games.Stairs.Rules.MysteryBoxEventType;

namespace Ovra.Games.Stairs.Rules;

// What a mystery box sets off: mostly a sweep that runs up the flight.
public sealed partial class GameManager
{
    public bool isHandleMysteryBoxEvent { get; private set; }

    public void HandleMysteryBoxEvents()
    {
        if (!isHandleMysteryBoxEvent)
            SetOff(DrawEvent());
    }

    /// <summary>
    /// Each row gets its own roll, in table order, so earlier rows weigh more. With 0.4 and then
    /// 0.15, the second comes up in 0.6 * 0.15 = 9% of draws. When no roll hits, the first kind of
    /// event is taken.
    /// </summary>
    internal MysteryBoxEventType DrawEvent()
    {
        foreach (var row in mysteryBoxEventData)
            if (Draws(row.frequency))
                return row.eventType;
        return Fixed_Item_Position;
    }

    internal void SetOff(MysteryBoxEventType what)
    {
        switch (what)
        {
            case Fixed_Item_Position:
                Start(FixingPositionForItem(Draws(0.5f) ? ItemType.Coin : ItemType.Bonus_Score));
                break;
            case Fill_Coin:
                Start(FillingCoins());
                break;
            case Collect_All_Coins:
                Start(CollectingAllCoins());
                break;
            case Fill_Obstacle:
                Start(FillingObstacles());
                break;
            case Destroy_All_Obstacles:
                Start(DestroyingAllObstacles());
                break;
            case Maximum_Player_Speed:
                Player.MinimumMovingPoints();
                break;
        }
    }

    IEnumerator<float> CollectingAllCoins() => Sweep(listCoinControl, IsInSight, coin => coin.ExplodeCoin(), 0.05f);

    IEnumerator<float> DestroyingAllObstacles() => Sweep(listObstacleControl, IsInSight, obstacle => obstacle.Explode(), 0.05f);

    IEnumerator<float> FillingCoins() => Sweep(listStairControl, stair => IsAhead(stair, 1), stair => stair.FillCoins(), 0.03f);

    IEnumerator<float> FillingObstacles() => Sweep(listStairControl, stair => IsAhead(stair, 2), stair => stair.FillObstacles(), 0.03f);

    IEnumerator<float> FixingPositionForItem(ItemType itemType)
    {
        // Drawn once, outside the sweep, so all items move to the same place across their stairs.
        // Places must not exceed the number of StairPosition values.
        var slot = (StairPosition)Random.Next(StairController.Places);
        return Sweep(
            itemType == ItemType.Coin ? listCoinControl : listBonusScoreControl,
            item => IsAhead(item, 1),
            item => item.MoveToPosition(itemMovingSpeed, slot),
            0.03f
        );
    }

    bool IsInSight(Node node) => World.Camera.ViewportY(node.Position) > -0.1f;

    /// <summary>
    /// With the ball at Z 16 and stairs of 1.6, two stairs ahead means beyond 19.2.
    /// </summary>
    bool IsAhead(Node node, int stairs) => node.Position.Z > Player.Position.Z + stairs * StairSize.Z;

    IEnumerator<float> Sweep<T>(Pool<T> pool, Func<T, bool> takesPart, Action<T> act, float interval)
        where T : Node
    {
        isHandleMysteryBoxEvent = true;
        // A copy, because acting on a member can change the pool. Life is noted with it, so that a
        // node given back and used again is not taken for the old one.
        var members = pool.Active.OrderBy(member => member.Position.Z).Select(member => (member, member.Life)).ToList();
        yield return members.Count * World.Step;
        foreach (var (member, life) in members)
        {
            // The ball goes on meanwhile: a coin may have been taken, a stair may have come too close.
            if (GameState != GameState.Playing || member.Life != life || !takesPart(member))
                continue;
            act(member);
            // Only members that were acted on cost time; skipped ones pass at once, and so does
            // the whole rest when play stops.
            yield return interval;
        }
        isHandleMysteryBoxEvent = false;
    }
}
