/*
 * Gives the device promotion panel its texts: the page DevicePromo is picked once at construction,
 * and each property looks up its own key there whenever it is read.
 */
using Ovra.Foundation.Texts;

namespace Ovra.Home.Bubbles;

/// <summary>The panel that promotes a device, in the document's words.</summary>
public sealed class Q8AdvertisingPromoPanel(SplashReader reader)
{
    readonly PageTexts texts = reader.Page("DevicePromo");

    public string title => texts["DevicePromo_onlyforyou"];
    public string productTitle => texts["DevicePromo_korvanet"];
    public string productDescriptiontitle => texts["DevicePromo_everystore"];
    public string productOriginalPrice => texts["DevicePromo_9900"];
    public string productDiscountPrice => texts["DevicePromo_6900"];
    public string infoTitle => texts["DevicePromo_info"];
    public string infoLeftTopText => texts["DevicePromo_details1"];
    public string infoRightTopText => texts["DevicePromo_details2"];
    public string infoLeftBottomText => texts["DevicePromo_details3"];
    public string infoRightBottomText => texts["DevicePromo_details4"];
    /// <summary>
    /// Shares its key with productDescriptiontitle, so a change of that text in the document shows
    /// in both places.
    /// </summary>
    public string infoBottomText => texts["DevicePromo_everystore"];
}
