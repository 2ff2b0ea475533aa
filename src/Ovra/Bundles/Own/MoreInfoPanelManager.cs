/*
 * Steps through explanatory pages, built from the numbered texts that the reader finds under the
 * two keys. Opening the panel starts at the first page, Next moves on by one, and IsLast follows
 * Page.
 */
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Foundation.Reading;
using Ovra.Foundation.Texts;

namespace Ovra.Bundles.Own;

/// <summary>A few pages that explain the screen.</summary>
public sealed partial class MoreInfoPanelManager(
    SplashReader reader,
    string pageKey = "kuvo",
    string pageMoreInfoItemKey = "kuvo_more_info"
) : ObservableObject
{
    public PageTexts Texts { get; } = reader.Page("kuvo");
    /// <summary>
    /// Read at first use and then kept, so later changes in the texts do not show here.
    /// </summary>
    public IReadOnlyList<TutorialPage> Pages => field ??= FillMoreInfoPanelSplashData();
    public bool HasPages => Pages.Count > 0;

    [ObservableProperty]
    public partial bool moreInfoPanel { get; set; }

    [ObservableProperty, NotifyPropertyChangedFor(nameof(IsLast))]
    public partial int Page { get; set; }
    /// <summary>
    /// With three pages this is true at Page 2.
    /// </summary>
    public bool IsLast => Page == Pages.Count - 1;

    IReadOnlyList<TutorialPage> FillMoreInfoPanelSplashData() =>
        [.. reader.Numbered(pageKey, pageMoreInfoItemKey).Select(p => new TutorialPage(p["name"], p["text"], p["value"]))];

    [RelayCommand]
    void initiateMoreInfoPanel()
    {
        // Set before the panel shows, so that it does not open on the page where it was closed.
        Page = 0;
        moreInfoPanel = true;
    }

    [RelayCommand]
    void Next() => Page++;

    [RelayCommand]
    void Close() => moreInfoPanel = false;
}
