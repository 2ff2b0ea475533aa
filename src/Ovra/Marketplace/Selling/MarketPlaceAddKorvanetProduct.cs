using System.Globalization;

namespace Ovra.Marketplace.Selling;

/// <summary>Data from the seller's own line, for KCoins.</summary>
public sealed class MarketPlaceAddKorvanetProduct : AddForm
{
    public MarketPlaceAddKorvanetProduct(MarketServices market)
        : base(market, ProductKind.Korvanet) => descriptionIF = Texts["videdevizor_add_data_description"];

    CoinPrice Coins => (CoinPrice)Prices;

    protected override string Question => Coins.Tell("videdevizor_add_confirmation_kor");

    protected override Task publishBtnPresser() => sellKorvanetProducts(Coins.Price.ToString(CultureInfo.InvariantCulture));

    Task sellKorvanetProducts(string kcoinsPrice) =>
        Publish(
            Http.prepareSellKorvanetProducts(
                productNameIF,
                descriptionIF,
                Chooser.CategoryId,
                Chooser.SubCategoryId,
                tagManager.Selected,
                kcoinsPrice
            )
        );
}
