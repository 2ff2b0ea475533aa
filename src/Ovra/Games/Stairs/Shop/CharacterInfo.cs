using System.Numerics;
using Ovra.Games.Stairs.Look;
using Ovra.Platform;

namespace Ovra.Games.Stairs.Shop;

/// <summary>A product of the game's catalogue. Products and characters belong together by their order.</summary>
/// <param name="coinsToRelease">Null when the price cannot be read: it is not for sale then.</param>
public sealed record BallInfo(string ballId, string ballName, int? coinsToRelease, bool unlocked);

/// <summary>A character in the shop: what it costs, whether this player has it, and where it stands in the row.</summary>
public sealed class CharacterInfo(int sequenceNumber, BallInfo product, PreferenceStore store, CoinCounter counter)
{
    public int characterSequenceNumber => sequenceNumber;
    public string ProductId => product.ballId;
    public string characterName => product.ballName;
    public int? characterPrice => product.coinsToRelease;
    public Character Look => Character.All[sequenceNumber];
    public bool isFree => Look.isFree;
    public bool IsUnlocked => isFree || store.Whole(characterName) == 1;

    public Vector3 Position { get; set; }
    public float Scale { get; set; } = 1;

    /// <summary>About the vertical axis, in degrees.</summary>
    public float Angle { get; set; }

    /// <summary>Pays for it from the counter. False, and nothing changes, when that does not cover the price.</summary>
    public bool Unlock()
    {
        if (IsUnlocked)
            return true;
        if (characterPrice is not { } price || counter.Coins < price)
            return false;
        Grant();
        counter.Coins -= price;
        return true;
    }

    /// <summary>The backend says that it is paid for.</summary>
    public void Grant() => store.Set(characterName, 1);

    public void LockItem() => store.Set(characterName, 0);
}
