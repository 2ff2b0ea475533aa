/*
 * Loads the portfolio offers when the screen opens and turns them into pages with matching tabs.
 * AddPanels sorts the reply into lists, and the Manage methods build cards and panels from them in
 * the configured order. Cards lead back to Show, which starts the purchase. A page's number is its
 * index in panelTypesContainer; the tabs and the keyword table follow it, so pages must be added
 * through AddPanel. Links are followed with a delay, first to the page and then to a card.
 */
using System.Collections.ObjectModel;
using CommunityToolkit.Mvvm.ComponentModel;
using Ovra.Engine;
using Ovra.Foundation.Navigation;
using Ovra.Foundation.Panels;
using Ovra.Foundation.Requesting;
using Ovra.Foundation.Texts;
using Ovra.Platform;
using Ovra.Values;

namespace Ovra.Offers.Portfolio;

/// <summary>The offers outside the bundle shop, on up to four pages in the order that the document gives them.</summary>
public sealed partial class PortofolioController(
    Scene scene,
    Requests requests,
    SplashReader reader,
    PreferenceStore store,
    SceneTransitioner navigation
) : Screen(scene, requests)
{
    /// <summary>The page of each panel by its keyword in links. One that is left out keeps its usual number.</summary>
    readonly Dictionary<string, int> pages = new()
    {
        ["extras"] = 0,
        ["paketa"] = 1,
        ["ovra_bites"] = 2,
        ["unlimited"] = 3,
    };
    /// <summary>
    /// A scene opened without arguments gets an opening with an empty link path, so later code
    /// needs no null check.
    /// </summary>
    readonly PortofolioOpening opening = scene.OpenedWith<PortofolioOpening>() ?? new([]);

    public PageTexts Texts { get; } = reader.Page("Portofoli");

    /// <summary>
    /// Runs parallel to categoriesContainer: the tab at an index belongs to the panel at the same
    /// index.
    /// </summary>
    public ObservableCollection<object> panelTypesContainer { get; } = [];
    public ObservableCollection<catTextToggleMngr> categoriesContainer { get; } = [];

    [ObservableProperty]
    public partial int Page { get; set; }

    int extrasPosIndex => Position("portofoli_extras_pos_index", 0);
    int bundlesPosIndex => Position("portofoli_bundles_pos_index", 1);
    int ovraBitesPosIndex => Position("portofoli_ovra_bites_pos_index", 2);
    int unlimitedPosIndex => Position("portofoli_unlimited_pos_index", 3);

    /// <summary>
    /// A text that is not a whole number falls back to the usual position. A number outside 0 to 3
    /// is never reached by the loop in AddPanels, which leaves that panel out.
    /// </summary>
    int Position(string key, int usual) => int.TryParse(Texts[key], out var position) ? position : usual;

    protected override void OnOpen() => Run(GetPortofolioBundles);

    protected override bool OnBack()
    {
        GoBack();
        return true;
    }

    void GoBack() => navigation.GoSceneBackOrDashboard();

    async Task GetPortofolioBundles()
    {
        // A null response adds nothing, and the screen stays without pages.
        if (await Read(Http.prepareGetPortofolioBundles(), Handling.RenewingUnreported) is { } response)
            AddPanels(response);
    }

    void AddPanels(Json response)
    {
        List<PortfolioOffer> catalogue = [.. response["digitalProductOffering"].Select(o => new CatalogueOffer(o))];
        List<PortfolioOffer> personal = [.. response["recommendation"].Select(o => new PersonalOffer(o))];
        // The ids are compared exactly as split, so a space after a comma would become part of the
        // next id. Only catalogue bundles pass this list; personal ones do not.
        var allowed = Texts["portofoli_allowed_paketa_ids"].Split(',');
        var bundles = Of(catalogue, "bundle").FindAll(offer => allowed.Contains(offer.Id));
        var cvm = Of(personal, "bundle");
        // Keyed by days in rising order, which the unlimited panel relies on for its shortest and
        // longest offer. Of two offers with the same number of days the later one stays.
        var unlimited = new SortedDictionary<int, PortfolioOffer>();
        foreach (var offer in Of(catalogue, "unlimited"))
            // Customers choose whole days.
            if (Figures.Whole(offer.Validity.Figure) is { } days && days == offer.Validity.Figure)
                unlimited[days] = offer;

        // Of two panels with one position the first gets it, even if it is empty.
        for (var i = 0; i < 4; i++)
        {
            // The index is a position and not yet a page number. If the bundles at position 1 are
            // empty, the bites at position 2 become page 1.
            if (i == extrasPosIndex)
                ManageExtrasPanel(Of(personal, "Extra"), hasBundles: bundles.Count + cvm.Count > 0);
            else if (i == bundlesPosIndex)
                ManageBundlesPanel(bundles, cvm);
            else if (i == ovraBitesPosIndex)
                ManageOvraBitesPanel(Of(catalogue, "ovra_bites", "add_on"));
            else if (i == unlimitedPosIndex)
                ManageUnlimitedPanel(unlimited);
        }
        // Called by hand because Page may still have its first value, in which case no change is
        // raised and no tab would be marked.
        OnPageChanged(Page);
        RunTaskAfterDelay(
            0.5,
            () =>
            {
                // The tab index goes first, so that a keyword in the link can override it. An
                // unknown keyword becomes -1, which goToPanel ignores.
                goToPanel(opening.shouldOpenTabIndex);
                if (opening.deepLinkPathToGo is [var keyword, ..])
                    goToPanel(pages.GetValueOrDefault(keyword, -1));
            }
        );
    }

    /// <summary>
    /// Keeps the order of the offers and gives one entry for each category that matches. The
    /// comparison is case-sensitive.
    /// </summary>
    static List<PortfolioOffer> Of(List<PortfolioOffer> offers, params string[] categories) =>
        [.. from offer in offers from category in offer.Categories where categories.Contains(category) select offer];

    void ManageExtrasPanel(List<PortfolioOffer> extrasArray, bool hasBundles)
    {
        var cards = Cards<OfferCard>(
            "extras",
            extrasArray,
            PackageVisualTypeType.extra,
            (offer, tap) =>
                offer.Values("CTAUrl").Contains("Extra_Refill")
                    ? new ExtraBonusRefillItemManager(offer, tap)
                    : new ExtraBonusItemManager(offer, tap)
        );
        var panel = new ExtraPanelManager(Texts, cards, store.Line.HasBill);
        // The page number is looked up at the tap and not here, because the bundles may be added
        // after the extras and get their number only then.
        Action? toBundles = hasBundles ? () => goToPanel(pages["paketa"]) : null;
        // Unlike the other panels, this one is added even without offers and then says so.
        // Otherwise the part of each counter before the slash decides: if all are like "0/3" the
        // bonuses count as used up, while a single "2/3" means there is one left.
        if (extrasArray.Count == 0)
            panel.setNoPackagePanel(toBundles);
        else if (extrasArray.SelectMany(o => o.Values("counter")).All(counter => counter.Split('/')[0] == "0"))
            panel.setUsedAllBonuses(toBundles);
        else
            panel.setHasBonus();
        AddPanel("extras", Texts["portofoli_extra_title"], panel);
    }

    void ManageBundlesPanel(List<PortfolioOffer> paketaArray, List<PortfolioOffer> cvmArray)
    {
        if (paketaArray.Count + cvmArray.Count == 0)
            return;
        // Both lists share the keyword "paketa", so a link can name a card in either. Their visual
        // types differ because Show offers payment by bill for personal bundles only.
        AddPanel(
            "paketa",
            Texts["portofoli_bundles_title"],
            new PackagesPanelManager(
                Texts,
                Cards("paketa", cvmArray, PackageVisualTypeType.cvmBundle, (offer, tap) => new CVMItemManager(offer, tap)),
                Cards("paketa", paketaArray, PackageVisualTypeType.bundle, (offer, tap) => new PackageItemManager(offer, tap))
            )
        );
    }

    void ManageOvraBitesPanel(List<PortfolioOffer> ovraBitesArray)
    {
        if (ovraBitesArray.Count == 0)
            return;
        AddPanel(
            "ovra_bites",
            Texts["portofoli_ovra_bites_title"],
            new BitesPanelManager(
                Texts,
                Cards("ovra_bites", ovraBitesArray, PackageVisualTypeType.ovraBite, (offer, tap) => new MiniBiteItemManager(offer, tap))
            )
        );
    }

    void ManageUnlimitedPanel(SortedDictionary<int, PortfolioOffer> unlimitedSDict)
    {
        // More than tidiness: the panel's constructor reads the first and last key and would throw
        // on an empty dictionary.
        if (unlimitedSDict.Count == 0)
            return;
        var now = Scene.Time.GetLocalNow().DateTime;
        AddPanel(
            "unlimited",
            "Unlimited",
            new UnlimitedPanelManager(Texts, now, unlimitedSDict, offer => Show(offer, PackageVisualTypeType.unlimited))
        );
    }

    /// <summary>A card that the link names opens by itself, once the pages have moved to it.</summary>
    List<T> Cards<T>(string keyword, List<PortfolioOffer> offers, PackageVisualTypeType visualType, Func<PortfolioOffer, Action, T> make)
        where T : OfferCard
    {
        List<T> cards = [.. offers.Select(offer => make(offer, () => Show(offer, visualType)))];
        // Needs both a keyword and an id, as in "ovra_bites" followed by an offer id. The 0.65
        // here must stay above the 0.5 in AddPanels, or the card would open before its page is
        // shown. Unavailable cards are passed over.
        if (opening.deepLinkPathToGo is [var panel, var id, ..] && panel == keyword)
            foreach (var card in cards.Where(c => c.jsonObjectData.Id == id && c.IsAvailable))
                RunTaskAfterDelay(0.65, card.ClickAction);
        return cards;
    }

    void AddPanel(string keyword, string name, object panel)
    {
        // Taken before the panel is added, so the count is its coming index. The tab's action
        // captures this local number.
        var page = pages[keyword] = panelTypesContainer.Count;
        var tab = new catTextToggleMngr { itemButtonAction = () => goToPanel(page) };
        tab.setCatName(name);
        categoriesContainer.Add(tab);
        panelTypesContainer.Add(panel);
    }

    void goToPanel(int screen)
    {
        // A number outside the existing pages is ignored and the current page stays.
        if (screen >= 0 && screen < panelTypesContainer.Count)
            Page = screen;
    }

    /// <summary>
    /// Runs when Page changes, whether through a tab, a link or the view, and leaves exactly the
    /// tab of that page switched on, if there is one.
    /// </summary>
    partial void OnPageChanged(int value)
    {
        foreach (var (page, tab) in categoriesContainer.Index())
            tab.toggleChanged(page == value);
    }
}
