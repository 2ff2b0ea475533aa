/*
 * Registers how the screens of events, campaigns and partners are built, each under its scene
 * name. Register builds no screen itself: it stores functions that make a view and its controller
 * when called with a scene. Partner pages go through the local function Partner, which registers
 * one panel twice, once for a bubble and once as a scene. A new screen therefore needs an entry
 * here before it can be opened by name.
 */
using Avalonia.Controls;
using Ovra.Engine;
using Ovra.Events.Boxes;
using Ovra.Events.Creature;
using Ovra.Events.Draw;
using Ovra.Events.Featured;
using Ovra.Events.Listing.Catalogue;
using Ovra.Events.Listing.Vouchers;
using Ovra.Events.Partners;
using Ovra.Events.Wheel;
using Ovra.Foundation.Bubbles;
using Ovra.Foundation.Navigation;

namespace Ovra.Events;

/// <summary>Events, seasonal campaigns and the partners' pages.</summary>
static class EventScenes
{
    public static void Register(OvraApp app)
    {
        // A function rather than a value: the app's parts are gathered when a screen is built, not
        // while Register runs.
        EventServices Services() =>
            new(app.Requests, app.Texts, app.General, app.Navigation, app.Webview, app.Share, app.Device, app.Analytics, app.Log);
        // Kept as a named function because two scene names below lead to it; each call makes a new
        // view and controller.
        Control Events(Scene scene) =>
            new VoucherEventsView
            {
                DataContext = new EventsMainScript(scene, Services(), app.Settings, app.SceneMenu.Bar(scene, SceneNames.Events)),
            };

        app.Scenes.Add(SceneNames.Events, Events);
        // What the menus and the room list call the events.
        app.Scenes.Add(SceneNames.SceneHome, Events);
        app.Scenes.Add(
            SceneNames.EventsNew,
            scene => new CatalogueEventsView { DataContext = new EventsMainScriptNew(scene, Services(), app.PlainStore) }
        );
        app.Scenes.Add(
            SceneNames.MainEvent,
            scene => new MainEventView { DataContext = new MainEventController(scene, Services(), app.SceneFlow) }
        );
        app.Scenes.Add(SceneNames.Rooms, scene => new RoomsView { DataContext = new RoomController(scene, Services()) });

        // The newer draw. Its controller and the older one below share a base class, but each has
        // its own view.
        app.Scenes.Add(
            SceneNames.WanzoMeKorvanet,
            scene => new DrawView { DataContext = new DervoMeKorvanet2023Controller(scene, Services()) }
        );
        app.Scenes.Add(SceneNames._20_20, scene => new EarlierDrawView { DataContext = new KN20PromoController(scene, Services()) });

        app.Scenes.Add(SceneNames.LoveBox, scene => new LoveBoxView { DataContext = new ValentineManager(scene, Services()) });
        app.Scenes.Add(SceneNames.GiftBox, scene => new GiftBoxView { DataContext = new GiftBoxManager(scene, Services()) });
        app.Scenes.Add(SceneNames.FlowerBox, scene => new FlowerBoxView { DataContext = new FlowerBoxManager(scene, Services()) });
        app.Scenes.Add(
            SceneNames.loveQrCodeScanner,
            scene => new ScannerView
            {
                DataContext = new ValentineQRCodeScannerManager(scene, Services(), app.Viewfinder, app.Photos, app.Sounds),
            }
        );

        // Each opening gets its own SpinWheelManager, so nothing it holds carries over from one
        // visit to the next.
        app.Scenes.Add(
            SceneNames.SpinTheWheel,
            scene => new SpinTheWheelView
            {
                DataContext = new SpinTheWheelMain(scene, Services(), app.Sounds, new SpinWheelManager(app.Log, Random.Shared)),
            }
        );
        // Takes the few parts it needs straight from the app and does without the shared services.
        app.Scenes.Add(
            SceneNames.ARCameraGYRO,
            scene => new CreatureView { DataContext = new ARController(scene, app.Sounds, app.Device.Gyroscope, Random.Shared) }
        );

        // The arguments are the scene name, the bubble, the page and key of the title text, and
        // the function that builds the panel.
        Partner(
            SceneNames.OnlineGaming,
            HomeBubble.OnlineGaming,
            "OnlineGaming",
            "online_gaming_name",
            scene => new OnlineGamingView { DataContext = new OnlineGaming(scene, Services()) }
        );
        Partner(
            SceneNames.Cola,
            HomeBubble.cocacola,
            "CocaCola",
            "CocaCola_name",
            scene => new ColaView { DataContext = new Cola(scene, Services()) }
        );
        // This panel does not use its scene, hence the discarded parameter.
        Partner(
            SceneNames.CodeX,
            HomeBubble.CodeX,
            "CodeforAlbania",
            "codeforalbania_name",
            _ => new CodeXView { DataContext = new CodeX(Services()) }
        );
        // Registered by hand because it has no bubble: Partner would demand one. The title is
        // looked up on opening, as it is for the others.
        app.Scenes.Add(
            SceneNames.RedBox,
            _ => new PartnerPage(
                app.Texts.getStringFromSplash("RedBox", "redbox_name"),
                new DonationView { DataContext = new Donation(app.Texts) }
            )
        );

        // A partner's panel is opened by its bubble at home, and as a screen of its own by a link.
        void Partner(string name, HomeBubble bubble, string page, string titleKey, Func<Scene, Control> panel)
        {
            // A function, so the title is read from the texts when it is needed. Reading it here
            // once would fix whatever the texts held at registration.
            string Title() => app.Texts.getStringFromSplash(page, titleKey);
            // The bubble gets the bare panel, while the scene below wraps it in a PartnerPage with
            // the title. Both call the same function, so a change to the panel reaches both.
            app.BubblePanels.Add(bubble, Title, panel);
            app.Scenes.Add(name, scene => new PartnerPage(Title(), panel(scene)));
        }
    }
}
