using Ovra.Bundles.Extras;
using Ovra.Foundation.Navigation;
using Ovra.Foundation.Reading;

namespace Ovra.Bundles;

/// <summary>The bundle shop, its terms, and the roaming and add-on bundles.</summary>
static class BundleScenes
{
    public static void Register(OvraApp app)
    {
        var services = new ShopServices(app.Requests, app.Texts, app.Store, app.Navigation, app.Analytics);

        // A shop that is read again, after a purchase for instance, stays on its side.
        BundleShop? shop = null;
        app.Stage.Left += (_, again) => shop = again ? shop : null;
        app.Scenes.Add(
            SceneNames.makeKuvo,
            scene => new BundleShopView { DataContext = shop = new BundleShop(scene, services, builtOwn: shop is { BuildsOwn: true }) }
        );

        app.Scenes.Add(
            SceneNames.TC,
            scene =>
            {
                var terms = new BundleTerms(scene, services);
                return new ReadingPage { Title = terms.Title, Text = terms.Text };
            }
        );
        app.Scenes.Add(SceneNames.Bundles, scene => new BundlesView { DataContext = new Extras.Bundles(scene, services) });
    }
}
