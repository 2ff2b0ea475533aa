/*
 * Offers two ways out and sends no request: on to the portfolio, opened with saveCurrentScene
 * false, or back to the main menu.
 */
using CommunityToolkit.Mvvm.Input;
using Ovra.Engine;
using Ovra.Foundation.Navigation;
using Ovra.Foundation.Texts;

namespace Ovra.Offers.Portfolio;

/// <summary>Tells somebody without a bundle where to get one.</summary>
public sealed partial class ActivateBundle(Scene scene, SplashReader reader, SceneTransitioner navigation) : Controller(scene)
{
    public PageTexts Texts { get; } = reader.Page("Portofoli");

    [RelayCommand]
    void GoToKUVO() => navigation.openPortofolio(saveCurrentScene: false);

    [RelayCommand]
    void GoBack() => navigation.openMainMenu();
}
