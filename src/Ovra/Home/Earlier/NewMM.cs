/*
 * Runs the oldest home screen, a foldable list of screens with a few large buttons. NewMM
 * overrides HomeController's hooks with this screen's own choices and passes null for the
 * promotions from the balance. Apply takes the remote menu's items one at a time and turns those
 * it knows into the title or a button. MaineMenu holds the list itself, which Initiate fills and
 * Fold hides or shows.
 */
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Engine;
using Ovra.Foundation.Menu;
using Ovra.Foundation.Records;
using Ovra.Foundation.Requesting;
using Ovra.Home.Offers;
using Ovra.Platform;

namespace Ovra.Home.Earlier;

/// <summary>The oldest home screen: a list of the app's screens below a few large buttons.</summary>
public sealed partial class NewMM(
    Scene scene,
    HomeServices home,
    HomeVisits visits,
    MaineMenu menu,
    AppRatingHandler rating,
    FlowerController flowers
) : EarlierHome(scene, home, visits, menu, promotionsFromBalance: null, rating, flowers)
{
    /// <summary>The head of the list, which folds it away.</summary>
    [ObservableProperty]
    public partial bool menuBtnGO { get; private set; }

    [ObservableProperty]
    public partial string MenuTitle { get; private set; } = "";

    // Each is there once it has somewhere to lead.
    [ObservableProperty]
    public partial MenuItem? videdEvizorPanelGO { get; private set; }

    /// <summary>
    /// Null until Apply meets its item, and null again if that item names an unknown scene.
    /// </summary>
    [ObservableProperty]
    public partial MenuItem? balancePanelGO { get; private set; }

    [ObservableProperty]
    public partial MenuItem? agoraPanelGO { get; private set; }

    public override bool HasPicture => false;

    /// <summary>
    /// Eligibility counts as settled at once, without the request that NewDB makes.
    /// </summary>
    protected override Task<bool> ReadEligibility() => Task.FromResult(true);

    /// <summary>
    /// Anything but the stored text "1" means no renewal, and so does a missing entry.
    /// </summary>
    protected override bool RenewsPictures => Home.Store.Text(Cons.KorOrNot) == "1";

    protected override bool KeepsPictureOf(string type) => type is "bottom" or "dashboard";

    protected override bool LooksForOffersAtOnce => true;
    protected override bool AsksForMissing => false;
    protected override Renewal DocumentRenews => Renewal.OnInvalidToken;
    protected override Handling ProfileRefused => Handling.Usual;

    protected override void Remember(YouthProfile profile) =>
        Home.Store.Change(keys =>
        {
            keys[Cons.localProfileFirstName] = profile.FirstName;
            keys[Cons.localProfileLastName] = profile.FamilyName;
            keys[Cons.localProfilePicUrl] = profile.Picture;
        });

    /// <summary>
    /// Items with other keys are ignored. Only the list's title goes by shows; the three buttons
    /// depend on whether their item has somewhere to lead.
    /// </summary>
    protected override void Apply(Json item, bool shows)
    {
        switch (item["key"].Text)
        {
            case "menu_button_title":
                menuBtnGO = shows;
                MenuTitle = item["value"];
                break;
            case "dashboard_tarvo_market":
                videdEvizorPanelGO = PanelOf(item);
                break;
            case "dashboard_balance":
                balancePanelGO = PanelOf(item);
                break;
            case "dashboard_agora":
                // An empty "text" is a valid case here and leads to the fixed agora screen. A
                // filled one must name a known scene, as with the other two buttons.
                agoraPanelGO = item["text"].Text == "" ? new(item["value"], "", GotoAgora) : PanelOf(item);
                break;
        }
    }

    /// <summary>
    /// Gives null for an unknown scene, so no button is made that would lead nowhere. The scene
    /// opens only when the item's action is called.
    /// </summary>
    MenuItem? PanelOf(Json item) =>
        Home.Scenes.Has(item["text"]) ? new(item["value"], "", () => Home.Navigation.openScene(item["text"])) : null;

    /// <summary>Bundles and the game need a line of ours.</summary>
    public bool HasShortcuts => Home.General.isNumberKorvanet();

    [RelayCommand]
    void GotoHeroBundle() => Home.Navigation.openHeroBundle();

    [RelayCommand]
    void GotoTarvoSpace() => Home.Navigation.openTarvoSpace();

    void GotoAgora() => Home.Navigation.openAgora();

    /// <summary>
    /// Opens the agora screen, the same as the button whose item has an empty "text".
    /// </summary>
    public void testScenes() => GotoAgora();

    protected override void TrackSettings() => Home.Analytics.Track("MMbtn", "BtnName", settingsScene);

    /// <summary>
    /// Deliberately empty, so this override records nothing when a notification is tracked.
    /// </summary>
    protected override void TrackNotification() { }

    /// <summary>Back leads to the newest home screen, as from everywhere.</summary>
    protected override bool OnBack() => false;
}

/// <summary>The list of the app's screens.</summary>
public sealed partial class MaineMenu(HomeServices home) : ObservableObject, IHomeMenu
{
    /// <summary>
    /// Empty until Initiate has run.
    /// </summary>
    [ObservableProperty]
    public partial IReadOnlyList<MenuItem> MaineMenuElements { get; private set; } = [];

    [ObservableProperty]
    public partial bool IsFolded { get; private set; }

    /// <summary>
    /// The whole list is replaced, because the property notifies the view only when it is assigned.
    /// Initiate leaves IsFolded alone, so a folded list stays folded when it is filled again.
    /// </summary>
    public void Initiate() => MaineMenuElements = home.Screens.Buttons();

    /// <summary>
    /// The list has no inner level to step back from, and a back press does not unfold it.
    /// </summary>
    public bool GoBack() => false;

    [RelayCommand]
    void Fold() => IsFolded = !IsFolded;
}
