/*
 * Shows the extra products as category tiles and then the products of one opened tile. OnOpen
 * starts the readings of the catalogue and of the balance; the first fills Categories through the
 * ids listed in Texts, the second gives the receipt its credit. OpenCategory sets Detail, on which
 * the explanations and the receipt rest, so those need an open category. OnBack clears it and the
 * tiles show again.
 */
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Engine;
using Ovra.Foundation.Panels;
using Ovra.Foundation.Requesting;
using Ovra.Foundation.Texts;

namespace Ovra.Bundles.Extras;

/// <summary>Roaming and add-on bundles. The Configuration document says which of the catalogue's products each kind of line is offered.</summary>
public sealed partial class Bundles : Screen
{
    readonly ShopServices shop;

    public Bundles(Scene scene, ShopServices shop)
        : base(scene, shop.Requests)
    {
        this.shop = shop;
        Texts = shop.Texts.Page("Bundles");
        // Where the line chooses how to pay, the choice comes only after the receipt, so the
        // payment is not known yet.
        Receipt = new(shop, Texts["Bundles_finalPrice"], Texts["Bundles_balance"]) { KnowsPayment = !shop.Line.ChoosesHowToPay };
    }

    public PageTexts Texts { get; }

    [ObservableProperty]
    public partial IReadOnlyList<ExtraCategory> Categories { get; private set; } = [];

    [ObservableProperty]
    public partial bool IsEmpty { get; private set; }

    /// <summary>The open category; null while the tiles show.</summary>
    [ObservableProperty, NotifyPropertyChangedFor(nameof(RoamingCategoryClicked))]
    public partial BundlesVizualChanges? Detail { get; private set; }
    public bool RoamingCategoryClicked => Detail is { Category.IsRoaming: true };
    public Prompt Explanation { get; } = new();

    protected override void OnOpen()
    {
        // Neither reading uses the other's result, so each gets its own run.
        _ = Run(getBundleProducts);
        _ = Run(getBalance);
    }

    async Task getBundleProducts()
    {
        // A line with credit gets up to two tiles, roaming first; any other gets one at most, from
        // the keys ending in "_Post". Without an answer Categories keeps its former value.
        if (await Ask(Http.prepareGetPromotionalProduct1(), Handling.Renewing with { ExplainsRefusal = false }) is { } catalogue)
            Categories = shop.Line.HasCredit
                ?
                [
                    .. Category(catalogue, "Bundles_RoamingCategoryID", "Bundles_RoamingbundleID", isRoaming: true),
                    .. Category(catalogue, "Bundles_InternetCategoryID", "Bundles_InternetbundleID", isRoaming: false),
                ]
                : Category(catalogue, "Bundles_InternetCategoryID_Post", "Bundles_InternetBundleID_Post", isRoaming: false);
        // Also reached when the request brought nothing, so a first reading that fails shows as
        // empty.
        IsEmpty = Categories.Count == 0;
    }

    /// <summary>One tile, or none when the catalogue holds nothing of that category.</summary>
    ExtraCategory[] Category(Json catalogue, string categoryKey, string idsKey, bool isRoaming)
    {
        var records = catalogue.Where(record => ExtraProduct.CategoryOf(record) == Texts[categoryKey]).ToList();
        // The last record of the category gives the tile its name.
        if (records is not [.., var last])
            return [];
        // The text lists ids separated by bars. With "12|15" and records 12, 15 and 30 in the
        // category, two products are listed. If none matches, the tile still appears with a count
        // of zero.
        var ids = Texts[idsKey].Split('|');
        ExtraProduct Product(Json record) => isRoaming ? new RoamingDataStructure(record) : new AddOnDataStructure(record);
        var listed = records.Select(Product).Where(product => ids.Contains(product.Id)).ToList();
        return [new(last["categories"][0]["@name"], isRoaming, listed, Texts.Counted("Bundles_count", listed.Count), OpenCategory)];
    }

    async Task getBalance()
    {
        if (await Ask(Http.prepareGetBalanceCheck(), Handling.Renewing with { Blocks = false }) is { } balances)
            Receipt.Credit = ShopServices.CreditIn(balances);
    }

    void OpenCategory(ExtraCategory category)
    {
        if (!category.IsRoaming && shop.Line.HasCredit)
            shop.Analytics.Track("EventsScene", "EventType", "Addon_Bundles");
        // A new object for each opening, so the carousel starts at the first product again.
        Detail = new(category);
    }

    [RelayCommand]
    void RoamingCountryExplanation() => Explain(Detail!.InView.Title);

    [RelayCommand]
    void AddOnInfoExplanation() => Explain(Texts["Bundles_moreinfo"]);

    void Explain(string title) => Explanation.Tell(title, Detail!.InView.Description, shop.CloseText);

    protected override bool OnBack()
    {
        // True only when a category was closed; with the tiles showing nothing changes.
        if (Detail == null)
            return false;
        Detail = null;
        return true;
    }

    /// <summary>
    /// Adds no data to its base: the type itself tells BundleActivation which success prompt to
    /// use.
    /// </summary>
    public sealed record RoamingDataStructure(Json Record) : ExtraProduct(Record);

    public sealed record AddOnDataStructure(Json Record) : ExtraProduct(Record);
}
