/*
 * Registers the transfer screens of the data market, builds its main screen, and joins each
 * controller to its view. Register hands over factories, so the services and screens are made when
 * a scene is opened and not at registration. It also invites a home bubble that opens the market
 * on its donations.
 */
using Avalonia.Controls;
using Ovra.Engine;
using Ovra.Foundation.Bubbles;
using Ovra.Foundation.Navigation;
using Ovra.Foundation.Share;

namespace Ovra.DataMarket;

/// <summary>The data market's side of the scene "VidedEvizor", and the screens that only give bundles.</summary>
static class DataMarketScenes
{
    /// <summary>The share of the screen's height that a shared picture leaves out below.</summary>
    const double UnsharedBottom = 650.0 / 2400;

    public static Control Make(OvraApp app, Scene scene, MarketAreas areas) =>
        Showing(new VidedEvizorMainScript(scene, Services(app), areas), new DataMarketView());

    static DataMarketServices Services(OvraApp app) =>
        new(app.Requests, app.Texts, app.Store, app.Navigation, app.SceneFlow, app.Contacts, app.Share, app.Analytics);

    public static void Register(OvraApp app)
    {
        app.Scenes.Add(SceneNames.TransferMain, scene => Showing(new TransferMain(scene, Services(app)), new TransferMainView()));
        app.Scenes.Add(
            SceneNames.TransferSlim,
            scene => new SlimTransferView { DataContext = new TransferMainController(scene, Services(app)) }
        );
        app.Scenes.Add(
            SceneNames.TransferClassic,
            scene => new ClassicTransferView { DataContext = new VidedEvizor(scene, Services(app)) }
        );
        app.BubblePanels.Invite(
            HomeBubble.Donation,
            () => app.Texts.Page("videdEvizor"),
            "videdevizor_donate_bubble",
            "S.Heart",
            () => app.Navigation.openScene(SceneNames.VidedEvizor, new DonationOpening())
        );
    }

    static Control Showing(TransferScreen screen, Control view)
    {
        view.DataContext = screen;
        // The height is read when the picture is taken, because a view that has not been laid out
        // yet has none. At a height of 1200, 325 are left out below.
        screen.CaptureScreenShot = () => ScreenPicture.Take(view, view.Bounds.Height * UnsharedBottom);
        return view;
    }
}
