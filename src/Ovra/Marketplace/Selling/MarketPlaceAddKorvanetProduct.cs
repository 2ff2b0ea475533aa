using System.Globalization;
using Ovra.Backend;

namespace Ovra.Marketplace.Selling;

/// <summary>Data from the seller's own line. The chosen offer gives it its name and its tags.</summary>
public sealed class MarketPlaceAddKorvanetProduct : AddForm
{
    public MarketPlaceAddKorvanetProduct(MarketServices market) : base(market, ProductKind.Korvanet) =>
        descriptionIF = Texts["videdevizor_add_data_description"];

    CoinPrice Coins => (CoinPrice)Prices;

    protected override string Question => Coins.Tell("videdevizor_add_confirmation_kor");

    protected override void addTags(IEnumerable<string> tags)
    {
        tagManager.firstTagsContainer.Clear();
        foreach (var tag in tags) tagManager.addTag1(tag, interactable: false);
        productNameIF = Chooser.subCategoryDropdown?.Name ?? productNameIF;
    }

    protected override WebRequest SellRequest() => Http.prepareSellKorvanetProducts(
        productNameIF, descriptionIF, Chooser.CategoryId, Chooser.SubCategoryId, tagManager.Selected, Coins.Price.ToString(CultureInfo.InvariantCulture));
}
