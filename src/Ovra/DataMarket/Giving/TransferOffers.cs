using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Engine;
using Ovra.Foundation;

namespace Ovra.DataMarket.Giving;

/// <summary>The bundles that can be given, free and premium. One of all of them is picked.</summary>
public sealed partial class TransferOffers(Scene scene, OvraApp app, Handling reading) : MarketTab(scene, app, reading)
{
    [ObservableProperty] public partial IReadOnlyList<TransferOffer> freeCloneList { get; private set; } = [];
    [ObservableProperty] public partial IReadOnlyList<TransferOffer> premiumCloneList { get; private set; } = [];
    public TransferOffer? Picked { get; private set; }

    protected override void OnOpen()
    {
        Run(getFreeProducts);
        Run(getPremiumProducts);
    }

    async Task getFreeProducts()
    {
        if (await Ask(Http.prepareGetFreeProductsVidedEvizor(), Blocking) is { } offers) freeCloneList = [.. offers.Select(o => new TransferOffer(o, "free", Pick))];
    }

    async Task getPremiumProducts()
    {
        if (await Ask(Http.prepareGetPremiumProductsVidedEvizor(), Beside) is { } offers) premiumCloneList = [.. offers.Select(o => new TransferOffer(o, "premium", Pick))];
    }

    void Pick(TransferOffer offer)
    {
        Picked?.IsPicked = false;
        (Picked = offer).IsPicked = true;
    }
}

/// <param name="category">"free" or "premium".</param>
public sealed partial class TransferOffer(Json offering, string category, Action<TransferOffer> pick) : ObservableObject
{
    public string Name { get; } = offering["name"];
    public string Category => category;
    public string Description { get; } = offering["desc"];
    public Amount Amount { get; } = Amount.Of(offering["desc"]);
    public bool IsPremium => category == "premium";
    public string Price { get; } = $"{MarketTab.FinalPrice(offering)["value"]}  {MarketTab.FinalPrice(offering)["currencyId"]}";
    public bool IsActive { get; } = offering["type"] != "inactive";
    [ObservableProperty] public partial bool IsPicked { get; set; }

    [RelayCommand(CanExecute = nameof(IsActive))] void Pick() => pick(this);
}
