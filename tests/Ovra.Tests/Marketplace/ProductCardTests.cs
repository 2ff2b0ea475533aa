using Avalonia.Headless.XUnit;
using Ovra.Engine;
using Ovra.Marketplace.Products;
using Xunit;

namespace Ovra.Tests.Marketplace;

public class ProductCardTests
{
    // Today is the 4th of May 2026.
    [AvaloniaFact]
    public async Task A_card_tells_what_a_buyer_wants_to_know()
    {
        await using var app = await TestApp.SignedIn();
        productModelMngr Card(string type, string created, string characteristics = "") =>
            productModelMngr.instantiateProduct(
                Json.Read(
                    $$$$"""{"name":"Bike","type":"{{{{type}}}}","created":{"value":"{{{{created}}}}"},"parts":{"specification":{"characteristicsValue":[{{{{characteristics}}}}]}}}"""
                ),
                app.App.Texts.Page("videdEvizor"),
                app.Time
            );

        foreach (
            var (created, age) in ((string, string)[])
                [
                    ("04/05/2026 01:00", "Today"),
                    ("04/04/2026 01:00", "30 d ago"),
                    ("03/04/2026 01:00", "1 mo ago"),
                    ("05/03/2026 01:00", "2 mo ago"),
                    ("", ""),
                    ("yesterday", ""),
                ]
        )
            Assert.Equal(age, Card("physical", created).Age);

        const string sponsored = """{"characteristicName":"product_sponsor","value":1}""",
            text = """{"characteristicName":"product_sponsor","value":"1"}""";
        Assert.Equal("", Card("Korvanet", "04/05/2026 01:00", sponsored).Age);
        Assert.Equal("Today", Card("Korvanet", "04/05/2026 01:00", text).Age);
        Assert.Equal("2 coupons left", Card("digital", "", """{"characteristicName":"productSize","value":"2"}""").Remaining);
    }

    [Theory]
    [InlineData("""{"unitOfMeasure":"KCoins","finalPrice":{"value":"1.500","currencyId":"KCoins"}}""", "1,500", "KCoins", true)]
    [InlineData("""{"unitOfMeasure":"Exchange","text":"A watch","finalPrice":{"value":0,"currencyId":"Exchange"}}""", "", "A watch", true)]
    [InlineData("""{"unitOfMeasure":"Shells","finalPrice":{"value":"7","currencyId":"Shells"}}""", "7", "Shells", false)]
    public void A_price_reads_as_its_seller_meant_it(string price, string value, string currency, bool hasIcon)
    {
        var badge = new ProductPrice(Json.Read(price));
        Assert.Equal((value, currency, hasIcon), (badge.Value, badge.Currency, badge.HasIcon));
    }

    [AvaloniaFact]
    public async Task The_categories_begin_with_the_whole_market()
    {
        await using var app = await TestApp.SignedIn();
        var categories = categoryDataModel.From(
            Json.Read(
                """
                [{"id":[{"value":"5"}],"name":"Sport","status":"Active","parts":{"lineItem":[{"id":[{"value":"51"}],"name":"Bikes"}]}}, {"id":[{"value":"6"}],"name":"Closed","status":"inactive"}]
                """
            ),
            app.App.Texts
        );
        Assert.Equal(["all", "5"], categories.Select(c => c.CategoryId));
        Assert.Equal(["5 Everything", "51 Bikes"], categories[1].SubCatInfo.Select(s => $"{s.Key} {s.Value}"));
    }
}
