/*
 * Ties scene names to factories that build a view together with the controller it binds to.
 * Register only stores these factories; a view and its controller come into being when a factory
 * is run with a scene, so each run starts with fresh state. The video pass is added as a bubble
 * panel instead, with a title and a factory of its own.
 */
using Ovra.Foundation.Bubbles;
using Ovra.Foundation.Navigation;
using Ovra.Foundation.Panels;
using Ovra.Offers.Partners;
using Ovra.Offers.Portfolio;

namespace Ovra.Offers;

/// <summary>What is on offer outside the bundle shop: the portfolio, the partners' deals with the pass, coupons, the spare tyre and the video pass.</summary>
static class OfferScenes
{
    public static void Register(OvraApp app)
    {
        // The services are read from app when the factory runs, not at registration.
        app.Scenes.Add(
            SceneNames.Portofolio,
            scene => new PortofolioView
            {
                DataContext = new PortofolioController(scene, app.Requests, app.Texts, app.Store, app.Navigation),
            }
        );
        app.Scenes.Add(
            SceneNames.ActivateBundle,
            scene => new ActivateBundleView { DataContext = new ActivateBundle(scene, app.Texts, app.Navigation) }
        );
        app.Scenes.Add(
            SceneNames.Zonki,
            scene => new ZonkiView { DataContext = new ZonkiCtrl(scene, app.Requests, app.Texts, app.Navigation) }
        );
        app.Scenes.Add(
            SceneNames.OvraPass,
            scene => new PassView { DataContext = new youthPassController(scene, app.Requests, app.Texts, app.Navigation, app.SceneFlow) }
        );
        app.Scenes.Add(
            SceneNames.MyCoupons,
            scene => new CouponsView { DataContext = new couponsController(scene, app.Requests, app.Texts) }
        );
        app.Scenes.Add(SceneNames.sTire, scene => new SpareTyreView { DataContext = new tirerManager(scene, app.Requests, app.Texts) });

        app.BubblePanels.Add(
            HomeBubble.video,
            () => app.Texts.getStringFromSplash("videopass", "VideoPass_title"),
            scene =>
            {
                // One object serves both the overlay and the returned view, so a question raised
                // in the bubble appears in the overlay. Two instances would not share that state.
                var pass = new videoPromo(scene, app.Requests, app.Texts);
                // Its questions cover the whole screen, not only the bubble's panel.
                new SceneOverlay(scene, app.Overlays, new VideoPassPanels { DataContext = pass }).Open();
                return new VideoPassView { DataContext = pass };
            }
        );
    }
}
