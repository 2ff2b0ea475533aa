using CommunityToolkit.Mvvm.ComponentModel;
using Ovra.Engine;
using Ovra.Foundation.Requesting;

namespace Ovra.Home.Stories;

/// <summary>Reads the partners' stories when its screen opens, and holds the player that is on show.</summary>
public abstract partial class StoryFeed(Scene scene, StoryServices services) : Screen(scene, services.Requests)
{
    protected StoryServices Services => services;

    /// <summary>The stories are on their way.</summary>
    [ObservableProperty]
    public partial bool IsWaiting { get; private set; }

    /// <summary>The player opened last.</summary>
    [ObservableProperty]
    public partial StoryPlayer? Player { get; private set; }

    protected override void OnOpen() => Run(GetStories);

    /// <summary>Without stories a screen is whole too, so nothing tells of a failure.</summary>
    async Task GetStories()
    {
        IsWaiting = true;
        try
        {
            if (await Try(Http.prepareGetDashboardStories(), Handling.QuietRenewing) is { IsSuccess: true } reply)
                ManageStoriesAdding(reply.Body);
        }
        finally
        {
            IsWaiting = false;
        }
    }

    protected abstract void ManageStoriesAdding(Json partners);

    protected void Show(StoryPlayer player)
    {
        player.Show();
        Player = player;
    }

    /// <summary>Puts an open story away. False when there is none.</summary>
    public bool GoBack()
    {
        if (Player is not { IsShown: true } player)
            return false;
        player.DissmissStory();
        return true;
    }
}
