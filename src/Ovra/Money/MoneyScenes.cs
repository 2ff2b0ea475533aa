using Ovra.Foundation.Navigation;
using Ovra.Money.Balances;
using Ovra.Money.Bills;
using Ovra.Money.Cards;
using Ovra.Money.Recharge;

namespace Ovra.Money;

/// <summary>Balances, bills and top-ups.</summary>
static class MoneyScenes
{
    public static void Register(OvraApp app)
    {
        app.Scenes.Add(
            SceneNames.BalanceCheck,
            scene => new BalanceView { DataContext = new BalanceCheckV2(scene, app.Requests, app.Texts, app.Store, app.Navigation) }
        );
        app.Scenes.Add(
            SceneNames.BalancaNew,
            scene => new GaugesView
            {
                DataContext = new balanceCheck(scene, app.Requests, app.Texts, app.Store, app.Navigation, app.Analytics),
            }
        );
        app.Scenes.Add(
            SceneNames.Billing,
            scene => new BillingView
            {
                DataContext = new BillingController(scene, app.Requests, app.Texts, app.Store, app.Device.PdfReader),
            }
        );
        app.Scenes.Add(
            SceneNames.OnlineRecharge,
            scene => new RechargeView
            {
                DataContext = new OnlineRecharge(scene, app.Requests, app.Texts, app.Store, app.Contacts, app.Webview, app.Analytics),
            }
        );
        app.Scenes.Add(
            SceneNames.TopUp,
            scene => new TopUpView
            {
                DataContext = new PaymentMainScript(
                    scene,
                    app.Requests,
                    app.Texts,
                    app.Store,
                    app.Settings,
                    app.WebPages,
                    app.Contacts,
                    app.Navigation
                ),
            }
        );
    }
}
