namespace Ovra.Home;

/// <summary>The hub that every other screen returns to.</summary>
static class HomeScenes
{
    public static void Register(OvraApp app)
    {
        var visits = new HomeVisits(app.Session);
        app.Scenes.Add("NewMM", scene => new HomeView
        {
            DataContext = new HomeScene(
                new DashboardV3Controller(scene, app.Requests, visits, app.Store, app.Texts, app.General, app.Navigation, app.Device),
                new BalanceController(scene, app.Requests, app.Store, app.General, app.Navigation, app.Analytics)),
        });
    }
}
