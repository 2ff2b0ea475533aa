/*
 * Registers the two market scenes and puts their object graphs together. For the shared scene,
 * Register lets MarketAreas choose and then builds either the data market or, through Marketplace,
 * this one; the other scene gets the earlier layout. Services gathers what they need from the app
 * anew for each scene.
 */
using Avalonia.Controls;
using Ovra.Engine;
using Ovra.Foundation.Navigation;
using Ovra.Marketplace.Browsing;
using Ovra.Marketplace.Details;
using Ovra.Marketplace.Profiles;

namespace Ovra.Marketplace;

/// <summary>Where customers trade with each other.</summary>
static class MarketplaceScenes
{
    /// <param name="dataMarket">Makes the other side of the scene that both markets share.</param>
    public static void Register(OvraApp app, Func<OvraApp, Scene, MarketAreas, Control> dataMarket)
    {
        // Lives in the closure, so the areas are made on the first visit and kept for later ones.
        MarketAreas? areas = null;
        app.Scenes.Add(
            SceneNames.VidedEvizor,
            scene =>
            {
                areas ??= new MarketAreas(app.Stage, app.Texts);
                // Must come before ShowsDataMarket is read, so that the side built is the one for
                // this visit.
                areas.Choose(scene);
                return areas.ShowsDataMarket ? dataMarket(app, scene, areas) : Marketplace(Services(app, scene), areas);
            }
        );
        app.Scenes.Add(
            SceneNames.BuyProductDetails,
            scene => new EarlierMarketView { DataContext = new EarlierMarket(Services(app, scene)) }
        );
    }

    static Control Marketplace(MarketServices market, MarketAreas areas)
    {
        // One instance serves both the profile and the main part, so they show the same page.
        var ownProduct = new MarketPlaceProductDetails(market);
        var profile = new ProfileManager(market, ownProduct);
        var main = new MarketPlaceMain(market, new MarketPlaceBuyProductDetails(market), ownProduct, profile);
        return new MarketplaceView
        {
            DataContext = new MarketplaceScene(areas, new MarketPlaceWelcomeManager(market, main), main, market.Gallery),
        };
    }

    static MarketServices Services(OvraApp app, Scene scene) =>
        new(
            scene,
            app.Requests,
            app.Texts,
            app.Store,
            app.Navigation,
            app.Analytics,
            app.Device.Clipboard,
            app.Share,
            app.Photos,
            app.Device.Files,
            app.Settings,
            app.Log
        );
}
