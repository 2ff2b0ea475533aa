using Ovra.Foundation.Bubbles;
using Ovra.Home.Bubbles;
using Ovra.Home.Offers;
using Ovra.Loyalty;

namespace Ovra.Home.Earlier;

/// <summary>The home screens of earlier generations. Only links lead there.</summary>
static class EarlierScenes
{
    public static void Register(OvraApp app, HomeServices home)
    {
        var second = new HomeVisits(app.Session);
        var products = new PreloadedProducts();
        app.Scenes.Add(
            "NewDB",
            scene =>
            {
                var balance = new BalanceController(scene, app.Requests, app.Texts, app.Store, app.General, app.Navigation, app.Analytics);
                var promotions = new NewDBPromotionsFromBalance(scene, home);
                promotions.Redeemed += () => _ = balance.reloadBalance();
                var tiles = new TilesController(
                    scene,
                    home,
                    second,
                    new Reward(scene, app.Requests, app.General, app.Navigation, app.Analytics),
                    promotions,
                    app.Webview
                );
                var flowers = new FlowerController(scene, Random.Shared);
                var pull = new MainMenuPullToRefreshController(scene);
                var market = new NewDBVidedEvizorController(scene, home, second, products, app.Settings);
                var dashboard = new NewDB(
                    scene,
                    home,
                    second,
                    tiles,
                    balance,
                    promotions,
                    new(app.Store, app.Texts, app.General, scene.Time),
                    flowers,
                    pull,
                    market
                );
                flowers.Caught += dashboard.callActivateSummerPromo;
                var survey = new LeftSlidingBubble(scene, app.Texts, app.Webview, app.Analytics);
                var bubbles = HomeScenes.BubblesOf(app, home, scene, dashboard, survey);
                return new NewDBView
                {
                    DataContext = new SecondHome(dashboard, balance, tiles, market, pull, survey, new(bubbles, home.BottomMenu(scene))),
                };
            }
        );

        var oldest = new HomeVisits(app.Session);
        app.Scenes.Add(
            "NewMM2",
            scene =>
            {
                var menu = new MaineMenu(home);
                var flowers = new FlowerController(scene, Random.Shared);
                var dashboard = new NewMM(scene, home, oldest, menu, new(app.Store, app.Texts, app.General, scene.Time), flowers);
                flowers.Caught += dashboard.callActivateSummerPromo;
                var survey = new LeftSlidingBubble(scene, app.Texts, app.Webview, app.Analytics);
                var bubbles = HomeScenes.BubblesOf(app, home, scene, dashboard, survey);
                return new NewMMView
                {
                    DataContext = new OldestHome(
                        dashboard,
                        menu,
                        survey,
                        new(bubbles, home.BottomMenu(scene), HasMenu: false),
                        new(scene, home, bubbles)
                    ),
                };
            }
        );
    }
}

/// <summary>The areas of the second home screen.</summary>
public sealed record SecondHome(
    NewDB Dashboard,
    BalanceController Balance,
    TilesController Tiles,
    NewDBVidedEvizorController Market,
    MainMenuPullToRefreshController Pull,
    LeftSlidingBubble Survey,
    Drawer Drawer
);

/// <summary>The areas of the oldest home screen.</summary>
public sealed record OldestHome(NewMM Dashboard, MaineMenu Menu, LeftSlidingBubble Survey, Drawer Drawer, Balance Balance);
