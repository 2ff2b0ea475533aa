using System.Numerics;
using Ovra.Design.Space;

namespace Ovra.Games.Stairs.Rules;

/// <summary>A stair with five places on it. Its position is the middle of its top.</summary>
public sealed class StairController(GameManager game) : Node(game.World)
{
    public const int Places = 5;

    public static readonly Vector3 Center = Vector3.Zero,
        MiddleLeft = new(-1, 0, 0),
        MiddleRight = new(1, 0, 0),
        ConnerLeft = new(-2, 0, 0),
        ConnerRight = new(2, 0, 0);

    /// <summary>So far before the camera a stair has left the view.</summary>
    const float Respawn = 1;

    static readonly Vector3[] All = [Center, MiddleLeft, MiddleRight, ConnerLeft, ConnerRight];

    /// <summary>The places that are still free.</summary>
    readonly List<Vector3> listTransform = new(Places);

    public bool isCreatingObjects { get; private set; }

    /// <summary>Counted from the first stair, which is 0.</summary>
    public int Number => (int)MathF.Round(Position.Z / GameManager.StairSize.Z);

    public Box Bounds => Box.On(Position - Vector3.UnitY * GameManager.StairSize.Y, GameManager.StairSize);

    public static Vector3 Place(StairPosition name) => All[(int)name];

    protected override void OnActivated()
    {
        isCreatingObjects = false;
        listTransform.Clear();
        listTransform.AddRange(All);
    }

    protected internal override void Touch()
    {
        if (this == game.firstStair || Position.Z > World.Camera.Position.Z + Respawn)
            return;
        Deactivate();
        game.CreateNextStair();
    }

    /// <summary>Fills the stair, one thing a step. One place always stays without an obstacle.</summary>
    public void CreateObjects(int obstacleNumber, bool createDoubleScoreObject, ItemType itemToCreate) =>
        Start(Filling(Math.Min(obstacleNumber, Places - 1), createDoubleScoreObject, itemToCreate));

    IEnumerator<float> Filling(int obstacles, bool withBonus, ItemType item)
    {
        isCreatingObjects = true;
        for (var i = 0; i < obstacles; i++)
        {
            game.CreateObstacle(TakePlace(), this);
            yield return World.NextStep;
        }
        if (withBonus)
        {
            // The bonus lies flat: an item may hover over it.
            game.CreateBonusScore(listTransform[game.Random.Next(listTransform.Count)], this);
            yield return World.NextStep;
        }
        var raised = Vector3.UnitY * 0.2f;
        switch (item)
        {
            case ItemType.Coin:
                game.CreateCoin(TakePlace(), this);
                break;
            case ItemType.Magnet:
                game.CreateMagnet(TakePlace() + raised, this);
                break;
            case ItemType.Mystery_Box:
                game.CreateMysteryBox(TakePlace() + raised, this);
                break;
            case ItemType.Heart:
                game.CreateHeart(TakePlace() + raised, this);
                break;
        }
        yield return World.NextStep;
        isCreatingObjects = false;
    }

    Vector3 TakePlace()
    {
        var place = listTransform[game.Random.Next(listTransform.Count)];
        listTransform.Remove(place);
        return place;
    }

    /// <summary>With that chance the stair swings between the limits as long as it is in play.</summary>
    public void Move(float frequency, float limitLeft, float limitRight, float speed, LerpType lerpType)
    {
        if (game.Draws(frequency) && limitLeft < limitRight && speed > 0)
            Start(Sliding(limitLeft, limitRight, speed, lerpType));
    }

    IEnumerator<float> Sliding(float left, float right, float speed, LerpType curve)
    {
        while (isCreatingObjects)
            yield return World.NextStep;
        for (var leftwards = game.Draws(0.5f); ; leftwards = !leftwards)
        {
            var (from, to) = (Position.X, leftwards ? left : right);
            var duration = Math.Abs(to - from) / speed;
            for (var gone = 0f; gone < duration; )
            {
                gone += World.Step;
                Position = Position with { X = float.Lerp(from, to, Curves.Ease(curve, Curves.Share(gone, duration))) };
                yield return World.NextStep;
            }
        }
    }

    /// <summary>Adds a coin, unless there is one or it would be one too many.</summary>
    public void FillCoins()
    {
        var hasRoom = !isCreatingObjects && Item(ItemType.Coin) == null && listTransform.Count > 0;
        if (hasRoom && game.MayPlaceCoin)
            Start(AddingCoin());
    }

    IEnumerator<float> AddingCoin()
    {
        var place = TakePlace();
        game.CreateCoinExplodeEffect(Position + place);
        yield return World.NextStep;
        game.CreateCoin(place, this);
    }

    /// <summary>Sets obstacles on all free places but one, and never on the bonus.</summary>
    public void FillObstacles()
    {
        if (!isCreatingObjects)
            Start(AddingObstacles());
    }

    IEnumerator<float> AddingObstacles()
    {
        if (listTransform.Remove(Item(ItemType.Bonus_Score)?.LocalPosition ?? Center))
            yield return World.NextStep;
        while (listTransform.Count > 1)
        {
            var place = TakePlace();
            game.CreateCubeExplodeEffect(Position + place);
            yield return World.NextStep;
            game.CreateObstacle(place, this);
            yield return World.NextStep;
        }
    }

    public void RemoveObstacleAtPos(Vector3 localPos) =>
        Children.OfType<ObstacleController>().FirstOrDefault(o => o.LocalPosition == localPos)?.Explode();

    ItemController? Item(ItemType kind) => Children.OfType<ItemController>().FirstOrDefault(item => item.ItemType == kind);
}
