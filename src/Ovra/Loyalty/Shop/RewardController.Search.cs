/*
 * Filters the loaded coupons by text and coin range, sorts them by price and publishes the result
 * for the search view. A new text searches at once. Changes of the range, the sort order or the
 * showing of coins go through viewFilteredResults, which works only while the search is shown.
 * FitRange runs when a reading of All ends, so newly loaded coupons widen the slider's range and
 * enter the results.
 */
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Values;

namespace Ovra.Loyalty.Shop;

// The search asks no backend: it looks through the coupons of "All" that have been loaded.
public sealed partial class RewardController
{
    public RangeSliderMng rangeMngr { get; } = new();

    [ObservableProperty]
    public partial bool IsSearchShown { get; set; }

    [ObservableProperty]
    public partial string? SearchText { get; set; } = "";

    [ObservableProperty]
    public partial bool LowToHigh { get; set; } = true;

    [ObservableProperty]
    public partial IReadOnlyList<rewardProductElementManager> orderedSearchedProductItems { get; private set; } = [];

    /// <summary>What to do when the search finds nothing. It knows only the coupons that the list has shown so far.</summary>
    [ObservableProperty]
    public partial string NothingFoundText { get; private set; } = "";

    IEnumerable<rewardProductElementManager> allCouponItemsList => CellsOf(All);

    partial void OnSearchTextChanged(string? value) => onSearchTextValueChanged();

    partial void OnLowToHighChanged(bool value) => viewFilteredResults();

    partial void OnShowsCoinsChanged(bool value) => viewFilteredResults();

    [RelayCommand]
    public void focusSearchInputField()
    {
        IsSearchShown = true;
        onSearchTextValueChanged();
    }

    void FitRange()
    {
        // Unreadable prices are null and dropped by OfType. DefaultIfEmpty supplies a 0 when none
        // is left, as Min and Max would throw on an empty list. Prices of null, 30 and 80 give the
        // range 30 to 80.
        var prices = allCouponItemsList.Select(c => c.coinsAmount).OfType<int>().DefaultIfEmpty().ToList();
        rangeMngr.setMinMax(prices.Min(), prices.Max());
        viewFilteredResults();
    }

    void viewFilteredResults()
    {
        if (IsSearchShown)
            onSearchTextValueChanged();
    }

    void onSearchTextValueChanged()
    {
        var keyword = Letters.Plain(SearchText ?? "").Trim();
        bool Matches(string text) => Letters.Plain(text).Contains(keyword);
        // A coupon without a readable price passes the range filter. It sorts first in both
        // directions, because negating null gives null and OrderBy puts null before numbers. Equal
        // prices keep the order of the list.
        var found = allCouponItemsList
            .Where(c => Matches(c.productName) || Matches(c.returnPartner()))
            .Where(c => c.coinsAmount is not { } coins || coins >= rangeMngr.getMinSliderValue() && coins <= rangeMngr.getMaxSliderValue())
            .OrderBy(c => LowToHigh ? c.coinsAmount : -c.coinsAmount)
            .ToList();
        // A moving handle searches on every frame, and mostly finds the same.
        if (!found.SequenceEqual(orderedSearchedProductItems))
            orderedSearchedProductItems = found;
        // Set after each search, even one with results. While All has further pages the text
        // points to loading more.
        NothingFoundText = All.Pages.HasMore
            ? Texts.Fill("more_search_empty_text", Texts["more_how_loadmore"], Texts["more_all"])
            : Texts[ShowsCoins ? "more_search_empty_whole" : "more_search_empty_unpriced"];
    }
}
