using Ovra.Engine;

namespace Ovra.Home.Stories;

/// <summary>Plays the first partner of the feed and no other.</summary>
public sealed class DashboardStory(Scene scene, StoryServices services) : StoryPlayer(scene, services)
{
    public Task InstantiateStories(Json partners) => Run(() => Prepare(partners[0]));

    protected override void AfterLast() => Hide();

    protected override void BeforeFirst() => StartLoadingStory(0);
}
