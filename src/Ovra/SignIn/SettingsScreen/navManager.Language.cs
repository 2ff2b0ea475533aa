/*
 * Switches the app between two languages. A choice is marked and stored first, with the hash of
 * the texts emptied, and then the texts are requested. The empty hash records that they are still
 * due, so a repeated tap can ask again. When they arrive and are taken, the stage is reloaded.
 */
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Foundation.Requesting;
using Ovra.Platform;

namespace Ovra.SignIn.SettingsScreen;

/// <summary>The language: stored at once, shown as soon as its texts have arrived.</summary>
public sealed partial class navManager
{
    [ObservableProperty]
    public partial bool IsAlbanian { get; private set; }

    [ObservableProperty]
    public partial bool IsEnglish { get; private set; }

    [ObservableProperty]
    public partial string LanguageName { get; private set; } = "";

    /// <summary>
    /// Any stored value other than "al" is treated as English; an empty one is thereby stored as
    /// "en" and its texts are requested.
    /// </summary>
    void ShowLanguage()
    {
        if (store.Text(Cons.selectedLanguage) == "al")
            AlbanianLanguageSetVisually();
        else
            EnglishLanguageSetVisually();
    }

    [RelayCommand]
    public void AlbanianLanguageSetVisually() => SetLanguage("al", "AL", "Shqip");

    [RelayCommand]
    public void EnglishLanguageSetVisually() => SetLanguage("en", "EN", "English");

    void SetLanguage(string language, string code, string name)
    {
        analytics.Track("Settings", "Language", code);
        // The name is empty only until the first call, which comes from opening the screen; later
        // calls count as taps.
        var isTapped = LanguageName != "";
        IsAlbanian = language == "al";
        IsEnglish = language == "en";
        LanguageName = name;
        // Without a hash the texts of the chosen language have not come yet: a tap asks for them again.
        if (store.Text(Cons.selectedLanguage) == language && !(isTapped && store.Text(Cons.splashCurrentHashKey) == ""))
            return;
        // Reached for a new language, or for a tap on the current one while the hash is empty.
        // With "al" stored and a hash present, a tap on Albanian has already returned. Both keys
        // change in one step, so the new language is not paired with the old hash.
        store.Change(keys =>
        {
            keys[Cons.selectedLanguage] = language;
            keys[Cons.splashCurrentHashKey] = "";
        });
        _ = Run(() => getSplashData(language));
    }

    async Task getSplashData(string language)
    {
        var request = Http.prepareGetSplash(Cons.splashVersionNumber, "");
        var handling = new Handling
        {
            Blocks = false,
            Renews = Renewal.Never,
            TryAgain = () => Run(() => getSplashData(language)),
        };
        // Another language may have been chosen meanwhile.
        if (await Try(request, handling) is not { } reply || store.Text(Cons.selectedLanguage) != language)
            return;
        // After a failure the chosen language stays stored and the hash stays empty, so another
        // tap sends the request again.
        if (!reply.IsSuccess)
        {
            Requests.Report(Scene, request, reply);
            return;
        }
        if (reader.Take(reply))
            Scene.Stage.Reload();
    }
}
