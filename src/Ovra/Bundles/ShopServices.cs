using Ovra.Engine;
using Ovra.Foundation.Navigation;
using Ovra.Foundation.Panels;
using Ovra.Foundation.Records;
using Ovra.Foundation.Requesting;
using Ovra.Foundation.Texts;
using Ovra.Platform;
using Ovra.Values;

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
    public Line Line => Store.Line;

    public PageTexts ShopTexts => Texts.Page("kuvo");
    public string CloseText => ShopTexts["kuvo_close"];
    public string UnlimitedText => ShopTexts["kuvo_unlimited"];

    /// <summary>The credit among the service balances, as the shop writes prices.</summary>
    public static Quantity? CreditIn(Json balances) => BalanceRecords.Credit(balances)?.Grouped();

    /// <summary>Tells that the credit does not reach.</summary>
    public void TellNoCredit(Prompt panel, string title) =>
        panel.Tell(title, ShopTexts["kuvo_nocredit_notification_description"], CloseText);
}
