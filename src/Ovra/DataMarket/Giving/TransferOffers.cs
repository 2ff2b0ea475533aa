/*
 * Reads the bundles that can be given, in one request for the free and one for the premium, and
 * turns each record into a card. A card holds the callback Pick and hands itself back through it;
 * Pick clears the marks in both lists before it sets the new one, so that one pick replaces
 * another. Picked is worked out from the cards' own marks whenever it is asked for. A new answer
 * replaces the cards of its list, and a pick among the old ones goes with them.
 */
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Engine;
using Ovra.Foundation.Records;
using Ovra.Foundation.Texts;
using Ovra.Values;

namespace Ovra.DataMarket.Giving;

/// <summary>The bundles that can be given, free and premium. One of all of them is picked.</summary>
public sealed partial class TransferOffers(Scene scene, DataMarketServices market, Generation generation)
    : MarketTab(scene, market, generation)
{
    [ObservableProperty]
    public partial IReadOnlyList<TransferOffer> freeCloneList { get; private set; } = [];

    [ObservableProperty]
    public partial IReadOnlyList<TransferOffer> premiumCloneList { get; private set; } = [];
    public TransferOffer? Picked => freeCloneList.Concat(premiumCloneList).FirstOrDefault(offer => offer.IsPicked);

    protected override void Read()
    {
        // Each list has its own request, so one can be shown although the other fails.
        Run(getFreeProducts);
        Run(getPremiumProducts);
    }

    Task getFreeProducts() => Need(Http.prepareGetFreeProductsVidedEvizor(), Blocking, offers => freeCloneList = Cards(offers, "free"));

    /// <summary>
    /// Beside does not block the screen, but a missing answer still sets HasFailed through Need.
    /// </summary>
    Task getPremiumProducts() =>
        Need(Http.prepareGetPremiumProductsVidedEvizor(), Beside, offers => premiumCloneList = Cards(offers, "premium"));

    TransferOffer[] Cards(Json offers, string category) =>
        [.. offers.Select(offer => new TransferOffer(new(offer), category, Texts, Pick))];

    void Pick(TransferOffer offer)
    {
        resetAllFreeClones();
        resetAllPremiumClones();
        // This comes last, since the resets would clear it again.
        offer.IsPicked = true;
    }

    void resetAllFreeClones()
    {
        foreach (var offer in freeCloneList)
            offer.IsPicked = false;
    }

    void resetAllPremiumClones()
    {
        foreach (var offer in premiumCloneList)
            offer.IsPicked = false;
    }
}

/// <param name="category">"free" or "premium".</param>
public sealed partial class TransferOffer(OfferRecord record, string category, PageTexts texts, Action<TransferOffer> pick)
    : ObservableObject
{
    public string Name { get; } = record.Name;
    public string Category => category;
    public string Description { get; } = record.Desc;
    public Amount Amount { get; } = Amount.Of(record.Desc);
    public bool IsPremium => category == "premium";
    public bool ShowsPrice => IsPremium && HasPrice;
    public string Price { get; } = $"{TextHelperTools.getPriceInCommaSeparated(record.FinalPrice)}  {record.FinalCurrency}";
    /// <summary>
    /// Only null counts as no price; a premium card is then inactive whatever its type.
    /// </summary>
    public bool HasPrice { get; } = Figures.Read(record.FinalPrice) != null;

    /// <summary>A premium bundle is paid for, and nobody pays what they cannot read.</summary>
    public bool IsActive => record.Type != "inactive" && (HasPrice || !IsPremium);

    /// <summary>Why it cannot be picked; "" when it can.</summary>
    public string Obstacle =>
        IsActive ? ""
        : IsPremium && HasPrice ? texts["tarvo_market_no_credit"]
        : texts["tarvo_market_not_now"];

    [ObservableProperty]
    public partial bool IsPicked { get; set; }

    [RelayCommand(CanExecute = nameof(IsActive))]
    void Pick() => pick(this);
}
