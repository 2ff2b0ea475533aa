using CommunityToolkit.Mvvm.ComponentModel;
using Ovra.Engine;
using Ovra.Foundation;
using Ovra.Money;

namespace Ovra.Bundles;

/// <summary>The line's credit, read once when it is first shown. Nobody hears of it if that fails.</summary>
public sealed partial class HeroGetBalance(Scene scene, Requests requests) : Screen(scene, requests)
{
    [ObservableProperty] public partial Quantity? Credit { get; private set; }

    public event Action<Quantity>? Arrived;

    protected override bool OpensWithScene => false;

    protected override void OnOpen() => _ = Run(async () =>
    {
        if (await Ask(Http.prepareGetBalanceCheck(), Handling.Quiet with { Reports = false }) is not { } balances) return;
        if ((Credit = BalanceRecords.Credit(balances)) != null) Arrived?.Invoke(Credit);
    });
}
