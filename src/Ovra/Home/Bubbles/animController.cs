/*
 * Runs the row of bubbles, the panel that one of them opens and the menu that slides up. Fill
 * builds bubblesAnimPool from the fixed bubbles and the document's web items, and does so again
 * whenever the texts change. Teasers and other areas of the screen may offer a bubble later
 * through Offer, which updates the pool and the visible row by way of Show. A link's bubble is
 * remembered in awaited, and OpenAwaited tries it after each of these steps until it can be
 * opened. MenuIsUp and ButtonsUp tell the view what to raise.
 */
using System.Collections.ObjectModel;
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Engine;
using Ovra.Foundation.Bubbles;
using Ovra.Foundation.Menu;
using Ovra.Foundation.Web;
using Ovra.Home.Teasers;

namespace Ovra.Home.Bubbles;

/// <summary>The drawer at the foot of the home screen: bubbles that each open a panel, and a menu that slides up.</summary>
public sealed partial class animController : Controller, IBubbleMenu
{
    readonly HomeServices home;
    readonly BubblePanels panels;
    readonly UniWebviewController webview;
    readonly LeftSlidingBubble leftSlidingBubble;
    readonly HomeTeaser[] teasers;

    /// <summary>What areas of this screen have offered.</summary>
    readonly Dictionary<HomeBubble, BubbleTarget> offers = [];

    /// <summary>The bubble that a link has asked for and that is not offered yet; "" for none.</summary>
    string awaited = "";

    public animController(
        Scene scene,
        HomeServices home,
        BubblePanels panels,
        UniWebviewController webview,
        LeftSlidingBubble leftSlidingBubble,
        params HomeTeaser[] teasers
    )
        : base(scene)
    {
        this.home = home;
        this.panels = panels;
        this.webview = webview;
        this.leftSlidingBubble = leftSlidingBubble;
        this.teasers = teasers;
        // A teaser may be ready only after the drawer is built, so its bubble is brought up to
        // date when it reports.
        foreach (var teaser in teasers)
            teaser.Offered += () => Offer(teaser);
        // Has to be entered before Fill, because Fixed looks up the targets in offers.
        offers.Add(HomeBubble.AgoraLiveStream, new BubbleAction(home.Navigation.openAgora));
        Fill();
    }

    /// <summary>The fixed bubbles, then those that open a web page.</summary>
    public IReadOnlyList<BubblesAnimManager> bubblesAnimPool { get; private set; } = [];

    /// <summary>Those that can be offered at all.</summary>
    public ObservableCollection<BubblesAnimManager> Bubbles { get; } = [];

    /// <summary>
    /// Once TabsOpened or MenuStatusChange has finished, at most one of this and ButtonsUp is true,
    /// as each sets one and clears the other.
    /// </summary>
    [ObservableProperty]
    public partial bool MenuIsUp { get; private set; }

    /// <summary>A panel is open, and the other bubbles stand above it.</summary>
    [ObservableProperty]
    public partial bool ButtonsUp { get; private set; }
    public bool IsRaised => MenuIsUp || ButtonsUp;

    /// <summary>The panel that is open, or was last.</summary>
    [ObservableProperty]
    public partial BubblePanel? Panel { get; private set; }

    [ObservableProperty]
    public partial IReadOnlyList<MenuItem> MainMenuButtons { get; private set; } = [];
    public string MenuName => home.Texts.getStringFromSplash("dashboard", "menu_button_title");

    /// <summary>The switch of the document that offers a bubble. The others are offered by their own teasers.</summary>
    static string? SwitchOf(HomeBubble bubble) =>
        bubble switch
        {
            HomeBubble.balance => "dashboard_balance",
            HomeBubble.cocacola => "dashboard_coca_cola",
            HomeBubble.video => "dashboard_video_pass",
            HomeBubble.Q8Advertising => "dashboard_device_promo",
            HomeBubble.TarvoSpace => "dashboard_tarvospace",
            HomeBubble.MysteryBox => "dashboard_mystery_box",
            HomeBubble.ShenValentin => "dashboard_lovebox_new",
            HomeBubble.FlowerBox => "dashboard_flowerbox",
            HomeBubble.Donation => "dashboard_donation_box",
            HomeBubble.CodeX => "dashboard_codeForAlbania",
            HomeBubble.OnlineGaming => "dashboard_online_gaming",
            HomeBubble.Tidal => "dashboard_tidal",
            HomeBubble.AgoraLiveStream => "dashboard_agora",
            _ => null,
        };

    /// <summary>
    /// A bubble without a line of its own, such as AgoraLiveStream, gets "S.Mic".
    /// </summary>
    static string ArtOf(HomeBubble bubble) =>
        bubble switch
        {
            HomeBubble.balance => "S.Sim",
            HomeBubble.videdevizor => "S.Bag",
            HomeBubble.davuzEzed => "S.Bolt",
            HomeBubble.cocacola => "S.Bottle",
            HomeBubble.video => "S.Popcorn",
            HomeBubble.Q8Advertising => "S.Phone",
            HomeBubble.TarvoSpace => "S.Rocket",
            HomeBubble.MysteryBox => "S.MysteryBox",
            HomeBubble.Donation => "S.Coin",
            HomeBubble.ShenValentin => "S.Heart",
            HomeBubble.CodeX => "S.Cap",
            HomeBubble.OnlineGaming => "S.Pad",
            HomeBubble.Tidal => "S.Headphones",
            HomeBubble.FlowerBox => "S.Flower",
            _ => "S.Mic",
        };

    /// <summary>
    /// Makes new managers for all bubbles, so the visible row is cleared to drop the old ones.
    /// Targets that were offered earlier are kept in offers and picked up again by Fixed.
    /// OpenAwaited comes last, as it searches the new pool.
    /// </summary>
    void Fill()
    {
        bubblesAnimPool = [.. Enum.GetValues<HomeBubble>().Select(Fixed), .. initiateWebBubbles()];
        closeAllBubbles();
        MainMenuButtons = home.Screens.Buttons();
        Bubbles.Clear();
        ShowRow();
        OpenAwaited();
    }

    /// <summary>A bubble that comes late joins the others, whose buttons stay: one of them may be under a finger.</summary>
    void ShowRow()
    {
        // The place is counted among the bubbles that have a target, and those before it are in
        // the row already, so Insert keeps the order of the pool. If A and C are shown and B,
        // between them, gets its target, B goes in at 1.
        foreach (var (place, bubble) in bubblesAnimPool.Where(b => b.panelToShow != null).Index())
            if (!Bubbles.Contains(bubble))
                Bubbles.Insert(place, bubble);
    }

    /// <summary>
    /// A teaser's own panel comes first, then a target offered on this screen, then the general
    /// panel. While the target is null, ShowRow leaves the bubble out. The switch key serves three
    /// ends: it turns the bubble on, finds its name, and finds its picture among the dashboard
    /// items.
    /// </summary>
    BubblesAnimManager Fixed(HomeBubble bubble)
    {
        var teaser = teasers.FirstOrDefault(t => t.Bubble == bubble);
        var target = teaser == null ? offers.GetValueOrDefault(bubble) ?? panels.For(bubble, Scene) : teaser.Panel;
        var offer = teaser?.Switch ?? SwitchOf(bubble);
        return new(Scene, home.Analytics, bubble.ToString())
        {
            animController = this,
            panelToShow = target,
            shouldOpenBubble = target != null && offer != null && shouldShowBubbleFromSplash(offer),
            Name = offer == null ? "" : home.Texts.getStringFromSplash("dashboard", offer),
            Art = ArtOf(bubble),
            Picture =
                bubble == HomeBubble.AgoraLiveStream
                    ? new AgoraBubble(home.Texts).Picture
                    : home.DashboardItems.FirstOrDefault(i => i["key"] == offer)?["name"] ?? "",
        };
    }

    /// <summary>
    /// Passes true because a teaser that reports has settled the matter itself; the document's
    /// switch is not asked again.
    /// </summary>
    void Offer(HomeTeaser teaser) => Show(teaser.Bubble, teaser.Panel, true);

    /// <summary>Shows a bubble on this screen alone, if the document switches it on.</summary>
    public void Offer(HomeBubble bubble, BubbleTarget target) =>
        Show(bubble, offers[bubble] = target, shouldShowBubbleFromSplash(SwitchOf(bubble) ?? ""));

    /// <summary>
    /// Changes the existing manager instead of replacing it, so its button in the row stays. Target
    /// and flag are set before the bubble is shown, and OpenAwaited runs last because this may be
    /// the bubble that a link is waiting for.
    /// </summary>
    void Show(HomeBubble which, BubbleTarget? target, bool isOn)
    {
        var bubble = this[which];
        bubble.panelToShow = target;
        bubble.shouldOpenBubble = isOn;
        bubble.showBubbleIfAvailable();
        ShowRow();
        OpenAwaited();
    }

    /// <summary>
    /// Takes the items of type "show" from the last page named "webview". A missing page falls back
    /// to Json.Missing, since the query could not run over null.
    /// </summary>
    IEnumerable<BubblesAnimManager> initiateWebBubbles() =>
        from item in home.Texts.ramSplash["pages"].LastOrDefault(p => p["page"] == "webview")?["items"] ?? Json.Missing
        where item["type"] == "show"
        select new BubblesAnimManager(Scene, home.Analytics, item["key"])
        {
            animController = this,
            shouldOpenBubble = true,
            Picture = item["name"],
            panelToShow = new BubblePanel(
                home.Texts.getStringFromSplash("webview", $"{item["key"]}_title"),
                () =>
                    new WebPanel
                    {
                        DataContext = new WebBubble(
                            item["text"],
                            home.Texts.getStringFromSplash("dashboard", "dashboard_web_bubble"),
                            () => webview.openWebviewWithUrl(item["value"])
                        ),
                    }
            ),
        };

    /// <summary>
    /// Subscribes on opening and unsubscribes in OnClose, so a closed drawer is no longer refilled.
    /// A BubbleOpening is there only if a link led to this screen.
    /// </summary>
    protected override void OnOpen()
    {
        home.Texts.Changed += Fill;
        if (Scene.OpenedWith<BubbleOpening>() is { } opening)
            openBubbleFromNott(opening.urlForPopupToOpenOnStartUp);
    }

    protected override void OnClose() => home.Texts.Changed -= Fill;

    public bool shouldShowBubbleFromSplash(string bubbleKey) => home.shouldShowBubbleFromSplash(bubbleKey);

    /// <summary>
    /// Uses the enum value as the index: the bubble with value 3 must stand at place 3. This holds
    /// because Fill puts the fixed bubbles first in the order of their values, and it requires
    /// HomeBubble to count from 0 without gaps.
    /// </summary>
    public BubblesAnimManager this[HomeBubble bubble] => bubblesAnimPool[(int)bubble];

    public void closeAllBubbles()
    {
        foreach (var bubble in bubblesAnimPool)
            bubble.PanelVisDown();
    }

    public void hideAllBubbles()
    {
        foreach (var bubble in bubblesAnimPool)
            bubble.hideBubble();
    }

    public void showAllAvailableBubbles()
    {
        foreach (var bubble in bubblesAnimPool)
            bubble.showBubbleIfAvailable();
    }

    public void showBubbleWithAnimator(BubblesAnimManager opened)
    {
        // Forgotten before anything opens, so a bubble that is tapped wins over one a link still
        // waits for, and a later Fill does not open the same bubble again.
        awaited = "";
        // An action leads elsewhere and has no panel, so the drawer stays as it is.
        if (opened.panelToShow is BubbleAction action)
        {
            action.Run();
            return;
        }
        foreach (var bubble in bubblesAnimPool)
            if (bubble != opened)
                bubble.PanelVisDown();
        _ = opened.PanelVisUp();
        leftSlidingBubble.closeBubbleAnim();
        if (opened.panelToShow is BubblePanel panel)
            (Panel = panel).Show();
        // Comes after Panel is set, because HomeDrawer measures the panel's height when ButtonsUp
        // turns true.
        TabsOpened();
    }

    /// <summary>Opens a bubble in a moment, or as soon as it is offered: some wait for an answer.</summary>
    public void requestToOpenBubbleWithAnimatorAndDelay(string bubbleKey) =>
        RunTaskAfterDelay(
            0.5,
            () =>
            {
                awaited = bubbleKey;
                OpenAwaited();
            }
        );

    /// <summary>
    /// Does nothing while the bubble is unknown or not offered, and keeps the key for the next try.
    /// If two share a key, the later in the pool wins, so a web bubble goes before a fixed one.
    /// </summary>
    void OpenAwaited()
    {
        if (awaited != "" && bubblesAnimPool.LastOrDefault(b => b.bubbleKey == awaited && b.shouldOpenBubble) is { } bubble)
            showBubbleWithAnimator(bubble);
    }

    /// <summary>Opens the bubble that a link names by its last part.</summary>
    public void openBubbleFromNott(string url)
    {
        // "app/mainMenu/balance" asks for "balance"; a link without a part "mainMenu" is ignored.
        // A slash at the end gives "" as the last part, which stands for no bubble.
        var parts = url.Split('/');
        if (parts.Contains("mainMenu"))
            requestToOpenBubbleWithAnimatorAndDelay(parts[^1]);
    }

    void TabsOpened()
    {
        MenuIsUp = false;
        ButtonsUp = true;
    }

    [RelayCommand]
    public void MenuStatusChange()
    {
        if (MenuIsUp)
        {
            BackgroundClick();
            return;
        }
        // Keeps a bubble that is offered late from opening over the menu the customer has just
        // raised.
        awaited = "";
        closeAllBubbles();
        // Stays closed while the drawer is up; BackgroundClick opens it again.
        leftSlidingBubble.closeBubbleAnim();
        MenuIsUp = true;
        ButtonsUp = false;
        home.Analytics.Track("MenuClick", "", "");
    }

    /// <summary>A tap beside the drawer lowers all of it.</summary>
    [RelayCommand]
    public void BackgroundClick()
    {
        MenuIsUp = false;
        ButtonsUp = false;
        closeAllBubbles();
        leftSlidingBubble.openBubbleAnim();
        Scene.Stage.PartClosed();
    }

    /// <summary>
    /// Takes the step back only while menu or panel is up, and lowers them; otherwise it returns
    /// false to say that nothing was done.
    /// </summary>
    protected override bool OnBack()
    {
        if (!IsRaised)
            return false;
        BackgroundClick();
        return true;
    }
}

/// <summary>The drawer with the bar at its foot.</summary>
/// <param name="HasMenu">False where the screen itself shows the menu.</param>
public sealed record Drawer(animController Menu, object Bar, bool HasMenu = true);

/// <summary>A panel that is a picture: a tap opens its page.</summary>
public sealed partial class WebBubble(string picture, string button, Action open)
{
    public string Picture => picture;
    public string Button => button;

    /// <summary>
    /// Runs the action given at construction; for the bubbles made in initiateWebBubbles it opens
    /// the item's address in the web view.
    /// </summary>
    [RelayCommand]
    void Open() => open();
}
