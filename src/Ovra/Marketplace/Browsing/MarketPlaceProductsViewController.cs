/*
 * Lists the products of one category or sub-category, page by page. Each choice ends in Show,
 * which stores the id and then reloads Products; the loader reads the id from selectedCategoryID,
 * so it must be set before the reload. The categories must have been supplied through
 * initViewWithCategoryDataList before one is opened by index, and entry 0 is the whole market.
 */
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Engine;
using Ovra.Foundation.Requesting;
using Ovra.Marketplace.Products;

namespace Ovra.Marketplace.Browsing;

/// <summary>The products of the whole market, of a category or of a sub-category.</summary>
public sealed partial class MarketPlaceProductsViewController : MarketScreen
{
    /// <param name="open">Shows the product with this id.</param>
    public MarketPlaceProductsViewController(MarketServices market, Action<string> open)
        : base(market) => Products = Pages(GetProductsByCategory, record => CardOf(record, open));

    public PagedList<productModelMngr> Products { get; }

    [ObservableProperty]
    public partial bool IsShown { get; private set; }

    [ObservableProperty]
    public partial IReadOnlyList<categoryDataModel> categoryDataList { get; private set; } = [];

    /// <summary>
    /// Can be set from outside as well: a change to another category loads its products through
    /// OnCategoryChanged.
    /// </summary>
    [ObservableProperty]
    public partial categoryDataModel? Category { get; set; }

    /// <summary>The first one is the category as a whole.</summary>
    [ObservableProperty]
    public partial IReadOnlyList<SubcategoryChoice> Subcategories { get; private set; } = [];

    /// <summary>The category or sub-category whose products are listed.</summary>
    [ObservableProperty]
    public partial string selectedCategoryID { get; private set; } = "all";

    public void initViewWithCategoryDataList(IReadOnlyList<categoryDataModel> categoryDataList) => this.categoryDataList = categoryDataList;

    public void openScreenForAllProducts() => openScreenForCategory(0);

    public void openScreenForCategory(int index)
    {
        // The generated setter does nothing for an equal value, so reopening the current category
        // has to load it directly. For another category the assignment does the loading, and
        // calling both would load twice.
        if (Category == categoryDataList[index])
            getCategoryForIndex(categoryDataList[index]);
        else
            Category = categoryDataList[index];
        IsShown = true;
    }

    partial void OnCategoryChanged(categoryDataModel? value)
    {
        // A cleared selection leaves the listed products and sub-categories as they are.
        if (value != null)
            getCategoryForIndex(value);
    }

    void getCategoryForIndex(categoryDataModel category)
    {
        // The entry whose key equals the category's own id stands for the whole category and is
        // marked IsWhole.
        Subcategories =
        [
            .. category.SubCatInfo.Select(sub => new SubcategoryChoice(
                sub.Value,
                new RelayCommand(() => GetProductsBySubCategory(sub.Key)),
                IsWhole: sub.Key == category.CategoryId
            )),
        ];
        // Goes straight to Show, so the list is read again even when this id is already selected.
        Show(category.CategoryId);
    }

    void GetProductsBySubCategory(string id)
    {
        // Choosing the entry that is already listed causes no new request.
        if (id != selectedCategoryID)
            Show(id);
    }

    void Show(string id)
    {
        selectedCategoryID = id;
        _ = Read();
    }

    [RelayCommand]
    Task Read() => Products.Reload();

    Task<Json?> GetProductsByCategory(int page) =>
        Ask(Http.prepareGetProductsByCategoryOrSubCategory(selectedCategoryID, page, PageSize), Browsing);

    /// <summary>
    /// The result tells the caller whether a page was closed, so that MarketPlaceMain stops there.
    /// Category and products are kept.
    /// </summary>
    public bool GoBack()
    {
        if (!IsShown)
            return false;
        IsShown = false;
        return true;
    }
}

public sealed record SubcategoryChoice(string Name, IRelayCommand Choose, bool IsWhole);
