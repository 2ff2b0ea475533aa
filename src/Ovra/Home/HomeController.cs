using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Engine;
using Ovra.Foundation;
using Ovra.Foundation.Navigation;
using Ovra.Foundation.Records;
using Ovra.Foundation.Requesting;
using Ovra.Foundation.Texts;
using Ovra.Home.Offers;
using Ovra.Platform;

namespace Ovra.Home;

/// <summary>
/// What the home screens of all generations have in common. They are opened all the time, so only the first visit of a run
/// asks the backends for everything; after that, what is stored will do.
/// </summary>
public abstract partial class HomeController(
    Scene scene,
    HomeServices home,
    HomeVisits visits,
    IHomeMenu tilesController,
    NewDBPromotionsFromBalance? promotionsFromBalance,
    AppRatingHandler rating,
    FlowerController flowers
) : Screen(scene, home.Requests)
{
    protected HomeServices Home => home;
    protected HomeVisits Visits => visits;
    protected string settingsScene { get; private set; } = SceneNames.Settings;

    public AppRatingHandler Rating => rating;

    [ObservableProperty]
    public partial PageTexts Texts { get; private set; } = home.Texts.Page("dashboard");

    // Which of the screen's fixed parts show, as the document says. What it does not mention is there.
    [ObservableProperty]
    public partial bool greetingGO { get; private set; } = true;

    [ObservableProperty]
    public partial bool settingsBtnGO { get; private set; } = true;

    [ObservableProperty]
    public partial bool dashboardBackgroundImageGO { get; private set; } = true;

    /// <summary>This visit waits for no newer document.</summary>
    [ObservableProperty]
    public partial bool IsDocumentSettled { get; private set; }

    /// <summary>The greeting.</summary>
    [ObservableProperty]
    public partial string profileName { get; private set; } = "";

    [ObservableProperty]
    public partial string profilePicture { get; private set; } = "";

    /// <summary>Stands in for the picture.</summary>
    [ObservableProperty]
    public partial string Initial { get; private set; } = "";

    protected override void OnOpen()
    {
        visits.Begin();
        LookForPromotions();
        if (visits.shouldOpenRateAppPanel)
        {
            visits.shouldOpenRateAppPanel = false;
            rating.initialize();
        }
        coreLogic();
    }

    void LookForPromotions()
    {
        if (home.General.isNumberKorvanet())
            promotionsFromBalance?.initCheckPromotions();
    }

    void coreLogic()
    {
        handleDashboardShowing();
        ShowGreeting();
        if (LooksForOffersAtOnce)
            checkPromotionsForKNNumbers();
        if (visits.accessCounter == 1)
        {
            _ = Run(() =>
                getSplashData(Cons.splashVersionNumber, home.General.isNumberKorvanet() ? home.Store.Text(Cons.splashCurrentHashKey) : "")
            );
            if (!home.General.isNumberKorvanet())
                _ = Run(getYouthProfile);
            _ = Run(getDailyRateAndVidedEvizorKcoinsAvailability);
            return;
        }
        checkIfDirectoryisCreated();
        continueAfterSplashIsReady();
    }

    public void initialiseTiles() => tilesController.Initiate();

    void handleDashboardShowing()
    {
        Texts = home.Texts.Page("dashboard");
        foreach (var item in home.DashboardItems)
        {
            var shows = item["type"] == "show";
            switch (item["key"].Text)
            {
                case "dashboard_settings":
                    settingsBtnGO = shows;
                    settingsScene = item["text"];
                    break;
                case "dashboard_background_image":
                    dashboardBackgroundImageGO = shows;
                    break;
                case "dashboard_greeting_message":
                    greetingGO = shows;
                    visits.greetingMessagePattern = item["value"];
                    break;
                default:
                    Apply(item, shows);
                    break;
            }
        }
    }

    /// <summary>A missing folder is the sign that the menu's pictures and the profile have to be read again.</summary>
    void checkIfDirectoryisCreated()
    {
        if (home.Images.checkIfDirectoryisCreated())
        {
            showNameAndProfilePicture();
            return;
        }
        _ = Run(getYouthProfile);
        _ = home.Images.SaveSplashBottomMenuData(home.Menu.Items.Where(i => KeepsPictureOf(i.type)));
    }

    /// <summary>The document is as fresh as it gets: everything that it describes can be shown.</summary>
    void continueAfterSplashIsReady()
    {
        IsDocumentSettled = true;
        initialiseTiles();
        if (!LooksForOffersAtOnce)
            checkPromotionsForKNNumbers();
    }

    void checkPromotionsForKNNumbers()
    {
        if (!home.General.isNumberKorvanet())
            return;
        bool IsOn(string key) => home.Texts.getStringFromSplashConfig(key).Equals("true", StringComparison.OrdinalIgnoreCase);
        if (IsOn("promotions"))
            _ = Run(getYouthProfile);
        if (IsOn("power_up"))
            _ = Run(checkPowerUpPromo);
    }

    /// <summary>Greets with what is known, and asks for what is missing, but not for ever.</summary>
    void showNameAndProfilePicture()
    {
        ShowGreeting();
        var isMissing = home.Store.Text(Cons.localProfileFirstName) == "" || home.Store.Text(Cons.localProfilePicUrl) == "";
        if (isMissing && AsksForMissing && visits.numberOfTimesHasRequestedUserNameAndProfilePicture <= 2)
            _ = Run(getYouthProfile);
    }

    void ShowGreeting()
    {
        var name = home.Store.Text(Cons.localProfileFirstName);
        var greeting = visits.greetingMessagePattern ?? "{0}";
        // Without a name "Hi, {0}!" is "Hi!".
        profileName = (name == "" ? greeting.Replace(", {0}", "").Replace(" {0}", "") : greeting).Replace("{0}", name);
        profilePicture = home.Store.Text(Cons.localProfilePicUrl);
        Initial = GeneralFunctions.Initial(name);
    }

    [RelayCommand]
    void openSettings()
    {
        home.Navigation.openScene(settingsScene);
        TrackSettings();
    }

    [RelayCommand]
    public void openSettingsProfile() => home.Navigation.openMyAccount();

    /// <summary>The back key: first whatever a tile has opened, then the app itself.</summary>
    public void GoBack()
    {
        if (!tilesController.GoBack() && !Scene.Stage.HasJustClosed)
            home.Device.Quit();
    }

    protected override bool OnBack()
    {
        GoBack();
        return true;
    }

    // ---- what the oldest generation does otherwise

    /// <summary>The customer's picture stands beside the greeting.</summary>
    public virtual bool HasPicture => true;

    /// <summary>The first visit finds out whether the customer may use coins. False when that is still open.</summary>
    protected virtual Task<bool> ReadEligibility() => home.ReadCoinEligibility(Scene, Closed);

    /// <summary>New texts bring new menu pictures.</summary>
    protected virtual bool RenewsPictures => home.General.isNumberKorvanet();

    /// <summary>Whether pictures of these menu records are kept as files.</summary>
    protected virtual bool KeepsPictureOf(string type) => type == "bottom";

    /// <summary>Promotions and the power-up are looked for as the stored document says, before a newer one has come.</summary>
    protected virtual bool LooksForOffersAtOnce => false;

    /// <summary>A profile without name or picture is read again.</summary>
    protected virtual bool AsksForMissing => true;

    /// <summary>Which refusals of the document renew the sign-in.</summary>
    protected virtual Renewal DocumentRenews => Renewal.OnEvery401;

    /// <summary>What is kept of a profile.</summary>
    protected virtual void Remember(YouthProfile profile) => home.Store.Change(profile.Store);

    /// <summary>How a profile that is refused is treated.</summary>
    protected virtual Handling ProfileRefused => Handling.Quiet;

    /// <summary>An entry of the document's home page that is not for every generation.</summary>
    protected virtual void Apply(Json item, bool shows) { }

    protected virtual void TrackSettings() => home.Analytics.Track("Dashboard", "Other", "Settings");

    protected virtual void TrackNotification() => home.Analytics.Track("Dashboard", "Other", "Notification");
}
