using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Engine;
using Ovra.Foundation.Texts;

namespace Ovra.Home.Stories;

/// <summary>The older way to show stories: one partner, behind a header that comes alive when there is something to see.</summary>
public sealed partial class StoryLoaderController : StoryFeed
{
    public StoryLoaderController(Scene scene, StoryServices services)
        : base(scene, services)
    {
        dashboardStoryContainerItemController = new(scene, services);
        Texts = services.Texts.Page("stories");
    }

    public DashboardStory dashboardStoryContainerItemController { get; }
    public PageTexts Texts { get; }

    /// <summary>The header is alive.</summary>
    [ObservableProperty]
    public partial bool ActiveStoryAnimation { get; private set; }

    protected override void ManageStoriesAdding(Json partners)
    {
        _ = dashboardStoryContainerItemController.InstantiateStories(partners);
        ActiveStoryAnimation = partners.Count > 0;
    }

    [RelayCommand]
    void OpenStories() => Show(dashboardStoryContainerItemController);
}
