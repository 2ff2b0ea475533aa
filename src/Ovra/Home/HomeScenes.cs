using Ovra.Home.Stories;

namespace Ovra.Home;

/// <summary>The hub that every other screen returns to.</summary>
static class HomeScenes
{
    public static void Register(OvraApp app)
    {
        var visits = new HomeVisits(app.Session);
        var stories = new StoryServices(app.Requests, app.Texts, app.Pictures, app.Videos, app.Share, app.General, app.Log);
        app.Scenes.Add("NewMM", scene => new HomeView
        {
            DataContext = new HomeScene(
                new DashboardV3Controller(scene, app.Requests, visits, app.Store, app.Texts, app.General, app.Navigation, app.Device),
                new BalanceController(scene, app.Requests, app.Store, app.General, app.Navigation, app.Analytics),
                new StoryLoaderControllerV3(scene, stories)),
        });
        app.Scenes.Add("Stories", scene => new SingleStoryView { DataContext = new StoryLoaderController(scene, stories) });
    }
}
