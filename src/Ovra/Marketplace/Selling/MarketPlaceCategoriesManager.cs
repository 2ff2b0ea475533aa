using CommunityToolkit.Mvvm.ComponentModel;

namespace Ovra.Marketplace.Selling;

/// <summary>The two drop-downs of a form. The ways to pay and the suggested tags follow them.</summary>
/// <param name="tagManager">Null where no tags are suggested.</param>
public partial class MarketPlaceCategoriesManager(Pricing prices, MarketPlaceAddProductTagManager? tagManager) : ObservableObject
{
    /// <summary>The place of a listed product. It stays there, also where that is not on offer any more, until the seller chooses another.</summary>
    string ownCategory = "",
        ownSubCategory = "";

    [ObservableProperty]
    public partial IReadOnlyList<SellCategory> productsResponseData { get; private set; } = [];

    [ObservableProperty]
    public partial SellCategory? categoryDropdown { get; set; }

    [ObservableProperty]
    public partial IReadOnlyList<SellEntry> SubCategories { get; private set; } = [];

    [ObservableProperty]
    public partial SellEntry? subCategoryDropdown { get; set; }

    public string CategoryId => categoryDropdown?.Id ?? ownCategory;
    public string SubCategoryId => subCategoryDropdown?.Id ?? ownSubCategory;

    public void initiate(IReadOnlyList<SellCategory> categories)
    {
        productsResponseData = categories;
        categoryDropdown = categories.FirstOrDefault();
    }

    /// <summary>What is not on offer any more leaves its drop-down without a choice.</summary>
    public void Select(string categoryId, string subCategoryId)
    {
        categoryDropdown = productsResponseData.LastOrDefault(c => c.Id == categoryId);
        subCategoryDropdown = SubCategories.LastOrDefault(s => s.Id == subCategoryId);
        ownCategory = categoryId;
        ownSubCategory = subCategoryId;
    }

    partial void OncategoryDropdownChanged(SellCategory? value) => categoryDropDownChanged();

    partial void OnsubCategoryDropdownChanged(SellEntry? value) => subCategoryDropDownChanged();

    void categoryDropDownChanged()
    {
        ownSubCategory = "";
        SubCategories = categoryDropdown?.Entries ?? [];
        subCategoryDropdown = SubCategories.FirstOrDefault();
        // Between two categories without sub-categories that choice stays the same.
        if (subCategoryDropdown == null)
            subCategoryDropDownChanged();
    }

    void subCategoryDropDownChanged()
    {
        if (tagManager != null)
            addTags(tagManager, categoryDropdown?.Tags ?? []);
        setPaymentMethodForSubcategory();
    }

    protected virtual void addTags(MarketPlaceAddProductTagManager chips, IEnumerable<string> tags)
    {
        chips.secondTagsContainer.Clear();
        foreach (var tag in tags)
            chips.addTag2(tag);
    }

    void setPaymentMethodForSubcategory() => prices.Follow(categoryDropdown, subCategoryDropdown);
}

/// <summary>For a new data offer: the category fixes its tags, and the amount gives it its name.</summary>
public sealed class MarketPlaceKorvanetcategoriesManager(Pricing prices, MarketPlaceAddProductTagManager tagManager, Action<string> name)
    : MarketPlaceCategoriesManager(prices, tagManager)
{
    protected override void addTags(MarketPlaceAddProductTagManager chips, IEnumerable<string> tags)
    {
        chips.firstTagsContainer.Clear();
        foreach (var tag in tags)
            chips.addTag1(tag, interactable: false);
        if (subCategoryDropdown is { } offer)
            name(offer.Name);
    }
}
