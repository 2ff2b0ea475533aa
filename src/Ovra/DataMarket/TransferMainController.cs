using Ovra.DataMarket.Giving;
using Ovra.Engine;
using Ovra.Foundation;

namespace Ovra.DataMarket;

/// <summary>A shop window: one blank gift for each bundle that can be given, and nothing to do with them.</summary>
public sealed class TransferMainController(Scene scene, OvraApp app) : Controller(scene)
{
    public TransferOffers Offers { get; } = new(scene, app, new(new() { Renews = Renewal.OnEvery401 }));

    protected override void OnOpen()
    {
        TransferScreen.Count(app, "Transfer");
        Offers.Open();
    }

    public void GoBack() => app.Navigation.openMainMenu();

    protected override bool OnBack()
    {
        GoBack();
        return true;
    }
}
