using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Engine;
using Ovra.Platform;

namespace Ovra.Foundation.Bubbles;

/// <summary>The home screen's menu that a bubble belongs to: it keeps at most one panel open.</summary>
public interface IBubbleMenu
{
    void showBubbleWithAnimator(BubblesAnimManager bubble);
}

/// <summary>A small round button, and the panel that it turns into.</summary>
public sealed partial class BubblesAnimManager(Scene scene, Analytics analytics, string bubbleKey) : Controller(scene)
{
    bool panelIsActive;

    public string bubbleKey { get; } = bubbleKey;

    /// <summary>May be shown at all.</summary>
    public bool shouldOpenBubble { get; set; }
    public IBubbleMenu? animController { get; set; }

    /// <summary>What it opens; a bubble may have nothing to open.</summary>
    public BubbleTarget? panelToShow { get; set; }

    /// <summary>It opens no panel: a tap may order something on the spot.</summary>
    public bool Orders => panelToShow is BubbleAction;

    /// <summary>What the button is called, which shows only a picture: as its panel, where it opens one.</summary>
    public string Name
    {
        get => panelToShow is BubblePanel { Title: { Length: > 0 } title } ? title : field;
        init;
    } = "";

    /// <summary>The address of the picture on the button; "" for its own sticker.</summary>
    public string Picture { get; init; } = "";

    /// <summary>The key of that sticker.</summary>
    public string Art { get; init; } = "S.Star";

    /// <summary>The button is there to be pressed.</summary>
    [ObservableProperty]
    public partial bool BubbleBtn { get; private set; }

    /// <summary>The panel is up.</summary>
    [ObservableProperty]
    public partial bool active { get; private set; }

    public void showBubbleIfAvailable() => BubbleBtn = shouldOpenBubble;

    public void hideBubble() => BubbleBtn = false;

    /// <summary>Opens the panel, once the row of bubbles has made room for it.</summary>
    public Task PanelVisUp() =>
        Run(async () =>
        {
            hideBubble();
            panelIsActive = panelToShow != null && shouldOpenBubble;
            await Wait(0.2);
            active = panelIsActive;
        });

    public void PanelVisDown()
    {
        showBubbleIfAvailable();
        panelIsActive = active = false;
    }

    [RelayCommand]
    public void OpenBubbleWithAnimController()
    {
        animController?.showBubbleWithAnimator(this);
        analytics.Track("MMBubbleShow", "BubbleName", bubbleKey + "Bubble");
    }
}
