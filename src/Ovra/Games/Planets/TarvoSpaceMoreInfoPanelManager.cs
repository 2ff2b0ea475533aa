/*
 * Leads through the tutorial's pages, which are read once from the splash texts at construction.
 * initiateMoreInfoPanel goes to the first page and opens the panel, Next moves on, and the flags
 * for the last page and the grounds are worked out from the page index.
 */
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Foundation.Texts;

namespace Ovra.Games.Planets;

/// <summary>The pages that explain the game.</summary>
public sealed partial class TarvoSpaceMoreInfoPanelManager(SplashReader reader) : ObservableObject
{
    const string pageKey = "TarvoSpace",
        pageMoreInfoItemKey = "tarvospace_tutorial_details";

    public PageTexts Texts { get; } = reader.Page(pageKey);
    public string Skip { get; } = reader.getStringFromSplash("kuvo", "kuvo_skip_tutorial");
    public IReadOnlyList<Lesson> Lessons { get; } = FillMoreInfoPanelSplashData(reader);

    [ObservableProperty]
    public partial bool moreInfoPanel { get; set; }

    /// <summary>
    /// Counts from zero; the three flags have no setters, so a change here must announce them.
    /// </summary>
    [ObservableProperty, NotifyPropertyChangedFor(nameof(IsLast), nameof(BgImage2), nameof(BgImage3))]
    public partial int moreInfolistDragIndex { get; set; }

    /// <summary>The second and the third page have grounds of their own; further ones keep the last.</summary>
    public bool BgImage2 => moreInfolistDragIndex == 1;
    public bool BgImage3 => moreInfolistDragIndex >= 2;
    public bool IsLast => moreInfolistDragIndex == Lessons.Count - 1;

    static Lesson[] FillMoreInfoPanelSplashData(SplashReader reader) =>
        [.. reader.Numbered(pageKey, pageMoreInfoItemKey).Select(item => new Lesson(item["text"], item["name"], item["value"]))];

    [RelayCommand]
    public void initiateMoreInfoPanel()
    {
        moreInfolistDragIndex = 0;
        // Without lessons the panel stays shut; TarvoSpace checks this right after the call and
        // stores the tutorial as shown only if it opened.
        moreInfoPanel = Lessons.Count > 0;
    }

    /// <summary>
    /// Stops at the end: with three lessons, index 2 stays 2.
    /// </summary>
    [RelayCommand]
    void Next() => moreInfolistDragIndex = Math.Min(moreInfolistDragIndex + 1, Lessons.Count - 1);

    [RelayCommand]
    void Close() => moreInfoPanel = false;
}

public sealed record Lesson(string Title, string Picture, string Text);
