using CommunityToolkit.Mvvm.Input;
using Ovra.Foundation.Records;
using Ovra.Values;

namespace Ovra.Offers.Portfolio;

/// <summary>An offer in a panel. It only shows: what a tap starts is the screen's business.</summary>
public abstract partial class OfferCard(PortfolioOffer offer, Action clickAction)
{
    public PortfolioOffer jsonObjectData => offer;
    public string title => offer.Name;
    public string priceAmount => offer.Price.Amount;
    public string priceUnit => offer.Price.Unit;
    public virtual string validityDays => offer.Validity.ToString();

    /// <summary>The first allowance, as the card's picture. Some offers come without any.</summary>
    public Quantity Headline { get; } = offer.Allowances.Select(a => a.Amount).FirstOrDefault(a => a.Amount != "", new("", ""));

    /// <summary>False greys the card out.</summary>
    public virtual bool IsAvailable => offer.Type == PackageType.recommendation || offer.Record["lifecycleStatus"] != "inactive";

    [RelayCommand(CanExecute = nameof(IsAvailable))]
    public void ClickAction() => clickAction();
}

/// <summary>A bonus that can be taken a number of times.</summary>
public sealed class ExtraBonusItemManager : OfferCard
{
    readonly bool isCounted;

    public ExtraBonusItemManager(PortfolioOffer offer, Action clickAction)
        : base(offer, clickAction)
    {
        if (
            offer.Values("counter").LastOrDefault()?.Split('/') is [var first, var second]
            && Figures.ReadWhole(first) is { } left
            && Figures.ReadWhole(second) is { } total
        )
        {
            possibilitiesLeft = left;
            possibilitiesTotal = total;
            isCounted = true;
        }
    }

    public int possibilitiesLeft { get; }
    public int possibilitiesTotal { get; }
    public string amountPossible => isCounted ? possibilitiesLeft.ToString() : "";
    public string amountTotal => isCounted ? $"/{possibilitiesTotal}" : "";
    public override bool IsAvailable => !isCounted || possibilitiesLeft != 0;
}

public sealed class ExtraBonusRefillItemManager(PortfolioOffer offer, Action clickAction) : OfferCard(offer, clickAction);

/// <summary>A bundle picked for this customer.</summary>
public sealed class CVMItemManager(PortfolioOffer offer, Action clickAction) : OfferCard(offer, clickAction)
{
    public string extraTitle => jsonObjectData.Description;
}

public sealed class PackageItemManager(PortfolioOffer offer, Action clickAction) : OfferCard(offer, clickAction);

public sealed class MiniBiteItemManager(PortfolioOffer offer, Action clickAction) : OfferCard(offer, clickAction)
{
    /// <summary>An add-on lasts as long as the bundle that it adds to.</summary>
    public override string validityDays =>
        jsonObjectData.Categories.Contains("add_on") ? "" : jsonObjectData.Values("longDesc").LastOrDefault("");
}
