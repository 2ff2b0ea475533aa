/*
 * Drives the reward shop on the screen: lists and paging, favourites, coupons, operator products,
 * promotions, search, and what postpaid lines and guests see. Rewards.Open gives many tests a shop
 * already read; a test that needs changed or refused first answers signs in itself and opens the
 * scene afterwards. Purchases are checked on both sides, by the popup and by the coins, codes and
 * requests that the operator has counted. The prepaid line starts with 120 coins, on which the
 * sums rest. Two tests work on a control class directly, without opening the shop.
 */
using Avalonia.Headless.XUnit;
using Ovra.Engine;
using Ovra.Loyalty.Shop;
using Ovra.Platform;
using Xunit;

namespace Ovra.Tests.Loyalty;

public class ShopTests
{
    /// <summary>
    /// Gives the names in the order of the rows; the search keeps its rows in a list of its own.
    /// </summary>
    static List<string> Names(TestApp app, string list = "Rows") =>
        [.. app.Rows<rewardProductElementManager>(list).Select(c => c.productName)];

    [AvaloniaFact]
    public async Task A_subscriber_sees_the_coins_and_pages_through_the_categories()
    {
        await using var app = await Rewards.Open();

        Assert.Equal("120", app.TextOf("userCoins"));
        Assert.Equal("12-09-2022", app.Store.Text(Cons.rewardProfileFirstRegisteredDate));
        // Five coupons show at first, and a page adds up to five: 5, 10, 13. The last page is
        // short, and the button is gone after it.
        foreach (var rows in (int[])[10, 13])
        {
            await app.Reach("loadMoreBtn");
            await app.Use("loadMoreBtn");
            await app.Until(() => Names(app).Count == rows, $"{rows} coupons");
        }
        Assert.False(app.Shows("loadMoreBtn"));

        app.Tap("Category-food");
        await app.Until(() => Names(app) is ["Free coffee", "A slice on us", "Free cake"], "only food");
    }

    [AvaloniaFact]
    public async Task A_heart_reaches_every_list_and_goes_from_them_again()
    {
        await using var app = await Rewards.Open();

        app.Tap("Heart Free coffee");
        await app.Sees("addedToFavoritedBgr", "Added to your Favourites");
        app.Tap("Category-food");
        await app.Until(() => app.Shows("favouriteActiveImage"), "the heart in the category");
        app.Tap("FavouritesTab");
        await app.Sees("Heart Free coffee");
        // Tapped in the favourites, the heart takes the coupon out, and the catalogue read earlier
        // must lose its heart as well.
        app.Tap("Heart Free coffee");

        await app.Sees("noElementsSticker", "No favourites yet");
        app.Tap("CatalogueTab");
        Assert.False(app.Shows("favouriteActiveImage"));
        Assert.Empty(app.Line().FavouriteRewards);
    }

    [AvaloniaFact]
    public async Task A_refused_heart_stays_as_it_was()
    {
        await using var app = await Rewards.Open();
        app.RefuseNext("AddRemoveFavourites");

        app.Tap("Heart Free coffee");

        await app.Sees("errorMessagePanel", "told to refuse");
        Assert.False(app.Shows("favouriteActiveImage"));
    }

    [AvaloniaTheory]
    [InlineData(TestApp.Prepaid), InlineData(TestApp.Guest)]
    public async Task A_heart_is_kept_also_when_the_sign_in_has_just_expired(string number)
    {
        await using var app = await Rewards.Open(number);
        // The sign-in expires after the shop has been read, so the heart is the request that meets
        // it.
        app.Operator.ExpireTokens();

        app.Tap("Heart Free coffee");

        await app.Sees("addedToFavoritedBgr", "Added to your Favourites");
        await app.Quiet();
        // One entry, not none and not two: a heart sent again after the sign-in is renewed must
        // not be undone or doubled.
        Assert.Equal(["reward-coffee"], app.Line(number).FavouriteRewards);
        Assert.True(app.Shows("favouriteActiveImage"));
    }

    [AvaloniaFact]
    public async Task A_partners_code_is_paid_once_it_is_asked_for_and_shown_again_without_asking()
    {
        await using var app = await Rewards.Open();

        app.Tap("Free coffee");
        await app.Sees("couponProductPopupContainer", "Any size");
        await app.Sees("OfferPrice", "80");
        app.PressBack();
        app.Tap("Free coffee");
        // Opening the popup twice has neither asked for a code nor cost coins. GetCoupon then
        // takes 80 of the 120 and leaves 40.
        Assert.Equal((0, 120), (app.Asked("prepareRewardGetCouponCode"), app.Line().Coins));
        app.Tap("GetCoupon");
        await app.Sees("couponQr");
        await app.Until(() => app.TextOf("userCoins") == "40", "the coins that are left");
        app.PressBack();
        app.Tap("Free coffee");

        Assert.Equal(app.Line().RewardCodes.Single().Code, app.TextOf("couponCode"));
        Assert.True(app.Shows("couponQr"));
        // The later opening shows the code from the purchase, so there is one request in all.
        Assert.Single(app.Calls("prepareRewardGetCouponCode"));
    }

    [AvaloniaFact]
    public async Task Without_a_readable_price_nothing_is_bought_and_without_an_id_nothing_is_listed()
    {
        await using var app = await TestApp.SignedIn();
        app.Rewrite(
            "prepareRewardGetProductsPerCategory",
            coupons =>
            {
                // The coupons lose their readable price, and one loses its id as well, so four of
                // the five on the first page are listed.
                foreach (var offering in coupons.AsArray().Select(c => c!["parts"]!["productOffering"]![0]!.AsObject()))
                {
                    offering["priceFinalPrice"]!["value"] = "on request";
                    if ((string?)offering["name"] == "2 for 1")
                        offering.Remove("id");
                }
                return coupons;
            }
        );
        await app.Open("Reward");
        await app.Sees("Rows", "Kafe Mali");
        Assert.Equal(["Free coffee", "500 MB", "A slice on us", "A month free"], Names(app));

        foreach (var (coupon, button) in ((string, string)[])[("Free coffee", "GetCoupon"), ("500 MB", "ActivateProduct")])
        {
            await app.Use(coupon, then: button);
            Assert.False(app.Find(button)!.IsEffectivelyEnabled);
            Assert.True(app.Shows("NoPrice") && !app.Shows("OfferPrice"));
            app.PressBack();
        }
    }

    [AvaloniaFact]
    public async Task What_is_paid_in_one_list_is_the_customers_in_the_others()
    {
        await using var app = await Rewards.Open();
        // The coupon is bought from the category's list. The list of all coupons was read before
        // that, and must still offer to show the code instead of selling it again.
        await app.Use("Category-food", then: "Free cake");
        await app.Use("Free coffee");
        await app.Use("GetCoupon", then: "couponQr");
        await app.Sees("userCoins", "40");
        app.PressBack();

        app.Tap("Category-all");
        Assert.Contains("Show", app.TextOf("Free coffee"));
        app.Tap("Free coffee");

        Assert.True(app.Shows("couponQr"));
        Assert.Equal(1, app.Asked("prepareRewardGetCouponCode"));
    }

    [AvaloniaFact]
    public async Task A_tap_meant_for_show_more_buys_no_coupon_that_has_come_there_meanwhile()
    {
        await using var app = await Rewards.Open();
        await app.Reach("loadMoreBtn");
        app.Tap("loadMoreBtn");
        await app.Until(() => app.Shows("20% off"), "the coupons in its place");

        // The coupon now lies where the button was. A tap that follows at once must open nothing,
        // while the ordinary one after it does. The coupon costs 50, which leaves 120 - 50 = 70.
        app.TapAtOnce("20% off");
        Assert.False(app.Shows("couponProductPopupContainer"));
        await app.Use("20% off");
        await app.Use("GetCoupon", then: "couponQr");

        Assert.Equal(70, app.Line().Coins);
    }

    [AvaloniaFact]
    public async Task Two_quick_taps_on_a_heart_take_one_favourite_away()
    {
        await using var app = await Rewards.Open(line: c => c.FavouriteRewards = ["reward-coffee", "reward-cinema", "reward-slice"]);
        await app.Use("FavouritesTab", then: "Heart Free coffee");

        app.Tap("Heart Free coffee");
        await app.Until(() => Names(app).Count == 2, "the next one in its place");
        // The same spot is tapped again, where the next favourite now lies. Three less one makes
        // two; one left would mean that the second tap had counted.
        app.TapAgain(after: 0.3);
        await app.Quiet();

        Assert.Equal(2, app.Line().FavouriteRewards.Count);
    }

    [AvaloniaFact]
    public async Task After_a_refused_opening_one_more_try_brings_the_whole_shop()
    {
        await using var app = await TestApp.SignedIn();
        (app.Operator.Switches.Only, app.Operator.Switches.Status, app.Operator.Switches.Refusals) = ("prepareReward", 503, 100);
        await app.Open("Reward");
        await app.Sees("errorMessagePanel");
        await app.Quiet();
        // The refusals end here, but the shop stays without coins and categories until ReadAgain
        // is used. That one tap must bring them together with the coupons.
        app.Operator.Switches.Refusals = 0;
        app.PressBack();
        Assert.False(app.Shows("coinsCaption") || app.Shows("Category-food"));

        await app.Use("ReadAgain", then: "Free coffee");

        await app.Sees("userCoins", "120");
        await app.Sees("Category-food");
    }

    [AvaloniaFact]
    public async Task Categories_that_were_refused_can_be_asked_for_beside_the_coupons()
    {
        await using var app = await TestApp.SignedIn();
        app.RefuseNext("prepareRewardGetCategories", 500);
        // The search for favourites looks the same to the operator, and goes out first.
        app.Operator.Switches.Refusals = 2;
        await app.Open("Reward");
        await app.Sees("errorMessagePanel");
        app.PressBack();

        await app.Use("ReadCategories", then: "Category-food");

        Assert.False(app.Shows("ReadCategories"));
    }

    [AvaloniaFact]
    public async Task A_code_that_is_held_can_be_looked_at_again_on_the_next_visit()
    {
        await using var app = await Rewards.Open();
        await app.Use("Free coffee");
        await app.Use("GetCoupon", then: "couponQr");
        // Going to another scene and back has the shop read anew, so the code must come from what
        // the operator holds. The card then shows no price, and the coins stay at 120 - 80 = 40.
        await app.Open("Settings");
        await app.Open("Reward");
        await app.Sees("Free coffee", "Show");
        Assert.DoesNotContain("80", app.TextOf("Free coffee"));

        await app.Use("Free coffee", then: "couponQr");

        Assert.False(app.Shows("CouponPrice"));
        Assert.Equal((app.Line().RewardCodes.Single().Code, 40), (app.TextOf("couponCode"), app.Line().Coins));
    }

    [AvaloniaFact]
    public async Task A_promotion_can_be_activated_although_its_code_has_no_id_of_its_own()
    {
        await using var app = await Rewards.Open();
        app.Rewrite(
            "prepareRewardGetCouponCode",
            coupons =>
            {
                // The code comes without its id, and the activation must still go through: 120 -
                // 100 = 20.
                coupons[0]!.AsObject().Remove("id");
                return coupons;
            }
        );
        await app.Use("A month free");

        await app.Use("ActivatePromotion", then: "productActivatedSuccessfullyPopup");

        Assert.Equal(20, app.Line().Coins);
    }

    [AvaloniaTheory]
    [InlineData(400, 0), InlineData(409, 2)]
    public async Task A_refused_code_closes_its_popup_and_costs_nothing(int status, int reports)
    {
        await using var app = await Rewards.Open();
        app.RefuseNext("GetCouponCode", status);

        app.Tap("Free coffee");
        app.Tap("GetCoupon");

        await app.Sees("errorMessagePanel", "told to refuse");
        // A refusal with 400 is not reported, one with 409 twice. With no report expected this
        // wait ends at once; the exact count is compared afterwards.
        await app.Until(() => app.Asked("prepareSendErrorDetails") >= reports, "the report and its copy");
        Assert.Equal(
            (false, 120, reports),
            (app.Shows("couponProductPopupContainer"), app.Line().Coins, app.Asked("prepareSendErrorDetails"))
        );
    }

    [AvaloniaFact]
    public async Task Taking_a_favourite_away_makes_the_next_page_skip_none()
    {
        // Eleven favourites: with the first gone the rest move up by one, and a page counted by
        // the old length would pass one over. The last coupon must therefore turn up at the end of
        // the list.
        string[] keys = ["coffee", "500mb", "cinema", "slice", "music", "book", "minutes", "cake", "arcade", "2gb", "concert"];
        await using var app = await Rewards.Open(line: c => c.FavouriteRewards = [.. keys.Select(key => "reward-" + key)]);
        await app.Use("FavouritesTab", then: "Heart Free coffee");

        app.Tap("Heart Free coffee");

        await app.Until(() => Names(app) is ["500 MB", .., "Gig ticket"], "the coupon that has moved up");
    }

    [AvaloniaFact]
    public async Task Without_its_picture_the_code_still_shows_and_the_next_tap_costs_nothing()
    {
        await using var app = await Rewards.Open();
        // The picture is a request of its own, and its refusal opens no error panel because the
        // code can be read without it. The second opening gets the picture but does not ask for
        // the code again, so the 80 coins are paid once.
        app.RefuseNext("CreateQRCode");

        app.Tap("Free coffee");
        app.Tap("GetCoupon");
        await app.Sees("couponCode", "OV");
        await app.Quiet();
        Assert.False(app.Shows("errorMessagePanel"));
        app.PressBack();
        app.Tap("Free coffee");

        await app.Sees("couponQr");
        Assert.Equal((40, 1), (app.Line().Coins, app.Asked("prepareRewardGetCouponCode")));
    }

    [AvaloniaFact]
    public async Task A_late_code_does_not_show_under_another_coupon()
    {
        // Enough coins for both coupons, which cost 80 and 150.
        await using var app = await Rewards.Open(line: c => c.Coins = 500);
        var answer = app.Hold("prepareRewardGetCouponCode");
        app.Tap("Free coffee");
        app.Tap("GetCoupon");
        await app.Until(() => app.Asked("prepareRewardGetCouponCode") == 1, "the first code on its way");
        app.PressBack();
        // Later requests go through again, while the first answer is still kept back. So the
        // second coupon's code arrives before the first one's.
        app.LeaveAlone("prepareRewardGetCouponCode");
        app.Tap("2 for 1");
        app.Tap("GetCoupon");
        await app.Sees("couponQr");

        answer();
        // The late code sends for its picture too, so the second picture request shows that it has
        // arrived; before that the check below would prove nothing.
        await app.Until(() => app.Calls("prepareRewardCreateQRCode").Count == 2, "the first coupon's answers");

        Assert.Equal(app.Line().RewardCodes.Single(c => c.Reward == "reward-cinema").Code, app.TextOf("couponCode"));
    }

    [AvaloniaFact]
    public async Task Too_few_coins_close_the_popup_and_say_so()
    {
        await using var app = await Rewards.Open();

        app.Tap("2 for 1");
        app.Tap("GetCoupon");

        // The coupon costs 150 and the line has 120, so 30 are missing.
        await app.Sees("notEnoughKcoinsPopup", "30 more KCoins");
        Assert.False(app.Shows("couponProductPopupContainer"));
    }

    [AvaloniaFact]
    public async Task An_operator_product_lands_on_the_line_once_it_is_confirmed()
    {
        await using var app = await Rewards.Open();
        var data = app.Line().DataLeft;

        app.Tap("500 MB");
        await app.Sees("telcoProductPopupContainer", "40 Coins");
        // The refusal holds for one request, so the same product goes through on the second try,
        // adding 500 MB and taking 40 of the 120 coins.
        app.RefuseNext("ActivateProduct");
        app.Tap("ActivateProduct");
        await app.Sees("productFailedToActivatePopup", "told to refuse");
        app.Tap("PromptYes");
        app.Tap("500 MB");
        app.Tap("ActivateProduct");

        await app.Sees("productActivatedSuccessfullyPopup");
        Assert.Equal(data + 500, app.Line().DataLeft);
        await app.MovesOnAfter(2);
        await app.Sees("userCoins", "80");
    }

    [AvaloniaFact]
    public async Task A_promotion_is_paid_only_when_it_is_activated()
    {
        await using var app = await Rewards.Open();
        await app.Reach("loadMoreBtn");
        Assert.Contains("40 Available", app.TextOf("A month free"));

        app.Tap("A month free");
        await app.Sees("ActivatePromotion");
        // The popup already has a code behind it, but the price of 100 falls due with the
        // activation: 120 before, 20 after.
        Assert.Equal(120, app.Line().Coins);
        app.Tap("ActivatePromotion");

        await app.Sees("productActivatedSuccessfullyPopup", app.Line().RewardCodes.Single().Code);
        Assert.Equal(20, app.Line().Coins);
    }

    [AvaloniaTheory]
    [
        InlineData("Free coffee", "GetCoupon", "couponQr"),
        InlineData("A month free", "ActivatePromotion", "productActivatedSuccessfullyPopup")
    ]
    public async Task A_code_is_good_until_the_day_that_its_popup_names(string coupon, string button, string success)
    {
        await using var app = await Rewards.Open();
        await app.Use(coupon, then: button);
        app.PressBack();
        // A promotion's code has been put aside by now.
        app.Time.Advance(TimeSpan.FromDays(3));
        await app.Open("Settings");
        await app.Open("Reward");
        await app.Use(coupon, then: button);
        // A code lasts seven days from the day it is taken. Three days have passed since the first
        // opening, so the popup must name a day three later than it would have then, not the day
        // of a code put aside earlier.
        await app.Sees("OfferValidUntil", "14/05/2026");

        await app.Use(button, then: success);

        await app.Open("Settings");
        await app.Open("Reward");
        await app.Sees(coupon, "14/05/2026");
        Assert.Equal(new(2026, 5, 14), app.Line().RewardCodes.Single().Until.Date);
    }

    /// <summary>At one in the morning, while it is still yesterday in Greenwich.</summary>
    [AvaloniaTheory]
    [
        InlineData("Free coffee", "GetCoupon", "couponQr"),
        InlineData("A month free", "ActivatePromotion", "productActivatedSuccessfullyPopup")
    ]
    public async Task A_code_is_good_to_the_end_of_the_day_that_its_card_names(string coupon, string button, string success)
    {
        await using var app = await TestApp.SignedIn();
        app.Time.SetLocalTimeZone(TimeZoneInfo.CreateCustomTimeZone("Tirana", TimeSpan.FromHours(2), "", ""));
        // Moves the clock while the shop is closed, so that it is read at the new time on the way
        // back.
        async Task Returns(DateTime clock)
        {
            await app.Open("Settings");
            app.Time.Advance(clock - app.Time.GetLocalNow().DateTime);
            await app.Open("Reward");
            await app.Sees(coupon);
        }
        // One o'clock on the 5th is 23:00 on the 4th in Greenwich. Seven days counted from the
        // local day give the 12th; counted from Greenwich they would give the 11th.
        await Returns(new(2026, 5, 5, 1, 0, 0));
        await app.Use(coupon, then: button);
        await app.Sees("OfferValidUntil", "12/05/2026");
        await app.Use(button, then: success);

        await Returns(new(2026, 5, 12, 23, 50, 0));
        await app.Sees(coupon, "Show");
        await app.Sees(coupon, "12/05/2026");
        // The wheel gives no second one meanwhile.
        Assert.NotNull(app.Line().CodeFor(app.Line().RewardCodes.Single().Reward, app.Time.GetUtcNow()));

        // Five past midnight on the 13th is still 22:05 on the 12th in Greenwich, yet the code
        // must be over by the local day.
        await Returns(new(2026, 5, 13, 0, 5, 0));
        Assert.DoesNotContain("Show", app.TextOf(coupon));
    }

    [AvaloniaFact]
    public async Task The_search_finds_by_partner_and_price_in_either_order()
    {
        await using var app = await Rewards.Open();
        List<string> Found() => Names(app, "searchProductContainer");

        app.Tap("searchIcon");
        await app.Until(
            () => Found() is ["500 MB", "A slice on us", "Free coffee", "A month free", "2 for 1"],
            "the range to fit the prices"
        );
        // Prices rise from 40 to 150 so far. Tapping at 0.3 of the width lifts the lower limit
        // past the two cheapest, and the toggle turns the order round, so 150, 100 and 80 remain.
        app.Tap("PriceRange", across: 0.3);
        app.Tap("lowToHighToggle");
        Assert.Equal(["2 for 1", "A month free", "Free coffee"], Found());
        app.Type("searchInputField", "KAFE");
        Assert.Equal(["Free coffee"], Found());
    }

    [AvaloniaFact]
    public async Task The_search_takes_words_without_their_marks_and_says_whether_there_is_more_to_search()
    {
        await using var app = await Rewards.Open(language: "al");
        app.Tap("searchIcon");
        // Typed without the marks of the Albanian letters and with a blank at the end, neither of
        // which may spoil the match.
        app.Type("searchInputField", "kino hena ");
        await app.Until(() => Names(app, "searchProductContainer") is ["2 për 1"], "the cinema");

        app.Type("searchInputField", "koncert");
        // The concert is on a page not read yet, so the search points to the button that reads
        // more.
        await app.Sees("searchProductContainer", "\"Shfaq më shumë\" te lista \"Të gjitha\"");
        app.PressBack();
        foreach (var rows in (int[])[10, 13])
        {
            await app.Use("loadMoreBtn");
            await app.Until(() => Names(app).Count == rows, $"{rows} coupons");
        }
        app.Tap("searchIcon");
        // The word from before is still in the field, so opening the search again finds the
        // concert among the 13 coupons now read.
        await app.Until(() => Names(app, "searchProductContainer") is ["Biletë koncerti"], "the concert");
        app.Type("searchInputField", "teatër");

        await app.Sees("searchProductContainer", "Provo një fjalë tjetër");
    }

    [AvaloniaTheory]
    [InlineData("al", "Provo një fjalë tjetër."), InlineData("en", "Try another word.")]
    public async Task Who_sees_no_prices_is_told_of_no_price_range(string language, string advice)
    {
        await using var app = await Rewards.Open(TestApp.Postpaid, language: language);
        app.Tap("searchIcon");
        app.Type("searchInputField", "xyz");
        Assert.Contains(app.App.Texts.Page("more")["more_how_loadmore"], app.TextOf("searchProductContainer"));
        app.PressBack();
        // Pages are read until the button is gone; Quiet lets the answer settle before the button
        // is looked at again.
        while (app.Shows("loadMoreBtn"))
        {
            await app.Use("loadMoreBtn");
            await app.Quiet();
        }

        app.Tap("searchIcon");

        // The advice must be the last thing said, so a hint at the price range after it would fail
        // here.
        await app.Until(() => app.TextOf("searchProductContainer").EndsWith(advice), "the advice");
    }

    [Fact]
    public void The_handles_of_the_range_keep_their_distance()
    {
        var range = new RangeSliderMng();
        range.MinSliderValueChanged(0.5);
        Assert.Equal(("15", "20"), (range.minValueTxt, range.maxValueTxt));

        range.MaxSliderValueChanged(0.4);
        range.MinSliderValueChanged(0.6);
        // The lower handle is asked for 0.6 and stops at 0.55, short of the upper one. Comparing
        // five decimals leaves room for floating-point rounding.
        Assert.Equal(0.55, range.getMinBinarySliderValue(), 5);
    }

    [AvaloniaFact]
    public async Task A_postpaid_line_sees_no_coins()
    {
        await using var app = await Rewards.Open(TestApp.Postpaid);

        Assert.DoesNotContain(["userCoinsBadge", "coinsBadge", "sharingKCoinBTN"], app.Shows);
    }

    [AvaloniaFact]
    public async Task Somebody_else_gets_only_the_codes_that_are_open_to_them()
    {
        await using var app = await Rewards.Open(TestApp.Guest);
        Assert.DoesNotContain(["userCoinsBadge", "searchIcon", "sharingKCoinBTN", "TasksTab", "FavouritesTab", "Category-all"], app.Shows);

        app.Tap("500 MB");
        await app.Sees("CouponNotValidForNonKNPopup");
        app.PressBack();
        // A guest passes no popup with a price: the tap leads straight to the code. The operator's
        // own product above is closed to them.
        app.Tap("Free coffee");

        await app.Sees("couponQr");
        Assert.Empty(app.Calls("prepareRewardGetUserProfile"));
    }

    [AvaloniaTheory]
    [InlineData(null, true), InlineData("on request", false)]
    public async Task Somebody_without_coins_gets_a_coupon_that_comes_without_a_price(string? price, bool isHad)
    {
        await using var app = await TestApp.SignedIn(TestApp.Guest);
        app.Rewrite(
            "prepareRewardGetProductsPerCategory",
            coupons =>
            {
                // A null price is written as a JSON null and counts as absent, which lets a guest
                // have the coupon; a text that is no number does not.
                foreach (var coupon in coupons.AsArray())
                    coupon!["parts"]!["productOffering"]![0]!["priceFinalPrice"]!["value"] = price;
                return coupons;
            }
        );
        await app.Open("Reward");

        await app.Use("Free coffee", then: isHad ? "couponQr" : "NoPrice");

        Assert.Equal(isHad ? 1 : 0, app.Line(TestApp.Guest).RewardCodes.Count);
    }

    /// <summary>
    /// The first value is raw JSON, so the quoted ones are texts and the others numbers. In the
    /// texts 1.250 and 1,250 the dot and the comma both mark thousands, 99.9 is cut to 99 rather
    /// than rounded, 0 is free, and an absent price stays empty.
    /// </summary>
    [AvaloniaTheory]
    [
        InlineData("150", "150 Coins"),
        InlineData("\"1.250\"", "1,250 Coins"),
        InlineData("\"1,250\"", "1,250 Coins"),
        InlineData("99.9", "99 Coins"),
        InlineData("0", "Free"),
        InlineData("\"on request\"", "on request"),
        InlineData("null", "")
    ]
    public async Task A_price_reads_alike_however_it_is_written_and_none_is_not_free(string price, string shown)
    {
        await using var app = await TestApp.SignedIn();
        var cell = new rewardProductElementManager(app.App.Texts.Page("more"));

        cell.setJsonObject(Json.Read("""{"parts": {"productOffering": [{"priceFinalPrice": {"value": ?}}]}}""".Replace("?", price)), true);

        Assert.Equal(shown, cell.Price);
    }
}
