/*
 * Registers two further home scenes, each as a factory that builds controllers for the scene it is
 * given and hands them to a view as its DataContext. What is created outside a factory is shared
 * by all its runs; what is created inside belongs to one scene. Within a factory the order follows
 * the constructors: balance and promotions come before the tiles, the tiles before the dashboard,
 * and the bubbles last, as they need the dashboard.
 */
using Ovra.Foundation.Bubbles;
using Ovra.Foundation.Navigation;
using Ovra.Home.Earlier;
using Ovra.Home.Offers;
using Ovra.Loyalty;

namespace Ovra.Home;

/// <summary>The home screens of earlier generations. Only links lead there.</summary>
static partial class HomeScenes
{
    static void RegisterEarlier(OvraApp app, HomeServices home)
    {
        // Kept outside the factory, so what one opening leaves in it, such as the greeting pattern
        // or the last open pop-up, is there for the next.
        var second = new HomeVisits(app.Session);
        var products = new PreloadedProducts();
        app.Scenes.Add(
            SceneNames.NewDB,
            scene =>
            {
                var balance = new BalanceController(scene, app.Requests, app.Texts, app.Store, app.General, app.Navigation, app.Analytics);
                var promotions = new NewDBPromotionsFromBalance(scene, home);
                promotions.Redeemed += () => _ = balance.reloadBalance();
                // Tiles and dashboard have to get the same visits. Open stores a pop-up's index
                // there and ComeBack reads it: 2 opens the third pop-up again, while the -1 left
                // by closing finds none.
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
                // The dashboard takes the flowers in its constructor, so the way back from a
                // caught flower can only be tied once both exist.
                flowers.Caught += dashboard.callActivateSummerPromo;
                var survey = new LeftSlidingBubble(scene, app.Texts, app.Webview, app.Analytics);
                var bubbles = BubblesOf(app, home, scene, dashboard, survey);
                return new NewDBView
                {
                    DataContext = new SecondHome(
                        dashboard,
                        balance,
                        tiles,
                        market,
                        pull,
                        survey,
                        new(bubbles, app.SceneMenu.Bar(scene, SceneNames.NewMM))
                    ),
                };
            }
        );

        // Separate from the visits above, so the two screens don't mix up their counters and
        // flags.
        var oldest = new HomeVisits(app.Session);
        app.Scenes.Add(
            SceneNames.NewMM2,
            scene =>
            {
                var menu = new MaineMenu(home);
                var flowers = new FlowerController(scene, Random.Shared);
                var dashboard = new NewMM(scene, home, oldest, menu, new(app.Store, app.Texts, app.General, scene.Time), flowers);
                flowers.Caught += dashboard.callActivateSummerPromo;
                var survey = new LeftSlidingBubble(scene, app.Texts, app.Webview, app.Analytics);
                var bubbles = BubblesOf(app, home, scene, dashboard, survey);
                // The bar is the one made for NewMM, although this scene is NewMM2. The same
                // bubbles go to both objects that need them.
                return new NewMMView
                {
                    DataContext = new OldestHome(
                        dashboard,
                        menu,
                        survey,
                        new(bubbles, app.SceneMenu.Bar(scene, SceneNames.NewMM), HasMenu: false),
                        new(scene, home, bubbles)
                    ),
                };
            }
        );
    }
}
