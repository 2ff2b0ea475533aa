/*
 * Loads the rankings' XAML and gives their fold-out list a type of its own.
 */
using Avalonia.Controls;
using Ovra.Design.Controls;

namespace Ovra.Games.Stairs.Leaderboard;

public partial class LeaderboardView : UserControl
{
    public LeaderboardView() => InitializeComponent();
}

/// <summary>The ranks below the podium.</summary>
public class DropDownLeaderboard : FoldOut;
