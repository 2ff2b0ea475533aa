using CommunityToolkit.Mvvm.Input;
using Ovra.Engine;
using Ovra.Foundation.Texts;

namespace Ovra.Foundation.Navigation;

/// <summary>
/// The marketplace and the data market share one scene, which holds one of them at a time: only that one asks backends and
/// hears the back key. A scene that is read again stays on its side.
/// </summary>
public sealed partial class MarketAreas
{
    readonly Stage stage;

    public MarketAreas(Stage stage, SplashReader reader)
    {
        this.stage = stage;
        Texts = reader.Page("videdEvizor");
        stage.Left += (_, again) => ShowsDataMarket &= again;
    }

    public PageTexts Texts { get; }
    public bool ShowsDataMarket { get; private set; }

    /// <summary>Settles the side for a scene that is about to open.</summary>
    public void Choose(Scene scene) =>
        ShowsDataMarket = scene.OpenedWith<object>() switch
        {
            null => ShowsDataMarket,
            DataMarketOpening or DonationOpening => true,
            _ => false,
        };

    [RelayCommand]
    void OpenMarketplace()
    {
        if (ShowsDataMarket)
            stage.Load(SceneNames.VidedEvizor, new MarketplaceOpening());
    }

    [RelayCommand]
    void OpenDataMarket()
    {
        if (!ShowsDataMarket)
            stage.Load(SceneNames.VidedEvizor, new DataMarketOpening());
    }
}

/// <summary>Opens the market on its products.</summary>
public sealed record MarketplaceOpening;
