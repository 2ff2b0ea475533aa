using CommunityToolkit.Mvvm.Input;
using Ovra.Foundation.Texts;

namespace Ovra.Events.Partners;

/// <summary>A partner's programming courses, and where to apply for them.</summary>
public sealed partial class CodeX(EventServices services)
{
    public PageTexts Texts { get; } = services.Texts.Page("CodeforAlbania");

    [RelayCommand]
    void openApplyWebURL() => services.Webview.openWebviewWithUrl(Texts["codeforalbania_link"]);
}
