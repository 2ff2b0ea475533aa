using Ovra.Foundation;
using Ovra.Platform;

namespace Ovra.Bundles;

/// <summary>What every screen of the shop works with.</summary>
public sealed record ShopServices(Requests Requests, SplashReader Texts, PreferenceStore Store, SceneTransitioner Navigation, Analytics Analytics)
{
    /// <summary>"prepaid", "postpaid" or "hybrid".</summary>
    public string ClassOfService => Store.Text(Cons.classOfService);
    public bool IsPostpaid => ClassOfService == "postpaid";

    /// <summary>A text of the shop that the app knows in Albanian, should the document not translate it.</summary>
    public string Text(string key, string builtIn) => Texts.getStringFromSplash("kuvo", key) is { Length: > 0 } text ? text : builtIn;

    /// <summary>Tells that the credit does not reach, and leads to where it is topped up.</summary>
    public void TellNoCredit(Prompt panel, string title)
    {
        var texts = Texts.Page("kuvo");
        panel.Ask(title, texts["kuvo_nocredit_notification_description"], texts["kuvo_nocredit_top_up"], Navigation.openTopUp, Text("kuvo_close", "Mbyll"));
    }
}
