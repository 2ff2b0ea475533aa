using Avalonia.Controls;
using Avalonia.Headless.XUnit;
using Ovra.Marketplace;
using Ovra.Platform;
using Xunit;
using static Ovra.Tests.Marketplace.Visits;

namespace Ovra.Tests.Marketplace;

public class GateTests
{
    [AvaloniaFact]
    public async Task Somebody_new_is_welcomed_once_and_sets_up_a_profile()
    {
        await using var app = await TestApp.SignedIn();
        await app.Open("VidedEvizor");
        await app.Sees("nextBtn", "Agree & Continue");
        await app.ToProfileForm();
        Assert.Equal(("Ana Deda", "91000001"), (app.TextOf("ProfileName"), app.TextOf("ProfilePhone")));

        foreach (
            var (field, wrong, right) in ((string, string, string)[])[("ProfilePhone", "9222334", "92223344"), ("ProfileName", " ", "Ana")]
        )
        {
            app.Type(field, wrong);
            await app.Use("saveBtn", then: "ProfileWarning");
            app.Type(field, right);
            Assert.False(app.Shows("ProfileWarning"));
        }
        Assert.Equal(0, app.Asked("prepareUpdateUserProfile"));

        app.Type("ProfileName", "Ana \"D\"");
        ((ComboBox)app.Find("ProfileTown")!).SelectedItem = "Korçë";
        ((ComboBox)app.Find("ProfilePrivacy")!).SelectedIndex = 0;
        await app.Use("saveBtn", then: "AllProducts");
        Assert.Equal("true", app.Store.Text(Cons.MarketPlaceUserContactPrivacy));

        await app.Reopen(new OwnProfileOpening());
        await app.Sees("TraderName", "Ana \"D\"");
        Assert.Equal(("Korçë · +355 69 222 3344", "0"), (app.TextOf("TraderTown"), app.TextOf("starText")));
        Assert.Single(app.Calls("prepareCreateUserProfile"));
    }

    [AvaloniaFact]
    public async Task A_shared_product_waits_behind_the_welcome_and_its_picture()
    {
        await using var app = await TestApp.SignedIn();
        await app.Open("VidedEvizor", new ProductOpening("MP-1001"));
        await app.ToProfileForm();
        app.Phone.Picks = TestPhone.Photo(2048, 1024);
        await app.Use("ChangePicture", then: "PickedPhoto");
        await app.Use("saveBtn");
        await app.Until(() => app.Store.Text(Cons.MarketPlaceUserImgUrl).Contains("sent-"), "the new picture's address");
        await app.Sees("productDetailsName", "Zana headphones");
    }

    [AvaloniaFact]
    public async Task A_picture_that_nobody_waits_for_takes_no_screen_away()
    {
        await using var app = await TestApp.SignedIn();
        await app.Open("VidedEvizor");
        await app.ToProfileForm();
        app.Phone.Picks = TestPhone.Photo(300, 200);
        await app.Use("ChangePicture", then: "PickedPhoto");
        var arrives = app.Hold("prepareMarketPlaceUploadProfileImage");
        await app.Use("saveBtn");
        await app.GoOnMeanwhile();
        await app.Sees("addProductBtn");
        var screen = app.App.Stage.Current;

        arrives();
        await app.Quiet();
        Assert.Equal(screen, app.App.Stage.Current);
    }

    [AvaloniaFact]
    public async Task Skipping_saves_nothing_but_leaves_a_profile_to_trade_with()
    {
        await using var app = await AtMarket();
        Assert.Empty(app.Calls("prepareUpdateUserProfile"));
        await app.Use("MyShop");
        await app.Sees("TraderName", "Ana Deda");
    }

    [AvaloniaFact]
    public async Task A_door_that_stays_shut_offers_another_try_and_the_data_market()
    {
        await using var app = await TestApp.SignedIn(TestApp.Hybrid);
        app.RefuseNext("prepareGetUserProfile", 400);
        await app.Open("VidedEvizor");
        await app.Use("ReadAgain", then: "AllProducts");
        Assert.Empty(app.Calls("prepareCreateUserProfile"));

        await app.Use("OpenDataMarket");
        await app.Until(() => !app.Shows("AllProducts"), "the data market");
        app.App.Stage.Reload();
        await app.Use("OpenMarketplace", then: "AllProducts");
    }
}
