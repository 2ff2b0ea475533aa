using Ovra.DataMarket.Giving;
using Ovra.Engine;
using Ovra.Foundation.Requesting;

namespace Ovra.DataMarket;

/// <summary>A shop window: one blank gift for each bundle that can be given, and nothing to do with them.</summary>
public sealed class TransferMainController(Scene scene, DataMarketServices market) : Controller(scene)
{
    public TransferOffers Offers { get; } = new(scene, market, new(Handling.Renewing));

    protected override void OnOpen()
    {
        TransferScreen.Count(market, "Transfer");
        Offers.Open();
    }
}
