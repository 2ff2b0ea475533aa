/*
 * Supplies two bubbles with content from the splash texts. Tidal is the controller of a whole
 * panel and opens its links in the web view; AgoraBubble only gives the address of a picture.
 */
using CommunityToolkit.Mvvm.Input;
using Ovra.Engine;
using Ovra.Foundation.Texts;
using Ovra.Foundation.Web;
using Ovra.Platform;

namespace Ovra.Foundation.Bubbles;

/// <summary>The panel of the partner's music subscription.</summary>
public sealed partial class Tidal(Scene scene, SplashReader reader, UniWebviewController webview, Analytics analytics) : Controller(scene)
{
    /// <summary>
    /// Fetched once, when the controller is made; the captions and both links are looked up in it
    /// by key.
    /// </summary>
    readonly PageTexts texts = reader.Page("Tidal");

    public string title => texts["tidal_title"];
    public string subtitle => texts["tidal_description"];
    public string subscribeBtn => texts["tidal_button"];
    public string moreInfoTittle => texts["tidal_more_info_title"];
    public string moreInfoDesc => texts["tidal_more_info_desc"];
    public string termsAndConditions => texts["tidal_more_info_t&c"];

    [RelayCommand]
    public void ApplyBtn()
    {
        webview.openWebviewWithUrl(texts["tidal_link"]);
        analytics.Track("EventsScene", "EventType", "Tidal – Subscribe_Button");
    }

    [RelayCommand]
    public void TermsAndConditionsBtn() => webview.openWebviewWithUrl(texts["tidal_more_info_t&c_link"]);
}

/// <summary>The bubble of the partner's live streams.</summary>
public sealed class AgoraBubble(SplashReader reader)
{
    /// <summary>
    /// Asks the reader again at each access, so nothing is held here.
    /// </summary>
    public string Picture => reader.getStringFromSplash("Agora", "agora_bubble_img");
}
