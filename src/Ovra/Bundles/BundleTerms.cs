using Ovra.Engine;
using Ovra.Foundation.Navigation;

namespace Ovra.Bundles;

/// <summary>The terms of the bundles that customers build. Back leads to where they are built.</summary>
sealed class BundleTerms(Scene scene, ShopServices shop) : Controller(scene)
{
    public string Title => shop.Texts.getStringFromSplash("kuvo", "kuvo_terms_title");
    public string Text => shop.Texts.getStringFromSplash("kuvo", "kuvo_terms_text");

    protected override bool OnBack()
    {
        shop.Navigation.openScene(SceneNames.makeKuvo, new OwnBundleOpening());
        return true;
    }
}
