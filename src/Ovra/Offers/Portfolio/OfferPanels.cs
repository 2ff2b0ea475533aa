/*
 * Holds what the portfolio's panels show. The bonus panel sorts the given cards by their type when
 * it is made, and one of its set methods then decides which of four states is on; the bundle and
 * add-on panels are plain records of texts and cards.
 */
using CommunityToolkit.Mvvm.Input;
using Ovra.Foundation.Texts;

namespace Ovra.Offers.Portfolio;

/// <summary>The customer's bonuses, or why there are none.</summary>
/// <param name="hasTariff">A line with a bill: its bonuses come back with the month, not with a bundle.</param>
public sealed partial class ExtraPanelManager(PageTexts texts, IReadOnlyList<OfferCard> cards, bool hasTariff)
{
    Action? activatePackageAction;

    public PageTexts Texts => texts;
    public IReadOnlyList<ExtraBonusItemManager> extraPackagesContainer { get; } = [.. cards.OfType<ExtraBonusItemManager>()];
    public IReadOnlyList<ExtraBonusRefillItemManager> extraRefillPackagesContainer { get; } =
    [.. cards.OfType<ExtraBonusRefillItemManager>()];
    /// <summary>
    /// The last long description among all cards counts, or "" when none has one.
    /// </summary>
    public string activeExtraItemsDesc => cards.SelectMany(c => c.jsonObjectData.Values("longDesc")).LastOrDefault("");

    /// <summary>
    /// These four raise no change notice, so the state should be set before a view reads it.
    /// </summary>
    public bool bonusPanel { get; private set; }
    public bool usedAllBonusesPanel { get; private set; }
    public bool postpaidHybridUsedAllBonusesPanel { get; private set; }
    public bool noPackagePanel { get; private set; }

    /// <summary>False where there are no bundles to lead to.</summary>
    public bool LeadsToBundles => activatePackageAction != null;

    /// <summary>
    /// Called first by each set method, so that never more than one of the four is true.
    /// </summary>
    void resetBonusPanels() => bonusPanel = usedAllBonusesPanel = postpaidHybridUsedAllBonusesPanel = noPackagePanel = false;

    public void setHasBonus()
    {
        resetBonusPanels();
        bonusPanel = true;
    }

    public void setUsedAllBonuses(Action? activatePackageAction)
    {
        resetBonusPanels();
        // With a tariff the given action is not stored, as a bundle would not bring the bonuses
        // back.
        if (hasTariff)
            postpaidHybridUsedAllBonusesPanel = true;
        else
        {
            usedAllBonusesPanel = true;
            this.activatePackageAction = activatePackageAction;
        }
    }

    public void setNoPackagePanel(Action? activatePackageAction)
    {
        resetBonusPanels();
        noPackagePanel = true;
        this.activatePackageAction = activatePackageAction;
    }

    /// <summary>
    /// Does nothing when no action was stored; LeadsToBundles tells beforehand.
    /// </summary>
    [RelayCommand]
    void ActivatePackage() => activatePackageAction?.Invoke();
}

public sealed record PackagesPanelManager(
    PageTexts Texts,
    IReadOnlyList<CVMItemManager> cvmPackagesContainer,
    IReadOnlyList<PackageItemManager> standardPackagesContainer
);

public sealed record BitesPanelManager(PageTexts Texts, IReadOnlyList<MiniBiteItemManager> standardBitesContainer);
