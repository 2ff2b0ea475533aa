using Ovra.Games.Stairs.Leaderboard;
using Ovra.Games.Stairs.Menu;

namespace Ovra.Games.Stairs;

/// <summary>The areas of the game's screen.</summary>
public sealed record GameplayScene(GameLoop Loop, UIManager Menu, LeaderBoardUiMangager Boards);

/// <summary>Opens the game with a run that starts by itself, of the kind that has just been asked for again.</summary>
public sealed record RestartOpening;
