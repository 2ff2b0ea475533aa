using Avalonia.Controls;
using Avalonia.Headless.XUnit;
using Ovra.Marketplace.Profiles;
using Ovra.Platform;
using Xunit;
using static Ovra.Tests.Marketplace.Visits;

namespace Ovra.Tests.Marketplace;

public class OwnShopTests
{
    static async Task<TestApp> InShop()
    {
        var app = await AtMarket(TestApp.Hybrid);
        await app.Use("MyShop", then: "Own Zana headphones");
        return app;
    }

    [AvaloniaFact]
    public async Task Goods_are_marked_as_sold_and_move_to_the_other_list()
    {
        await using var app = await InShop();
        Assert.False(app.Shows("Sold Film and popcorn"));
        await app.Use("Sold Zana headphones");
        await app.Until(() => !app.Shows("Own Zana headphones") && app.Shows("Own Lumi 5G phone"), "the list without it");
        // The other half of a double tap meets the next product.
        app.TapAtOnce("Sold Lumi 5G phone");
        await app.Quiet();
        Assert.True(app.Listed("Lumi 5G phone").IsOnSale);
        await app.Use("SoldTab");
        await app.Sees("OwnProducts", "today");
        await app.Use("Own Zana headphones", then: "productDetailsName");
        Assert.False(app.Shows("deleteProductBtn"));
    }

    /// <summary>It does an hour after it was given.</summary>
    [AvaloniaFact]
    public async Task Goods_are_marked_as_sold_although_the_sign_in_has_expired()
    {
        await using var app = await InShop();
        await app.Quiet();
        var screen = app.App.Stage.Current;
        app.Operator.ExpireTokens();
        await app.Use("Sold Zana headphones");
        await app.Until(() => !app.Shows("Own Zana headphones") && app.Shows("Own Lumi 5G phone"), "the list without it");

        Assert.Equal("sold", app.Listed("Zana headphones").Status);
        Assert.Equal(screen, app.App.Stage.Current);
        var answers = app.Operator.Received.Where(r => r.Name == "prepareUpdateMarketPlaceProduct").Select(r => r.Answer.Status);
        Assert.Equal([401, 200], answers);
    }

    [AvaloniaFact]
    public async Task A_cancelled_data_offer_leaves_the_market_and_gives_its_data_back()
    {
        await using var app = await InShop();
        await app.ScrollUntil("OwnProducts", () => app.Shows("Own 1 GB from my bundle"), "the second page");
        await app.Use("Own 1 GB from my bundle");
        await app.Use("deleteProductBtn");
        app.RefuseNext("prepareUpdateMarketPlaceProduct");
        await app.Use("ConfirmDelete");
        await app.Refusal("told to refuse");

        await app.Use("ConfirmDelete", then: "ProductDeleted");
        Assert.Equal(("canceled", 2048 + 1024), (app.Listed("1 GB from my bundle").Status, app.Line(TestApp.Hybrid).DataLeft));
        app.Time.Advance(TimeSpan.FromSeconds(3));
        await app.Sees("AllProducts");
    }

    [AvaloniaFact]
    public async Task Offline_only_the_list_says_so()
    {
        await using var app = await AtMarket(TestApp.Hybrid);
        await app.Until(() => app.Asked("prepareGetProductsByCategoryOrSubCategory") == 2, "the front's last request");
        app.IsOnline = false;
        await app.Use("MyShop", then: "ReadAgain");
        Assert.False(app.Shows("noConnectionPanel"));
        app.IsOnline = true;
        await app.Use("ReadAgain", then: "Own Zana headphones");
    }

    [AvaloniaFact]
    public async Task A_town_that_is_no_longer_listed_stays_until_another_is_chosen()
    {
        await using var app = await InShop();
        app.Store.Set(Cons.MarketPlaceUserLocation, "Rinas");
        await app.Use("EditProfile", then: "ProfileName");
        app.Type("ProfileName", "Tani");
        await app.Use("SaveProfile");
        await app.Sees("Caption", "TANI'S PRODUCTS");
        Assert.Equal("Rinas", app.Operator.State.Market!.Trader("MPU-dritan")!.Town);
    }

    [Fact]
    public void An_average_of_stars_is_read_to_one_digit() => Assert.Equal("4.3", new Rating(4.333333333333333m, 3).ScoreText);

    [AvaloniaFact]
    public async Task Only_a_saved_profile_changes()
    {
        await using var app = await InShop();
        await app.Use("EditProfile", then: "ProfileName");
        ((ComboBox)app.Find("ProfilePrivacy")!).SelectedIndex = 1;
        app.PressBack();
        Assert.Equal("true", app.Store.Text(Cons.MarketPlaceUserContactPrivacy));

        await app.Use("EditProfile", then: "ProfileName");
        app.Type("ProfileName", "Tani");
        await app.Use("SaveProfile");
        await app.Sees("Caption", "TANI'S PRODUCTS");
        Assert.Equal(("Durrës · +355 69 100 0003", "4.5"), (app.TextOf("TraderTown"), app.TextOf("starText")));
        Assert.True(app.Operator.State.Market!.Trader("MPU-dritan")!.IsContactPublic);

        await app.Use("EditProfile", then: "ProfilePrivacy");
        ((ComboBox)app.Find("ProfilePrivacy")!).SelectedIndex = 1;
        await app.Use("SaveProfile");
        await app.Until(() => !app.Operator.State.Market!.Trader("MPU-dritan")!.IsContactPublic, "the number to be hidden");
    }
}
