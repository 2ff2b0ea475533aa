/*
 * Builds the app's services in one constructor, wires their events, and then lets each feature
 * register its screens. The order of the constructor is the order of need: a service takes the
 * earlier ones as arguments, so moving a line up can hand over a null. Sign-out, failed saves and
 * addresses that did not open are connected here, as the services concerned do not know each
 * other. Afterwards Start loads the first screen, Back answers the back key, and End closes the
 * stage and saves both stores.
 */
using Avalonia.Threading;
using Ovra.Backend;
using Ovra.Bundles;
using Ovra.DataMarket;
using Ovra.Engine;
using Ovra.Events;
using Ovra.Foundation;
using Ovra.Foundation.Bubbles;
using Ovra.Foundation.Contacts;
using Ovra.Foundation.Errors;
using Ovra.Foundation.Links;
using Ovra.Foundation.Menu;
using Ovra.Foundation.Navigation;
using Ovra.Foundation.Panels;
using Ovra.Foundation.Photos;
using Ovra.Foundation.Pictures;
using Ovra.Foundation.Requesting;
using Ovra.Foundation.Share;
using Ovra.Foundation.Sound;
using Ovra.Foundation.Storage;
using Ovra.Foundation.Texts;
using Ovra.Foundation.Video;
using Ovra.Foundation.Web;
using Ovra.Games;
using Ovra.Home;
using Ovra.Invite;
using Ovra.Loyalty;
using Ovra.Marketplace;
using Ovra.Money;
using Ovra.Offers;
using Ovra.Platform;
using Ovra.SignIn;
using Ovra.Support;

namespace Ovra;

/// <summary>Puts the app together: every service once, every screen by its name.</summary>
public sealed class OvraApp
{
    /// <param name="stored">If it has been read already.</param>
    public OvraApp(Device device, Settings settings, HttpMessageHandler network, TimeProvider time, Stored? stored = null)
    {
        Device = device;
        Settings = settings;
        // Made from the data folder only if the caller brings none. Both stores and the texts come
        // from the same Stored.
        stored ??= new Stored(device.DataFolder);
        Store = stored.Store;
        PlainStore = stored.PlainStore;
        Texts = stored.Texts;
        // Comes before the log, which takes its two masking functions.
        var mask = new SecretMask(settings, Store);
        Log = new DebugLog(mask.HideInLog, mask.HideContent);
        Analytics = new Analytics((source, text) => Log.Write(source, text));
        // Scenes already exists here, because property initialisers run before the constructor's
        // body. It is filled only by the registrations at the end.
        Stage = new Stage(Scenes, time, e => Log.Write("Unexpected", e.ToString()));
        Session = new Session(Store);
        Transport = new Transport(network, time, Log) { AsksThisMachine = settings.IsOnThisMachine };
        var sources = new HttpSources(
            Store,
            settings,
            time,
            Log,
            device.OsType,
            device.AppVersion,
            (page, key) => (Texts.getStringFromSplash(page, key, out var text), text)
        )
        {
            RunningStep = GeneralFunctions.getNameOfCoroutine,
        };
        // Handed on as a function: each call makes a new HttpCollections over the same sources.
        HttpCollections Http() => new(sources);
        // Must exist before Requests, which takes it. Both use the same Transport and the same
        // maker of requests.
        RefreshTokenHandler = new RefreshTokenHandler(Http, Transport, Store, Session, Stage, new(Http, Transport, settings, mask), Log);
        var texts = Texts.Page("device");
        Requests = new Requests(Http, Transport, RefreshTokenHandler, Stage, Texts, texts, device.Network, new(Store, time));
        Navigation = new SceneTransitioner(Stage, Analytics.Track);
        // The visited scenes belong to the customer who signs out, and the next one must not
        // inherit them.
        Session.SignedOut += Navigation.userVisitedScenesHistory.Clear;
        SceneFlow = new SceneFlowManager(Stage);
        // No field keeps it, since nothing here calls it again: its constructor gets all that it
        // needs. The same holds for DeepLinkLogic and FrontEndImageCache below.
        _ = new SceneTransitionTimeController(Stage, Log);

        var notices = new DeviceNotices(Overlays, texts, Store);
        device.Addresses.NotOpened += notices.TellNoProgram;
        // Each store raises its own event, so both are connected. Post puts the notice on the UI
        // thread, whichever thread the save failed on.
        foreach (var store in (PreferenceStore[])[Store, PlainStore])
            store.NotSaved += () => Dispatcher.UIThread.Post(notices.TellNotSaved);
        WebPages = new WebPages(device, Stage, Overlays, notices, texts);
        Webview = new UniWebviewController(WebPages);
        Contacts = new ContactListPluginWrapper(new ContactPicker(Overlays, texts, device, Stage), device, Log);
        Share = new ShareSheet(Overlays, texts, device, Stage);
        // Made before Photos, which takes this same viewfinder.
        Viewfinder = new Viewfinder(device.Camera, texts);
        Photos = new PhotoPicker(device, notices, Overlays, texts, Stage, Viewfinder);
        Sounds = new Sounds(device.Speaker, Store);
        Videos = new Videos(device, notices);

        General = new GeneralFunctions(Store, device, settings, Stage, Webview, Log, LinkTargets.Of);
        _ = new DeepLinkLogic(device.Links, Stage, Session, settings, General);
        // One PictureFiles serves the saved pictures, the cache and the loader, so their downloads
        // share the one Transport.
        var files = new PictureFiles(Transport);
        SavedPictures = new SaveLoadImageHandler(files, General, Log);
        var cache = new FEImageCacheUtils(files, device, Texts, Store, Session, General, Stage, Log);
        _ = new FrontEndImageCache(cache, Stage, Log);
        Pictures = new LoadImageUtils(files, cache, SavedPictures, Texts, device);

        Menu = new SplashMenu(Texts, Store);
        MenuImages = new MenuImages(device, Store, SavedPictures);
        // Sign-out also drops the menu's pictures, besides the history cleared further up.
        Session.SignedOut += MenuImages.Forget;
        SceneMenu = new SceneMenu(Menu, MenuImages, Texts, Scenes, Navigation, Analytics, Log);

        // Registrations come last because they receive this object itself and may read any of its
        // properties. A service created below this point would still be null for them.
        SignInScenes.Register(this);
        HomeScenes.Register(this);
        BundleScenes.Register(this);
        OfferScenes.Register(this);
        EventScenes.Register(this);
        InviteScenes.Register(this);
        LoyaltyScenes.Register(this);
        MarketplaceScenes.Register(this, DataMarketScenes.Make);
        MoneyScenes.Register(this);
        SupportScenes.Register(this);
        DataMarketScenes.Register(this);
        GameScenes.Register(this);
    }

    public Device Device { get; }
    public Settings Settings { get; }
    public PreferenceStore Store { get; }
    public PreferenceStore PlainStore { get; }
    public DebugLog Log { get; }
    public Analytics Analytics { get; }
    /// <summary>
    /// Created by its initialiser, unlike the services set in the constructor, because Stage needs
    /// it there. The same goes for Overlays, which the notices take.
    /// </summary>
    public SceneList Scenes { get; } = new();
    public Stage Stage { get; }
    public Session Session { get; }
    public SplashReader Texts { get; }
    public Transport Transport { get; }
    public RefreshTokenHandler RefreshTokenHandler { get; }
    public Requests Requests { get; }
    public GeneralFunctions General { get; }
    public LoadImageUtils Pictures { get; }
    public SaveLoadImageHandler SavedPictures { get; }
    public SceneTransitioner Navigation { get; }
    public SceneFlowManager SceneFlow { get; }
    public SplashMenu Menu { get; }
    public MenuImages MenuImages { get; }
    public SceneMenu SceneMenu { get; }

    /// <summary>What the bubbles of the home screen open: each feature adds its own.</summary>
    public BubblePanels BubblePanels { get; } = new();
    public Overlays Overlays { get; } = new();
    public WebPages WebPages { get; }
    public UniWebviewController Webview { get; }
    public ContactListPluginWrapper Contacts { get; }
    public ShareSheet Share { get; }
    public Viewfinder Viewfinder { get; }
    public PhotoPicker Photos { get; }
    public Sounds Sounds { get; }
    public Videos Videos { get; }

    /// <summary>The first screen decides where a customer goes.</summary>
    public void Start() => Stage.Load(SceneNames.SignIn);

    /// <summary>The back key once nothing lies over the screen. A screen that has no way of its own leads home.</summary>
    public void Back()
    {
        // False means that the screen did not deal with the key, and only then does the menu open.
        if (!Stage.Back())
            Navigation.openMainMenu();
    }

    /// <summary>The window closes.</summary>
    public void End()
    {
        // Comes before the saves, so that whatever the stage changes in the stores as it ends
        // still reaches the files.
        Stage.End();
        Store.Save();
        PlainStore.Save();
    }
}
