using Ovra.DataMarket.Giving;
using Ovra.Engine;
using Ovra.Foundation.Requesting;

namespace Ovra.DataMarket;

/// <summary>Giving bundles without the market around it. Its history also lists what was bought and sold.</summary>
public sealed class TransferMain(Scene scene, DataMarketServices market) : TransferScreen(scene, market, new(Handling.Usual))
{
    /// <param name="type">The kind of history; null, or a kind that there is not, keeps the one that shows.</param>
    public override void OpenProfileAndHistory(string? type)
    {
        if (History.Shown == null)
            History.Show(ProductHistory.Bought);
        else
            History.Show(type is ProductHistory.Bought or ProductHistory.Sold or ProductHistory.Transferred ? type : History.Shown.Kind);
        base.OpenProfileAndHistory(type);
    }
}
