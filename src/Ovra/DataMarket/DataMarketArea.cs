using Avalonia.Controls;
using Ovra.Engine;
using Ovra.Foundation.Share;
using Ovra.Home.Bubbles;
using Ovra.Marketplace;

namespace Ovra.DataMarket;

/// <summary>The data market's side of the scene "VidedEvizor", and the screens that only give bundles.</summary>
static class DataMarketArea
{
    /// <summary>The share of the screen's height that a shared picture leaves out below.</summary>
    const double UnsharedBottom = 650.0 / 2400;

    public static Control Make(OvraApp app, Scene scene, MarketAreas areas) => Showing(new VidedEvizorMainScript(scene, app, areas), new DataMarketView());

    public static void Register(OvraApp app)
    {
        app.Scenes.Add("TransferMain", scene => Showing(new TransferMain(scene, app), new TransferMainView()));
        app.Scenes.Add("TransferSlim", scene => new SlimTransferView { DataContext = new TransferMainController(scene, app) });
        app.Scenes.Add("TransferClassic", scene => new ClassicTransferView { DataContext = new VidedEvizor(scene, app) });
        app.BubblePanels.Invite(HomeBubble.Donation, () => app.Texts.Page("videdEvizor"), "videdevizor_donate_bubble", "S.Heart",
            () => app.Navigation.openScene(MarketAreas.SceneName, new DonationOpening()));
    }

    static Control Showing(TransferScreen screen, Control view)
    {
        view.DataContext = screen;
        screen.CaptureScreenShot = () => ScreenPicture.Take(view, view.Bounds.Height * UnsharedBottom);
        return view;
    }
}
