using Ovra.Foundation.Navigation;
using Ovra.Foundation.Panels;
using Ovra.Foundation.Requesting;
using Ovra.Foundation.Texts;
using Ovra.Platform;

namespace Ovra.Bundles;

/// <summary>What every screen of the shop works with.</summary>
public sealed record ShopServices(
    Requests Requests,
    SplashReader Texts,
    PreferenceStore Store,
    SceneTransitioner Navigation,
    Analytics Analytics
)
{
    /// <summary>"prepaid", "postpaid" or "hybrid".</summary>
    public string ClassOfService => Store.Text(Cons.classOfService);
    public bool IsPostpaid => ClassOfService == "postpaid";

    public PageTexts ShopTexts => Texts.Page("kuvo");
    public string CloseText => ShopTexts["kuvo_close"];
    public string UnlimitedText => ShopTexts["kuvo_unlimited"];

    /// <summary>Tells that the credit does not reach.</summary>
    public void TellNoCredit(Prompt panel, string title) =>
        panel.Tell(title, ShopTexts["kuvo_nocredit_notification_description"], CloseText);
}
