/*
 * Registers the home scene, the bubble panels and the scene for single stories, and passes on to
 * RegisterEarlier for the other home screens. Services are built once here and captured by the
 * factories, which create fresh controllers for each scene. Controllers that need each other are
 * joined by constructor arguments where the order allows it, and by events or a property where it
 * does not.
 */
using Ovra.Engine;
using Ovra.Foundation.Bubbles;
using Ovra.Foundation.Navigation;
using Ovra.Foundation.Updates;
using Ovra.Home.Bubbles;
using Ovra.Home.Offers;
using Ovra.Home.Stories;
using Ovra.Home.Teasers;
using Ovra.Home.Tiles;
using Ovra.Loyalty;

namespace Ovra.Home;

/// <summary>The home screen, and single stories that a link leads to.</summary>
static partial class HomeScenes
{
    public static void Register(OvraApp app)
    {
        var stories = new StoryServices(app.Requests, app.Texts, app.Pictures, app.Videos, app.Share, app.General, app.Log);
        // One instance serves the home screens of all generations, so a power-up put away on one
        // of them is not offered by checkPowerUpPromo on another.
        var home = new HomeServices(
            app.Requests,
            app.Store,
            app.Texts,
            app.Menu,
            app.MenuImages,
            app.SceneMenu,
            app.General,
            app.Navigation,
            app.Scenes,
            app.Device,
            app.Analytics,
            app.Log
        );
        // PastPowerUps holds the ids that were put away or ordered, and checkPowerUpPromo skips
        // them. Emptied at sign-out, it does not hide offers from the next customer.
        app.Session.SignedOut += home.PastPowerUps.Clear;

        // The title is passed as a function and so is read when asked for, not at registration.
        // Texts can change during a run, when getSplashData takes a newer document.
        app.BubblePanels.Add(
            HomeBubble.Q8Advertising,
            () => new Q8AdvertisingPromoPanel(app.Texts).title,
            _ => new Q8AdvertisingPromoView { DataContext = new Q8AdvertisingPromoPanel(app.Texts) }
        );
        app.BubblePanels.Add(
            HomeBubble.Tidal,
            () => app.Texts.getStringFromSplash("Tidal", "tidal_title"),
            scene => new TidalView { DataContext = new Tidal(scene, app.Texts, app.Webview, app.Analytics) }
        );

        // Lives as long as the registration, not the scene: coreLogic asks the backends for
        // everything only while accessCounter is 1, and that count has to outlast a single
        // opening.
        var newest = new HomeVisits(app.Session);
        app.Scenes.Add(
            SceneNames.NewMM,
            scene =>
            {
                var balance = new BalanceController(scene, app.Requests, app.Texts, app.Store, app.General, app.Navigation, app.Analytics);
                var promotions = new NewDBPromotionsFromBalance(scene, home);
                // A redeemed promotion reloads the very balance that the dashboard and the view
                // get below. Nobody waits for the reload.
                promotions.Redeemed += () => _ = balance.reloadBalance();
                var tiles = new TilesControllerV3(
                    scene,
                    home,
                    newest,
                    new Reward(scene, app.Requests, app.General, app.Navigation, app.Analytics),
                    promotions
                );
                var rating = new AppRatingHandler(app.Store, app.Texts, app.General, scene.Time);
                var flowers = new FlowerController(scene, Random.Shared);
                var pull = new MainMenuPullToRefreshController(scene);
                var dashboard = new DashboardV3Controller(scene, home, newest, tiles, balance, promotions, rating, flowers, pull);
                // Tied after the dashboard is built, since its constructor already takes the
                // flowers. Catching one then orders the power-up whose id checkPowerUpPromo has
                // stored.
                flowers.Caught += dashboard.callActivatePowerUpPromo;
                var survey = new LeftSlidingBubble(scene, app.Texts, app.Webview, app.Analytics);
                // This also sets dashboard.Bubbles. Without it checkPowerUpPromo would see no
                // raised bubble to wait for, and could show its card over an open one.
                var bubbles = BubblesOf(app, home, scene, dashboard, survey);
                var update = new NewMMAppChecker(scene, app.Requests, app.Store, app.Texts, app.General, app.Device);
                return new HomeView
                {
                    DataContext = new HomeScene(
                        dashboard,
                        balance,
                        new StoryLoaderControllerV3(scene, stories),
                        tiles,
                        pull,
                        survey,
                        new Drawer(bubbles, tiles.dashboardBottomMenuPanelMngr),
                        update
                    ),
                };
            }
        );
        // Gets the same home services, so PastPowerUps and the stored texts are common to all
        // these scenes.
        RegisterEarlier(app, home);
        app.Scenes.Add(SceneNames.Stories, scene => new SingleStoryView { DataContext = new StoryLoaderController(scene, stories) });
    }

    /// <summary>The bubbles of a home screen, with the teasers that offer some of them.</summary>
    static animController BubblesOf(OvraApp app, HomeServices home, Scene scene, HomeController dashboard, LeftSlidingBubble survey) =>
        dashboard.Bubbles = new(
            scene,
            home,
            app.BubblePanels,
            app.Webview,
            survey,
            new MainMenuVidedEvizorPanel(scene, home),
            new MainMenuDavuzEzedPanel(scene, home)
        );
}
