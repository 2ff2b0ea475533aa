/*
 * Switches the rewards between their tabs. Every tab command ends in Activate, which sets tab,
 * panel, title and dial angle together, so that the view and the BadgeDial agree. The base class
 * knows the catalogue and the history; the subscriber's header adds tasks, favourites, search and
 * the transfer. The transfer lies over the tabs: it changes the title but not the tab, and closing
 * it brings the tab's title back.
 */
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Engine;
using Ovra.Foundation.Texts;
using Ovra.Loyalty.History;
using Ovra.Loyalty.Shop;
using Ovra.Loyalty.Tasks;
using Ovra.Loyalty.Transfer;
using Ovra.Platform;

namespace Ovra.Loyalty;

/// <summary>
/// Catalogue comes first and is therefore the value Tab has before anything is activated.
/// </summary>
public enum RewardTab
{
    Catalogue,
    Tasks,
    Favourites,
    History,
}

/// <summary>The top of the rewards: which tab is on, what it is called, and where the dial points for it.</summary>
public abstract partial class RewardHeader(Scene scene, RewardShop shop, HistorySplash history) : Controller(scene)
{
    public RewardShop Shop => shop;
    public PageTexts Texts => shop.Texts;

    [ObservableProperty]
    public partial RewardTab Tab { get; private set; }

    [ObservableProperty]
    public partial string Title { get; protected set; } = "";

    /// <summary>In degrees, against the clock.</summary>
    [ObservableProperty]
    public partial double DialAngle { get; private set; }

    /// <summary>What stands under the tabs.</summary>
    [ObservableProperty]
    public partial object? Panel { get; private set; }

    /// <summary>
    /// The catalogue's place on the dial depends on how many tabs share it: 0 opposite the history
    /// at 180 when there are two, 90 when there are four.
    /// </summary>
    protected abstract double CatalogueAngle { get; }

    protected override void OnOpen() => activateProducts();

    [RelayCommand]
    public void activateProducts() => Activate(RewardTab.Catalogue, shop, "more_wheel_catalogue", CatalogueAngle);

    /// <summary>
    /// Show comes with the tab because the history reads nothing until it is first opened.
    /// </summary>
    [RelayCommand]
    public void activateHistoryProducts()
    {
        history.Show();
        Activate(RewardTab.History, history, "more_wheel_history", 180);
    }

    protected virtual void Activate(RewardTab tab, object panel, string titleKey, double angle)
    {
        Tab = tab;
        Panel = panel;
        Title = Texts[titleKey];
        DialAngle = angle;
    }
}

/// <summary>Two tabs, and neither search nor transfer.</summary>
public sealed class RewardNonKorvanetHeaderMenuManager(Scene scene, RewardShop shop, HistorySplash history)
    : RewardHeader(scene, shop, history)
{
    protected override double CatalogueAngle => 0;
}

/// <summary>A subscriber's four tabs, the search, and the way to send coins.</summary>
public sealed partial class RewardHeaderMenuManager(
    Scene scene,
    PreferenceStore store,
    SplashReader reader,
    RewardController shop,
    HistorySplash history,
    RewardChallengesController tasks,
    ShareKCoinsManager transfer
) : RewardHeader(scene, shop, history)
{
    /// <summary>
    /// The title of the tab that is on, kept while the transfer shows its own.
    /// </summary>
    string tabTitle = "";

    /// <summary>
    /// The cast holds because this class's constructor accepts only a RewardController and hands it
    /// to the base.
    /// </summary>
    public RewardController Account => (RewardController)Shop;
    public RewardChallengesController Tasks => tasks;
    public ShareKCoinsManager Transfer => transfer;

    /// <summary>The document can take the button away from those who may send coins, but give it to nobody else.</summary>
    public bool isUserAvailableForKCOINS { get; } =
        store.Truth(Cons.isUserEligibleForKcoins)
        && reader.Items("zonki").Where(item => item["key"] == "zonki_transfer_icon").All(item => item["type"] == "show");

    [ObservableProperty]
    public partial bool CanSearch { get; private set; }

    [ObservableProperty]
    public partial bool IsTransferShown { get; set; }

    protected override double CatalogueAngle => 90;

    protected override void OnOpen()
    {
        // The scene may be opened with a ChallengesOpening; then it starts on the tasks instead of
        // the catalogue.
        if (Scene.OpenedWith<ChallengesOpening>() != null)
            activateAchievmentsActiveImage();
        else
            activateProducts();
    }

    [RelayCommand]
    public void activateAchievmentsActiveImage()
    {
        tasks.showChallenges();
        Activate(RewardTab.Tasks, tasks, "more_wheel_tasks", 0);
    }

    [RelayCommand]
    public void activateFavoriteProducts() => Activate(RewardTab.Favourites, Account.Favourites, "more_wheel_favorites", 270);

    protected override void Activate(RewardTab tab, object panel, string titleKey, double angle)
    {
        // The base must run first: it sets the Title that the next line remembers.
        base.Activate(tab, panel, titleKey, angle);
        tabTitle = Title;
        CanSearch = tab is RewardTab.Catalogue or RewardTab.Favourites;
    }

    /// <summary>
    /// Sets Title directly and not through Activate, so tabTitle, Tab and Panel still describe the
    /// tab underneath.
    /// </summary>
    [RelayCommand]
    public void activateTransferKCoinsTab()
    {
        Title = Texts["more_wheel_history"];
        IsTransferShown = true;
        transfer.Show();
    }

    /// <summary>
    /// Runs on each change of the property, so the title returns no matter who closes the transfer,
    /// the view included.
    /// </summary>
    partial void OnIsTransferShownChanged(bool value)
    {
        if (!value)
            Title = tabTitle;
    }
}
