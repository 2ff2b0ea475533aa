using Ovra.Foundation.Texts;
using Ovra.Platform;

namespace Ovra.Foundation.Storage;

/// <summary>What the app remembers from its last run. It needs no window, so it can be read on any thread while that opens.</summary>
public sealed class Stored
{
    public Stored(string folder)
    {
        Store = new PreferenceStore(folder, "preferences");
        PlainStore = new PreferenceStore(folder, "more");
        Store.Emptied += () => PlainStore.DeleteAll();
        Texts = new SplashReader(Store);
        // The built-in texts wait: their language may still be chosen.
        if (Store.Has(Cons.splashSaveJsonResponse))
            _ = Texts.ramSplash;
    }

    public PreferenceStore Store { get; }
    public PreferenceStore PlainStore { get; }
    public SplashReader Texts { get; }
}
