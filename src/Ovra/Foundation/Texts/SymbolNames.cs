using Avalonia.Controls;

namespace Ovra.Foundation.Texts;

/// <summary>Gives the theme the words for its symbols: a button may have nothing else on it that can be read aloud.</summary>
public static class SymbolNames
{
    static readonly string[] symbols = ["close", "back", "reload", "settings", "notifications", "share", "like", "more", "less", "info"];

    /// <param name="root">The root of the window.</param>
    public static void Give(Control root, SplashReader texts)
    {
        void Write()
        {
            // At once, since every change is told to the whole window.
            var names = new ResourceDictionary();
            foreach (var symbol in symbols)
                names["Symbol." + symbol] = texts.getStringFromSplash("device", "symbol_" + symbol);
            // The toolkit's own menu on a text that can be selected.
            names["StringTextFlyoutCopyText"] = texts.getStringFromSplash("device", "field_copy");
            root.Resources = names;
        }
        texts.Changed += Write;
        Write();
    }
}
