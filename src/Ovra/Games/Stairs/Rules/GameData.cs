using Ovra.Design.Space;

namespace Ovra.Games.Stairs.Rules;

public enum GameState
{
    Prepare,
    Playing,
    Revive,
    GameOver,
}

/// <summary>A run for megabytes costs one of the day's plays; a free one only counts for the rankings.</summary>
public enum GameType
{
    ForMByte,
    FreePlay,
}

public enum PlayerState
{
    Prepare,
    Living,
    Die,
}

/// <summary>A coin is a megabyte.</summary>
public enum ItemType
{
    Bonus_Score,
    Coin,
    Magnet,
    Mystery_Box,
    Heart,
}

public enum MysteryBoxEventType
{
    Fixed_Item_Position,
    Fill_Coin,
    Maximum_Player_Speed,
    Collect_All_Coins,
    Fill_Obstacle,
    Destroy_All_Obstacles,
}

public enum StairPosition
{
    CENTER,
    MIDDLE_LEFT,
    MIDDLE_RIGHT,
    CORNER_LEFT,
    CORNER_RIGHT,
}

/// <summary>From which score an item appears, and its chance when its turn comes.</summary>
public readonly record struct ItemData(ItemType itemType, int scoreToCreate, float frequency);

public readonly record struct EventData(MysteryBoxEventType eventType, float frequency);

/// <summary>How stairs slide while the score is at least the minimum and below the maximum.</summary>
public sealed record MovingStairData(
    int minScoreToCreate,
    int maxScoreToCreate,
    float limitLeft,
    float limitRight,
    float minMovingSpeed,
    float maxMovingSpeed,
    float frequency,
    LerpType[] lerpType
);

/// <summary>The player as the backend last told it, and what the run has added.</summary>
public sealed class GameUserData
{
    public string currentPlayingGameId { get; set; } = "";

    /// <summary>Plays left, not hearts.</summary>
    public int lives { get; set; }

    /// <summary>KCoins; null while they are not known.</summary>
    public int? actualCoins { get; set; }
    public int initialMbytes { get; set; }
    public int actualMbytes { get; set; }
    public int maxPoints { get; set; }

    public int Collected => actualMbytes - initialMbytes;
}

/// <summary>Videos that a player watches for a second chance or for coins.</summary>
public interface IRewardedVideo
{
    bool IsReady { get; }

    /// <summary>True when it was watched to its end.</summary>
    Task<bool> Show();
}

/// <summary>The operator shows no advertising.</summary>
public sealed class NoRewardedVideo : IRewardedVideo
{
    public bool IsReady => false;

    public Task<bool> Show() => Task.FromResult(false);
}
