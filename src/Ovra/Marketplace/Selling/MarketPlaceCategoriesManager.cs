using CommunityToolkit.Mvvm.ComponentModel;

namespace Ovra.Marketplace.Selling;

/// <summary>The two drop-downs of a form.</summary>
/// <param name="changed">Another category or sub-category has been chosen.</param>
public sealed partial class MarketPlaceCategoriesManager(Action changed) : ObservableObject
{
    [ObservableProperty] public partial IReadOnlyList<SellCategory> productsResponseData { get; private set; } = [];
    [ObservableProperty] public partial SellCategory? categoryDropdown { get; set; }
    [ObservableProperty] public partial IReadOnlyList<SellEntry> SubCategories { get; private set; } = [];
    [ObservableProperty] public partial SellEntry? subCategoryDropdown { get; set; }

    public string CategoryId => categoryDropdown?.Id ?? "";
    public string SubCategoryId => subCategoryDropdown?.Id ?? "";

    public void initiate(IReadOnlyList<SellCategory> categories)
    {
        productsResponseData = categories;
        categoryDropdown = categories.FirstOrDefault();
    }

    /// <summary>What is not on offer any more leaves the choice as it is.</summary>
    public void Select(string categoryId, string subCategoryId)
    {
        if (productsResponseData.LastOrDefault(c => c.Id == categoryId) is not { } category) return;
        categoryDropdown = category;
        subCategoryDropdown = SubCategories.LastOrDefault(s => s.Id == subCategoryId) ?? subCategoryDropdown;
    }

    partial void OncategoryDropdownChanged(SellCategory? value) => categoryDropDownChanged();

    partial void OnsubCategoryDropdownChanged(SellEntry? value) => changed();

    void categoryDropDownChanged()
    {
        SubCategories = categoryDropdown?.Entries ?? [];
        subCategoryDropdown = SubCategories.FirstOrDefault();
        changed();
    }
}
