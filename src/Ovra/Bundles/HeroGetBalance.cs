using Ovra.Engine;
using Ovra.Foundation.Records;
using Ovra.Foundation.Requesting;

namespace Ovra.Bundles;

/// <summary>The line's credit, read once when it is first shown. Nobody hears of it if that fails.</summary>
public sealed class HeroGetBalance(Scene scene, Requests requests, Action<Quantity> show) : Screen(scene, requests)
{
    protected override bool OpensWithScene => false;

    protected override void OnOpen() =>
        _ = Run(async () =>
        {
            var balances = await Ask(Http.prepareGetBalanceCheck(), Handling.Quiet with { Reports = false });
            if (balances != null && ShopServices.CreditIn(balances) is { } credit)
                show(credit);
        });
}
