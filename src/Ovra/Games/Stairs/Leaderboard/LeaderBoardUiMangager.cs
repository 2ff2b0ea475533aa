/*
 * Reads three rankings and shows one of them at a time. Opening the panel starts three independent
 * reads, each of which fills its own Board, so one may fail while the others appear. Switching
 * between them only changes Shown and asks for nothing. A Board splits the received members into
 * podium, rows and, for a player ranked too low, a separate row of their own.
 */
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Backend;
using Ovra.Engine;
using Ovra.Foundation;
using Ovra.Foundation.Requesting;
using Ovra.Foundation.Texts;
using Ovra.Values;

namespace Ovra.Games.Stairs.Leaderboard;

/// <summary>The rankings of all time, this month and the last one.</summary>
public sealed partial class LeaderBoardUiMangager : Screen
{
    public LeaderBoardUiMangager(Scene scene, StairsServices services)
        : base(scene, services.Requests)
    {
        Texts = services.GameTexts;
        allTimeLeaderBoard = new(Texts["all_time"]);
        currentMonthLeaderBoard = new(Texts["game_current_ranking"]);
        lastMonthLeaderBoard = new(Texts["game_previous_ranking"]);
        Shown = currentMonthLeaderBoard;
    }

    public PageTexts Texts { get; }
    public Board allTimeLeaderBoard { get; }
    public Board currentMonthLeaderBoard { get; }
    public Board lastMonthLeaderBoard { get; }

    [ObservableProperty]
    public partial bool leaderboardUI { get; set; }

    [ObservableProperty]
    public partial Board Shown { get; private set; }

    /// <summary>Opens the rankings.</summary>
    [RelayCommand]
    void RateAppBtn()
    {
        // First, so that whatever the reading brings up lies over it.
        leaderboardUI = true;
        ReadBoards();
    }

    [RelayCommand]
    void ReadBoards()
    {
        // None waits for another. Only the current month blocks the screen, the board that is
        // shown at first; the other two arrive in the background.
        _ = getCurrentMonthLeaderBoards();
        _ = getLastMonthLeaderBoards();
        _ = getAllTimeLeaderBoards();
    }

    [RelayCommand]
    void CloseLeaderboardBtn() => leaderboardUI = false;

    [RelayCommand]
    void showAllTimeLeaderBoard() => Shown = allTimeLeaderBoard;

    [RelayCommand]
    void showCurrentMonthLeaderBoard() => Shown = currentMonthLeaderBoard;

    [RelayCommand]
    void showLastMonthLeaderBoard() => Shown = lastMonthLeaderBoard;

    Task getCurrentMonthLeaderBoards() => Read(currentMonthLeaderBoard, Http.prepareGetGameCurrentMonthLeaderboard(), blocks: true);

    Task getLastMonthLeaderBoards() => Read(lastMonthLeaderBoard, Http.prepareGetGameLastMonthLeaderboard(), blocks: false);

    Task getAllTimeLeaderBoards() => Read(allTimeLeaderBoard, Http.prepareGetGameAllTimeLeaderboard(), blocks: false);

    Task Read(Board board, WebRequest request, bool blocks) =>
        Run(async () =>
        {
            // Takes an old failure away while the new read runs. Afterwards it returns only if no
            // reply came and the board has no first place to show from an earlier read.
            board.HasFailed = false;
            var groups = await Ask(request, StairsServices.Asking with { Blocks = blocks });
            if (groups != null)
                board.fillLeaderBoardWithData(groups[0]["parts"]["member"]);
            // What was read before stays.
            board.HasFailed = groups == null && board.First == null;
        });
}

/// <summary>A player on a board.</summary>
public sealed record Standing(string Rank, string Name, string Score, string Picture, bool IsOwn)
{
    public string Initial => GeneralFunctions.Initial(Name);
    public bool HasPicture => Picture != "";
}

/// <summary>One ranking: a podium, the rows below it, and the player's own row if that comes later.</summary>
public sealed partial class Board(string title) : ObservableObject
{
    /// <summary>
    /// Ranks 1 to 3 stand on the podium. Rank 10 is the last that gets no extra row for the player;
    /// rank 11 is the first that does.
    /// </summary>
    const int Podium = 3,
        Listed = 10;

    public string Title => title;

    [ObservableProperty]
    public partial Standing? First { get; private set; }

    [ObservableProperty]
    public partial Standing? Second { get; private set; }

    [ObservableProperty]
    public partial Standing? Third { get; private set; }

    [ObservableProperty]
    public partial IReadOnlyList<Standing> Rows { get; private set; } = [];

    [ObservableProperty]
    public partial Standing? leaderBoardOverTen { get; private set; }

    /// <summary>The backend has answered, and nobody is on it.</summary>
    [ObservableProperty]
    public partial bool IsEmpty { get; private set; }

    /// <summary>Nothing is known of it.</summary>
    [ObservableProperty]
    public partial bool HasFailed { get; set; }

    /// <param name="members">The player's own entry, then the best in their order.</param>
    public void fillLeaderBoardWithData(Json members)
    {
        // The player's entry is found by its type, not by its position. Without one, Missing
        // stands in, the rank is unreadable, and neither a highlight nor an extra row results.
        var own = members.LastOrDefault(member => member["type"] == "master") ?? Json.Missing;
        var shownRank = own["category"][0]["value"];
        var ownRank = Figures.ReadWhole(shownRank);
        // Leaves out the leading own entry and numbers the rest by position, from 1. With an own
        // rank of 2, the second of them is marked as the player's. A null rank equals none of the
        // numbers.
        var ranked = members.Skip(1).Select((member, index) => From(member, $"{index + 1}", index + 1 == ownRank)).ToList();
        First = ranked.ElementAtOrDefault(0);
        Second = ranked.ElementAtOrDefault(1);
        Third = ranked.ElementAtOrDefault(2);
        // Begins with rank 4, and is empty when there are three players or fewer.
        Rows = [.. ranked.Skip(Podium)];
        IsEmpty = ranked.Count == 0;
        // A null rank is not greater than Listed, so it gives no row. With rank 14 the row shows
        // the rank as it was received, not a position counted here.
        leaderBoardOverTen = !IsEmpty && ownRank > Listed ? From(own, shownRank, isOwn: true) : null;
    }

    /// <summary>
    /// The rank is either a position counted above or the player's received one; both pass through
    /// Figure, so they are written alike.
    /// </summary>
    static Standing From(Json member, Json rank, bool isOwn) =>
        new(Figure(rank), member["name"], Figure(member["desc"]), member["id"][0]["schemeName"], isOwn);

    static string Figure(Json received) => TextHelperTools.getPriceInCommaSeparated(received);
}
