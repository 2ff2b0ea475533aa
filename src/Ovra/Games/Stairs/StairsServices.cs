using Ovra.Engine;
using Ovra.Foundation.Navigation;
using Ovra.Foundation.Requesting;
using Ovra.Foundation.Sound;
using Ovra.Foundation.Texts;
using Ovra.Games.Stairs.Look;
using Ovra.Games.Stairs.Rules;
using Ovra.Platform;

namespace Ovra.Games.Stairs;

/// <summary>What the game's screens stand on, and what lasts from one of them to the next.</summary>
public sealed record StairsServices(
    Requests Requests,
    SplashReader Texts,
    PreferenceStore Store,
    Sounds Sounds,
    SceneTransitioner Navigation,
    TimeProvider Time
)
{
    /// <summary>The game sends no error reports, and an expired sign-in must not cost a run.</summary>
    public static readonly Handling Asking = new() { Reports = false, Resends = true };

    public PageTexts GameTexts { get; } = Texts.Page("game_page");
    public Json Config => Texts.ramSplash["config"]["game"];
    public CoinCounter Counter { get; } = new(Store);
    public DailyReward DailyReward { get; } = new(Store, Time, Random.Shared);

    /// <summary>The report of the last run's end, while it is on its way: the profile is only right after it.</summary>
    public Task LastReport { get; set; } = Task.CompletedTask;

    public UnreportedRun Unreported { get; } = new(Requests.UnderWay);

    /// <summary>The kind of run that was last asked for again.</summary>
    public GameType RestartType
    {
        get => Store.Text(Cons.gameRestartType) == nameof(GameType.ForMByte) ? GameType.ForMByte : GameType.FreePlay;
        set => Store.Set(Cons.gameRestartType, value.ToString());
    }

    public int SelectedCharacter
    {
        get => Math.Clamp(Store.Whole("gameCharacter"), 0, Character.All.Count - 1);
        set => Store.Set("gameCharacter", value);
    }
}

/// <summary>The megabytes collected, as the shop counts them.</summary>
public sealed class CoinCounter(PreferenceStore store)
{
    public int Coins
    {
        get => store.Whole(Cons.gameCoins);
        set => store.Set(Cons.gameCoins, value);
    }
}

/// <summary>The plays left, as this phone last knew them.</summary>
public sealed class TrevikGameConstants(PreferenceStore store)
{
    public int lifesToPlay
    {
        get => store.Whole(Cons.gameLifesToPlay);
        set => store.Set(Cons.gameLifesToPlay, value);
    }

    public void removeLife()
    {
        if (lifesToPlay > 0)
            lifesToPlay--;
    }
}

/// <summary>A few coins for the game's own counter, once a day. The backend never hears of them.</summary>
public sealed class DailyReward(PreferenceStore store, TimeProvider time, Random random)
{
    const string NextKey = "gameDailyRewardMinute";
    const int Least = 2,
        Most = 8;

    public DateTimeOffset Next => DateTimeOffset.UnixEpoch.AddMinutes(store.Whole(NextKey));
    public bool CanRewardNow => time.GetUtcNow() >= Next;

    /// <summary>Draws the day's reward and starts the wait for the next one.</summary>
    public int Draw()
    {
        store.Set(NextKey, (int)(time.GetUtcNow().AddDays(1) - DateTimeOffset.UnixEpoch).TotalMinutes);
        return random.Next(Least, Most + 1);
    }
}
