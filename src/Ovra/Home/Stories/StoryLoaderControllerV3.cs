/*
 * Turns the partners' data into one player each and keeps the index of the partner on show.
 * Opening a circle sets that index, and the next and previous calls move it by one. Following
 * reads the same index, so it has to be set before a player is shown.
 */
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Engine;

namespace Ovra.Home.Stories;

/// <summary>The strip of partners on the home screen. Each has a player, and one leads on to the next.</summary>
public sealed partial class StoryLoaderControllerV3(Scene scene, StoryServices services) : StoryFeed(scene, services)
{
    int currentPartnerShowingIndex;

    /// <summary>The partners in their order.</summary>
    [ObservableProperty]
    public partial List<DashboardStoryV3> toUseStories { get; private set; } = [];

    /// <summary>The partner whose turn comes after the story on show.</summary>
    internal DashboardStoryV3? Following =>
        toUseStories.ElementAtOrDefault(currentPartnerShowingIndex) is { IsAtLast: true }
            ? toUseStories.ElementAtOrDefault(currentPartnerShowingIndex + 1)
            : null;

    internal void HoldMedia()
    {
        foreach (var partner in toUseStories)
            partner.HoldMedia();
    }

    /// <summary>
    /// Players follow the order of "description", and currentPartnerShowingIndex counts in that
    /// order.
    /// </summary>
    protected override void ManageStoriesAdding(Json partners) => AddStoryPartnerCircles(partners.OrderBy(p => p["description"].Place));

    void AddStoryPartnerCircles(IEnumerable<Json> partners)
    {
        var players = new List<DashboardStoryV3>();
        foreach (var partner in partners)
        {
            var player = new DashboardStoryV3(Scene, Services);
            player.Open();
            // The task is not awaited, yet totalStories is read right after it: InstantiateStories
            // has to set the count before its first await, or the partner is dropped.
            _ = player.InstantiateStories(this, partner);
            if (player.totalStories > 0)
                players.Add(player);
        }
        toUseStories = players;
    }

    [RelayCommand]
    void OpenPartnerStory(DashboardStoryV3 partner)
    {
        currentPartnerShowingIndex = toUseStories.IndexOf(partner);
        Show(partner);
    }

    public void OpenNextPartnerStory() => Move(1);

    public void OpenPreviousPartnerStory() => Move(-1);

    void Move(int by)
    {
        // Beyond either end there is no partner, so the index and the story on show stay as they
        // are.
        if (toUseStories.ElementAtOrDefault(currentPartnerShowingIndex + by) is not { } partner)
            return;
        currentPartnerShowingIndex += by;
        Show(partner);
    }
}
