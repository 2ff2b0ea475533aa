using System.Numerics;
using Ovra.Design.Space;
using Ovra.Foundation.Sound;

namespace Ovra.Games.Stairs.Rules;

/// <summary>Something on a stair that the ball can run into. It stands on its position.</summary>
public abstract class Touchable(GameManager game, Vector3 size) : Node(game.World)
{
    bool isTouched;

    protected GameManager Game => game;
    protected Vector3 Middle => Position + Vector3.UnitY * size.Y / 2;

    /// <summary>The ball has just come in.</summary>
    protected abstract void OnTouched();

    protected override void OnActivated() => isTouched = false;

    protected internal override void Touch()
    {
        var before = isTouched;
        isTouched =
            game.Player.PlayerState == PlayerState.Living && Box.On(Position, size).Touches(game.Player.Position, PlayerController.Radius);
        if (isTouched && !before)
            OnTouched();
    }
}

/// <summary>A spike. It hurts in a narrower room than it seems to take, so that a near miss is a miss.</summary>
public sealed class ObstacleController(GameManager game, float height) : Touchable(game, new(0.24f, height * 0.6f, 0.24f))
{
    public float Height => height;

    protected override void OnTouched() => Game.Player.Hit(this);

    public void Explode()
    {
        Game.CreateCubeExplodeEffect(Middle);
        Deactivate();
    }
}

/// <summary>A bonus that lies on a stair, or a coin, magnet, mystery box or heart that hovers over it.</summary>
public sealed class ItemController(GameManager game, ItemType itemType)
    : Touchable(game, new(0.6f, itemType == ItemType.Bonus_Score ? 0.3f : 1, 0.6f))
{
    const float minRotatingSpeed = 150,
        maxRotatingSpeed = 300;
    const float MagnetReach = 7,
        MagnetSpeed = 10;

    float rotatingSpeed;

    public ItemType ItemType => itemType;

    /// <summary>About the vertical axis, in degrees.</summary>
    public float Angle { get; private set; }

    protected override void OnActivated()
    {
        base.OnActivated();
        Angle = 0;
        rotatingSpeed = float.Lerp(minRotatingSpeed, maxRotatingSpeed, Game.Random.NextSingle());
    }

    protected internal override void Update()
    {
        if (itemType != ItemType.Bonus_Score)
            Angle += rotatingSpeed * World.Step;
        if (itemType != ItemType.Coin || Game.Player.PlayerState != PlayerState.Living)
            return;
        var way = Game.Player.Position - Position;
        if (Game.Player.IsOnMagnetMode && way.Z < 0 && way.Length() <= MagnetReach)
            Detach();
        // Off its stair it flies until it is caught, whatever becomes of the magnet.
        if (Parent == null && way != Vector3.Zero)
            Position += Vector3.Normalize(way) * MagnetSpeed * World.Step;
    }

    protected override void OnTouched()
    {
        Game.Play(
            itemType switch
            {
                ItemType.Bonus_Score => Effect.BonusScore,
                ItemType.Coin => Effect.Coin,
                _ => Effect.Item,
            }
        );
        switch (itemType)
        {
            case ItemType.Coin:
                ExplodeCoin();
                return;
            case ItemType.Bonus_Score:
                Game.CreateBonusScoreExplodeEffect(Middle);
                Game.Player.TakeBonus();
                break;
            case ItemType.Magnet:
                Game.CreateMagnetExplodeEffect(Position);
                Game.Player.EnableMagnetMode();
                break;
            case ItemType.Mystery_Box:
                Game.CreateMysteryBoxExplodeEffect(Middle);
                Game.HandleMysteryBoxEvents();
                break;
            case ItemType.Heart:
                Game.CreateHeartExplodeEffect(Position);
                Game.Player.IncreasePlayerLifes(1);
                break;
        }
        Deactivate();
    }

    /// <summary>The coin is taken: a megabyte more.</summary>
    public void ExplodeCoin()
    {
        Game.currentGameUserData.actualMbytes++;
        Game.CreateCoinExplodeEffect(Middle);
        Deactivate();
    }

    /// <summary>Glides to a place of its stair; an obstacle there makes way.</summary>
    public void MoveToPosition(float speed, StairPosition posName)
    {
        if (Parent is not StairController stairControl)
            return;
        var end = StairController.Place(posName);
        stairControl.RemoveObstacleAtPos(end);
        Start(Gliding(LocalPosition, end, speed > 0 ? Vector3.Distance(LocalPosition, end) / speed : 0));
    }

    IEnumerator<float> Gliding(Vector3 start, Vector3 end, float duration)
    {
        for (var gone = World.Step; Parent != null; gone += World.Step)
        {
            LocalPosition = gone < duration ? Vector3.Lerp(start, end, gone / duration) : end;
            if (gone >= duration)
                break;
            yield return World.NextStep;
        }
    }
}
