/*
 * Joins one partner's player to the loader that holds the strip of partners. The loader tells
 * which player follows, is informed when showing changes, and supplies the step to the
 * neighbouring partner at either end of the stories.
 */
using Ovra.Engine;
using Ovra.Foundation;

namespace Ovra.Home.Stories;

/// <summary>A partner on the home screen: the circle in the strip and the player that it opens.</summary>
public sealed class DashboardStoryV3(Scene scene, StoryServices services) : StoryPlayer(scene, services)
{
    StoryLoaderControllerV3? storyLoaderControllerV3;

    public string Initial => GeneralFunctions.Initial(Name);

    public Task InstantiateStories(StoryLoaderControllerV3 loader, Json partner)
    {
        // Kept before anything is prepared, because the overrides below use the loader without a
        // null check.
        storyLoaderControllerV3 = loader;
        return Run(() => Prepare(partner));
    }

    protected override bool IsNext => storyLoaderControllerV3!.Following == this;

    protected override void ShowingChanged() => storyLoaderControllerV3!.HoldMedia();

    protected override void AfterLast() => Hide(storyLoaderControllerV3!.OpenNextPartnerStory);

    protected override void BeforeFirst() => Hide(storyLoaderControllerV3!.OpenPreviousPartnerStory);
}
