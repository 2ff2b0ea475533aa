using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Engine;
using Ovra.Foundation.Navigation;
using Ovra.Foundation.Reading;
using Ovra.Foundation.Texts;

namespace Ovra.SignIn;

/// <summary>A short tour for somebody new. It lies over the welcome screen, or stands by itself and leads there.</summary>
public sealed partial class generalTutorial(Scene scene, SplashReader reader, SceneTransitioner navigation) : Controller(scene)
{
    public PageTexts Texts { get; } = reader.Page("tutorial");
    public IReadOnlyList<TutorialPage> Pages { get; } =
    [.. reader.Numbered("tutorial", "tutorial_page").Select(p => new TutorialPage(p["name"], p["text"], p["value"]))];

    [ObservableProperty, NotifyPropertyChangedFor(nameof(IsLast))]
    public partial int Page { get; set; }
    public bool IsLast => Page == Pages.Count - 1;

    [ObservableProperty]
    public partial bool moreInfoPanel { get; private set; } = true;

    protected override void OnOpen()
    {
        if (Pages.Count == 0 || Scene.OpenedWith<SeenTour>() != null)
            loadWelcomeScreen();
    }

    [RelayCommand]
    void Next() => Page++;

    /// <summary>Ends the tour, after its last page as well as before.</summary>
    [RelayCommand]
    public void loadWelcomeScreen()
    {
        if (Scene.Name == SceneNames.welcomeScreen)
            moreInfoPanel = false;
        else
            navigation.openScene(SceneNames.welcomeScreen, new SeenTour());
    }

    protected override bool OnBack()
    {
        if (!moreInfoPanel)
            return false;
        if (Page > 0)
            Page--;
        else
            loadWelcomeScreen();
        return true;
    }
}

/// <summary>The welcome screen opens without the tour.</summary>
public sealed record SeenTour;
