/*
 * Keeps the survey tab and its panel in step with the "Survey" page of the splash texts. Opening
 * the scene reads the page once and then again on each change the reader reports, until the scene
 * closes. Whether the panel is open and whether the tab has slid away are separate flags, changed
 * only by the methods for them and not by a new reading.
 */
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Engine;
using Ovra.Foundation.Texts;
using Ovra.Foundation.Web;
using Ovra.Platform;

namespace Ovra.Foundation.Bubbles;

/// <summary>The survey: a tab at the left edge of the home screen, and the panel that it opens.</summary>
public sealed partial class LeftSlidingBubble(Scene scene, SplashReader reader, UniWebviewController webview, Analytics analytics)
    : Controller(scene)
{
    /// <summary>There is a survey now.</summary>
    [ObservableProperty]
    public partial bool bubble { get; private set; }

    /// <summary>The tab has slid out of the way.</summary>
    [ObservableProperty]
    public partial bool close { get; private set; }

    [ObservableProperty]
    public partial bool panelToOpen { get; set; }

    [ObservableProperty]
    public partial string tittle { get; private set; } = "";

    [ObservableProperty]
    public partial string desc { get; private set; } = "";

    [ObservableProperty]
    public partial string btnText { get; private set; } = "";

    [ObservableProperty]
    public partial string image { get; private set; } = "";

    protected override void OnOpen()
    {
        Read();
        // Has to be paired with the removal in OnClose, or the reader would keep calling a closed
        // controller.
        reader.Changed += Read;
    }

    protected override void OnClose() => reader.Changed -= Read;

    void Read()
    {
        var texts = reader.Page("Survey");
        // Only the exact text "true" turns the survey on. Otherwise the texts below keep their
        // last values.
        bubble = texts["survey_key"] == "true";
        if (!bubble)
            return;
        tittle = texts["survey_title"];
        desc = texts["survey_info"];
        btnText = texts["survey_button"];
        image = texts["survey_img"];
    }

    [RelayCommand]
    public void openPanel()
    {
        panelToOpen = true;
        analytics.Track("MMBubbleShow", "BubbleName", "leftSideBubble");
    }

    [RelayCommand]
    public void closePanel() => panelToOpen = false;

    /// <summary>
    /// The link is looked up at the tap, not stored by Read.
    /// </summary>
    [RelayCommand]
    public void openPanelBtn() => webview.openWebviewWithUrl(reader.getStringFromSplash("Survey", "survey_link"));

    public void openBubbleAnim() => close = false;

    public void closeBubbleAnim() => close = true;
}
