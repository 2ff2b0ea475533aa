using Ovra.Engine;
using Ovra.Foundation.Bubbles;
using Ovra.Foundation.Requesting;

namespace Ovra.Home.Teasers;

/// <summary>Advertises another screen through a bubble of its own, which shows up once there is something to tell.</summary>
/// <param name="target">The advertised screen: an app that lacks it advertises nothing.</param>
public abstract class HomeTeaser(Scene scene, HomeServices home, HomeBubble bubble, string bubbleSwitch, string target)
    : Screen(scene, home.Requests)
{
    protected HomeServices Home => home;

    public HomeBubble Bubble => bubble;

    /// <summary>The document's item that allows the bubble and names its picture.</summary>
    public string Switch => bubbleSwitch;

    /// <summary>What the bubble opens; null until it is offered.</summary>
    public BubblePanel? Panel { get; private set; }
    public event Action? Offered;

    bool IsAllowed => home.shouldShowBubbleFromSplash(bubbleSwitch) && home.Scenes.Has(target);

    protected sealed override void OnOpen()
    {
        // At a first visit the document that allows it may still be on its way.
        home.Texts.Changed += StartWhenAllowed;
        StartWhenAllowed();
    }

    protected override void OnClose() => home.Texts.Changed -= StartWhenAllowed;

    void StartWhenAllowed()
    {
        if (!IsAllowed)
            return;
        home.Texts.Changed -= StartWhenAllowed;
        Start();
    }

    /// <summary>Finds out what there is to tell, once in a visit.</summary>
    protected abstract void Start();

    protected void Offer(BubblePanel panel)
    {
        if (!IsAllowed)
            return;
        Panel = panel;
        Offered?.Invoke();
    }

    protected void Open(object? opening = null) => home.Navigation.openScene(target, opening);
}
