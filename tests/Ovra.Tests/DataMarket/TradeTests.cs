/*
 * Sells, buys and withdraws mobile data for coins through the VidedEvizor scene, and compares the
 * screen with the operator's listings and lines. OnTab brings a test to the selling or buying tab;
 * OnSale puts a listing straight into the operator's state, as if another customer or the line
 * itself had made it. The tests then act through the controls, or change that state behind the
 * app's back to play a rival buyer. Listings and rewritten answers go in through OnTab's prepare
 * step, which runs before the market is opened and reads them.
 */
using System.Text.Json.Nodes;
using Avalonia.Controls;
using Avalonia.Headless.XUnit;
using Ovra.DataMarket;
using Ovra.DataMarket.Selling;
using Ovra.Design.Touch;
using Ovra.Foundation.Navigation;
using Ovra.Operator;
using Xunit;

namespace Ovra.Tests.DataMarket;

public class TradeTests
{
    /// <summary>
    /// The customer is changed while signing in and prepare runs before the scene opens, so the
    /// first readings already meet both. The daily limit is awaited before the tab is tapped, and
    /// an amount of the tab afterwards, so callers may read its controls at once.
    /// </summary>
    static async Task<TestApp> OnTab(string tab, Action<Customer>? line = null, Action<TestApp>? prepare = null)
    {
        var app = await TestApp.SignedIn(line: line);
        prepare?.Invoke(app);
        await app.Open("VidedEvizor", new DataMarketOpening());
        await app.Sees("dailyLimit", "/3");
        await app.Use(tab, then: tab == "SellBtn" ? "DATA-250MB" : "DATA-500MB");
        return app;
    }

    /// <summary>
    /// The seller is given without the leading 3556; TestApp.Prepaid makes it the customer's own
    /// listing, TestApp.Hybrid somebody else's. The end is counted from the app's clock, and
    /// negative hours make a listing that has already run out.
    /// </summary>
    static void OnSale(TestApp app, string id, string seller, int mb, int price, double hours = 50) =>
        app.Operator.State.DataListings.Add(
            new(id, "3556" + seller, "Somebody", mb, price, app.Time.GetUtcNow().AddDays(-30), app.Time.GetUtcNow().AddHours(hours))
        );

    /// <summary>
    /// Follows one listing from seller to buyer. The buyer pays the full 55 and keeps 5 of 60
    /// coins, while the seller gets 49, the sum promised on the receipt before listing.
    /// </summary>
    [AvaloniaFact]
    public async Task What_one_customer_lists_another_one_buys_and_the_fee_is_as_shown()
    {
        await using var app = await OnTab("SellBtn");
        // The line has 4300 MB, which is 4.199 GB. It is cut and not rounded, so that no more is
        // promised than is there; 4050 MB after the listing likewise show as 3.9.
        Assert.Equal("You have 4.1GB that you can sell.", app.TextOf("sellAvailableTransfer"));

        await app.Use("DATA-250MB");
        Assert.Equal(("10", "60"), (app.TextOf("minValue"), app.TextOf("maxValue")));
        ((Slider)app.Find("sliderRefernce")!).Value = 55;
        await app.Use("SellAction", then: "ConfirmSell");
        Assert.Equal("49 KCoins", app.TextOf("ReceiptPrice"));
        await app.Use("ConfirmSell", then: "PromptYes");
        await app.Use("PromptYes");

        await app.Sees("marketTransferContainer", "55");
        await app.Sees("amountInCircle", "3.9");
        var listing = app.Operator.State.DataListings.Single();

        // The buyer's coins are set before the app changes hands, so that they cover the price of
        // 55.
        app.Line(TestApp.Hybrid).Coins = 60;
        await app.HandOver(TestApp.Hybrid);
        await app.Open("VidedEvizor", new DataMarketOpening());
        await app.Use("BuyBtn");
        await app.Use("DATA-250MB");
        await app.Until(() => app.TextOf("buyProductContainer").Contains("250 MB"), "the offers");
        ((Scroll)app.Find("BuyMainPanel")!).ScrollTo(2000);
        await app.Sees(listing.Id, "Ana D.");
        foreach (var step in (string[])[listing.Id, "ConfirmBuy", "PromptYes"])
            await app.Use(step);

        // Line() without a number is still the seller, although the app is now in the buyer's
        // hands.
        var seller = app.Line();
        var buyer = app.Line(TestApp.Hybrid);
        Assert.Equal((4300 - 250, 120 + 49, 2048 + 250, 5), (seller.DataLeft, seller.Coins, buyer.DataLeft, buyer.Coins));
    }

    /// <summary>
    /// The text of the value is kept as it came, with its closing zero in 4.10 and its three
    /// decimals in 4.125. Only a long tail is cut, to two decimals, and words that are no number
    /// pass unchanged.
    /// </summary>
    [AvaloniaTheory]
    [InlineData("4.133333333333", "GB", "4.13")]
    [InlineData("\"4.133333333333\"", "GB", "4.13")]
    [InlineData("\"4.125\"", "GB", "4.125")]
    [InlineData("4.10", "GB", "4.10")]
    [InlineData("2048", "MB", "2048")]
    [InlineData("\"plenty of \"", "MB", "plenty of ")]
    public async Task What_can_be_sold_stands_as_it_came_but_for_endless_decimals(string value, string unit, string shown)
    {
        await using var app = await OnTab(
            "SellBtn",
            prepare: app =>
                app.Rewrite(
                    "prepareGetAvailableBalanceToSell",
                    balances =>
                    {
                        var allowance = balances[0]!["details"]!["balanceAllowance"]![0]!["allowance"]!;
                        // Parsing the case as JSON lets it arrive as a number or as a string, and
                        // keeps the way a number was written.
                        allowance["value"] = JsonNode.Parse(value);
                        allowance["unitCode"] = unit;
                        return balances;
                    }
                )
        );

        await app.Sees("sellAvailableTransfer", $"You have {shown}{unit} that you can sell.");
    }

    /// <summary>
    /// The long text has to be on the screen and scrolled into view before Faults is asked, or
    /// there would be nothing to find fault with.
    /// </summary>
    [AvaloniaFact]
    public async Task A_long_name_of_an_own_offer_leaves_its_price_alone()
    {
        await using var app = await OnTab(
            "SellBtn",
            prepare: app =>
            {
                OnSale(app, "LONG", TestApp.Prepaid, 250, 55);
                app.Rewrite(
                    "prepareGetMarketTransfers",
                    offers =>
                    {
                        offers[0]!["desc"] = "250 MB for seven days on every network of the country and its neighbours";
                        return offers;
                    }
                );
            }
        );
        await app.Sees("marketTransferContainer", "its neighbours");
        await app.Reach("marketTransferContainer");

        Assert.Empty(app.Faults());
    }

    /// <summary>
    /// Swiping the pager reaches an amount without tapping its button. Index 1 is the 250 MB
    /// amount, known by its limit of 60, and the line has only 200 MB. The amount may be looked at,
    /// but not sold.
    /// </summary>
    [AvaloniaFact]
    public async Task An_amount_that_the_line_does_not_have_cannot_be_sold_by_swiping_to_it()
    {
        await using var app = await OnTab("SellBtn", TestApp.WithData(200));

        ((Pager)app.Find("chooseQuantityList")!).GoTo(1);

        await app.Sees("maxValue", "60");
        Assert.False(app.Find("SellAction")!.IsEffectivelyEnabled);
        Assert.True(app.Shows("TooMuch"));
    }

    [AvaloniaFact]
    public async Task The_limits_of_a_price_may_come_in_any_order()
    {
        await using var app = await OnTab(
            "SellBtn",
            prepare: app =>
                app.Rewrite(
                    "prepareGetPredefinedProductsToSell",
                    amounts =>
                    {
                        var specification = amounts[0]!["parts"]!["specification"]!;
                        // A JSON node can have only one parent, so the characteristics are cloned
                        // before they go into the new array. Reversed, the highest price comes
                        // before the lowest; reading them by position would swap 5 and 30.
                        specification["characteristicsValue"] = new JsonArray([
                            .. specification["characteristicsValue"]!.AsArray().Reverse().Select(c => c!.DeepClone()),
                        ]);
                        return amounts;
                    }
                )
        );

        Assert.Equal(("5", "30"), (app.TextOf("minValue"), app.TextOf("maxValue")));
    }

    /// <summary>
    /// Checks all sides of one purchase: the buyer goes from 4300 to 4550 MB and from 120 to 65
    /// coins, the seller from 35 to 84 coins, and the listing is gone so that nobody can buy it
    /// twice.
    /// </summary>
    [AvaloniaFact]
    public async Task A_purchase_moves_data_one_way_and_coins_less_the_fee_the_other()
    {
        await using var app = await OnTab("BuyBtn", prepare: app => OnSale(app, "DATA-X", TestApp.Hybrid, 250, 55));

        await app.Use("DATA-250MB", then: "DATA-X");
        await app.Use("DATA-X", then: "ConfirmBuy");
        await app.Use("ConfirmBuy");

        await app.Sees("sellAndbuySuccessPanel", "You have 250 MB more on your line");
        var buyer = app.Line();
        var seller = app.Line(TestApp.Hybrid);
        Assert.Equal((4550, 120 - 55, 35 + 49), (buyer.DataLeft, buyer.Coins, seller.Coins));
        Assert.DoesNotContain(app.Operator.State.DataListings, listing => listing.Id == "DATA-X");
    }

    /// <summary>
    /// The two refusals leave the customer in different places. With 5 coins against a price of 55
    /// the confirmation stays open and no data moves; an offer that has vanished makes the list be
    /// read again without it.
    /// </summary>
    [AvaloniaFact]
    public async Task Too_few_coins_buy_nothing_and_an_offer_that_is_gone_says_so()
    {
        await using var app = await OnTab("BuyBtn", line => line.Coins = 5, app => OnSale(app, "DATA-X", TestApp.Hybrid, 250, 55));
        await app.Use("DATA-250MB", then: "DATA-X");
        await app.Use("DATA-X", then: "ConfirmBuy");

        await app.Use("ConfirmBuy");
        await app.Refusal("55 KCoins");
        Assert.True(app.Shows("ConfirmBuy"));
        Assert.Equal(4300, app.Line().DataLeft);

        app.PressBack();
        // Takes the listing away at the operator only. The app still shows it, as it would when
        // another customer has just bought it.
        app.Operator.State.DataListings.RemoveAll(listing => listing.Id == "DATA-X");
        await app.Use("DATA-X");
        await app.Refusal("Somebody was faster");
        await app.Until(() => !app.Shows("DATA-X"), "the list without it");
    }

    /// <summary>
    /// 24.99 hours are 1 day, 0 hours, 59 minutes and 24 seconds. Only the tens of the minutes are
    /// compared, which leaves the test room for the seconds that pass while it runs. The last step
    /// goes past the end, where the time must stand at zero and the offer be closed.
    /// </summary>
    [AvaloniaFact]
    public async Task Offers_count_down_across_days_and_stop_at_zero()
    {
        await using var app = await OnTab("BuyBtn", prepare: app => OnSale(app, "DATA-X", TestApp.Hybrid, 250, 55, hours: 24.99));
        await app.Use("DATA-250MB");
        await app.Until(() => app.TextOf("DATA-X").Contains("1 d 00:5"), "a day and almost an hour");

        app.Time.Advance(TimeSpan.FromHours(1));
        await app.Until(() => app.TextOf("DATA-X").Contains("0 d 23:5"), "almost a day");
        app.Time.Advance(TimeSpan.FromDays(1));
        await app.Sees("DATA-X", "0 d 00:00:00");
        Assert.False(app.Find("DATA-X")!.IsEffectivelyEnabled);
    }

    /// <summary>
    /// Time left may come as hours beyond 23: "36:15:00" is one day and 12:15, not 36 days. An
    /// offer whose time is no time at all is dropped alone, without an error for the rest of the
    /// list.
    /// </summary>
    [AvaloniaFact]
    public async Task An_offer_that_cannot_be_read_is_left_out_and_hours_are_no_days()
    {
        await using var app = await OnTab(
            "BuyBtn",
            prepare: app =>
            {
                OnSale(app, "DATA-X", TestApp.Hybrid, 250, 55);
                OnSale(app, "DATA-Y", TestApp.Hybrid, 250, 56);
                app.Rewrite(
                    "prepareGetBuyProductsByCagtegoryId",
                    offers =>
                    {
                        foreach (var (id, left) in ((string, string)[])[("DATA-X", "36:15:00"), ("DATA-Y", "soon")])
                            offers.AsArray().First(o => $"{o!["id"]![0]!["value"]}" == id)!["validityPeriod"]!["toDate"]!["date"] = left;
                        return offers;
                    }
                );
            }
        );

        await app.Use("DATA-250MB", then: "DATA-X");

        Assert.Contains("1 d 12:1", app.TextOf("DATA-X"));
        Assert.False(app.Shows("DATA-Y"));
    }

    [AvaloniaTheory]
    [InlineData("\"1.055\"", "1,055")]
    [InlineData("\"@1 055;\"", "1,055")]
    [InlineData("55.0", "55")]
    [InlineData("\"ask me\"", null)]
    public async Task Data_is_sold_for_a_price_that_can_be_read_however_it_is_written(string price, string? shown)
    {
        await using var app = await OnTab(
            "BuyBtn",
            prepare: app =>
            {
                OnSale(app, "DATA-X", TestApp.Hybrid, 250, 55);
                OnSale(app, "DATA-Y", TestApp.Hybrid, 250, 56);
                // The list and the chosen offer come from two requests. Both get the same price,
                // or the receipt would show the one that was left unchanged.
                foreach (var request in (string[])["prepareGetBuyProductsByCagtegoryId", "prepareGetBuyProductById"])
                    app.Rewrite(
                        request,
                        offers =>
                        {
                            foreach (var offer in offers.AsArray().Where(o => $"{o!["id"]![0]!["value"]}" == "DATA-X"))
                                offer!["parts"]!["price"]![0]!["finalPrice"]!["value"] = JsonNode.Parse(price);
                            return offers;
                        }
                    );
            }
        );

        // DATA-Y keeps its good price and tells that the list has arrived, also in the case where
        // DATA-X must be missing.
        await app.Use("DATA-250MB", then: "DATA-Y");

        Assert.Equal(shown != null, app.Shows("DATA-X"));
        if (shown == null)
            return;
        await app.Use("DATA-X", then: "ConfirmBuy");
        Assert.Equal(shown + " KCoins", app.TextOf("ReceiptPrice"));
    }

    /// <summary>
    /// The 13 listings join 7 offers that are there without them, which makes 20, more than the
    /// list shows at first.
    /// </summary>
    [AvaloniaFact]
    public async Task Every_offer_of_a_size_can_be_reached_also_without_one_of_the_operator()
    {
        await using var app = await OnTab(
            "BuyBtn",
            prepare: app =>
            {
                for (var i = 0; i < 13; i++)
                    OnSale(app, $"DATA-X{i}", TestApp.Hybrid, 250, 20);
            }
        );
        await app.Use("DATA-250MB", then: "buyLoadMoreBtn");

        await app.Use("buyLoadMoreBtn");

        await app.Until(() => !app.Shows("buyLoadMoreBtn"), "the end of the list");
        // Counts different ids, so that an offer shown twice cannot stand in for one that is
        // missing.
        Assert.Equal(20, ((VidedEvizorMainScript)app.App.Stage.View!.DataContext!).Buy.Offers.Rows.DistinctBy(offer => offer.Id).Count());
    }

    /// <summary>
    /// A refused withdrawal comes first, to show that it changes nothing and does not decide which
    /// listing the swipe means. The swipe to the left on DATA-B then returns its 500 MB, 4300 to
    /// 4800, and DATA-A stays.
    /// </summary>
    [AvaloniaFact]
    public async Task A_swipe_takes_back_the_listing_that_was_swiped()
    {
        await using var app = await OnTab(
            "SellBtn",
            prepare: app =>
            {
                OnSale(app, "DATA-A", TestApp.Prepaid, 100, 10);
                OnSale(app, "DATA-B", TestApp.Prepaid, 500, 30);
            }
        );
        await app.Use("CancelListing", then: "PromptNo");
        await app.Use("PromptNo");

        await app.Reach("DATA-B");
        app.Press("DATA-B");
        app.Pull(-120, 0);
        app.LetGo();
        await app.Use("PromptYes");

        await app.Sees("sellProductCanceledMessage", "You have your 500 MB back");
        Assert.Equal((true, false, 4800), (app.Shows("DATA-A"), app.Shows("DATA-B"), app.Line().DataLeft));
        await app.Until(() => !app.Shows("sellProductCanceledMessage"), "the message to go");
    }

    /// <summary>
    /// The withdrawal itself succeeds; only the readings that follow it get no answer. The customer
    /// must still be told that the data is back, and not be shown an error that suggests otherwise.
    /// </summary>
    [AvaloniaFact]
    public async Task Data_is_back_also_when_the_balance_cannot_be_read_after_it()
    {
        await using var app = await OnTab("SellBtn", prepare: app => OnSale(app, "DATA-A", TestApp.Prepaid, 500, 30));
        await app.Use("CancelListing", then: "PromptYes");
        // Lost only now, because the tab needed both answers to open.
        app.LoseAnswer("prepareGetAvailableBalanceToSell");
        app.LoseAnswer("prepareGetPredefinedProductsToSell");

        await app.Use("PromptYes");

        await app.Sees("sellProductCanceledMessage", "You have your 500 MB back");
        await app.Quiet();
        Assert.False(app.Shows("errorMessagePanel"));
    }

    /// <summary>
    /// No amount is picked, so the one that the tab starts with is listed and taken back. DataMb is
    /// compared along with DataLeft, because returning the data as an additional bundle would
    /// restore the second but raise the first.
    /// </summary>
    [AvaloniaFact]
    public async Task Withdrawn_data_goes_back_into_the_bundle_that_it_came_from()
    {
        await using var app = await OnTab("SellBtn");
        var before = (app.Line().DataMb, app.Line().DataLeft);

        foreach (var step in (string[])["SellAction", "ConfirmSell", "PromptYes", "CancelListing", "PromptYes"])
            await app.Use(step);

        await app.Until(() => app.Asked("prepareSellCancelProduct") == 1, "the withdrawal");
        Assert.Equal(before, (app.Line().DataMb, app.Line().DataLeft));
    }

    /// <summary>
    /// With 100 MB left, 250 MB are too much. Withdrawing the listing of 250 makes it 350, and the
    /// amount in view must open up by itself, still on the same page with its limit of 60.
    /// </summary>
    [AvaloniaFact]
    public async Task Data_that_was_taken_back_can_be_listed_again_at_another_price()
    {
        await using var app = await OnTab("SellBtn", TestApp.WithData(100), app => OnSale(app, "DATA-A", TestApp.Prepaid, 250, 30));
        ((Pager)app.Find("chooseQuantityList")!).GoTo(1);
        await app.Until(() => app.Shows("TooMuch"), "the amount that is not there");

        await app.Use("CancelListing", then: "PromptYes");
        await app.Use("PromptYes");

        await app.Until(() => app.Find("SellAction")!.IsEffectivelyEnabled, "the amount to be there again");
        Assert.Equal((false, "60"), (app.Shows("TooMuch"), app.TextOf("maxValue")));
    }

    /// <summary>
    /// The second reading lacks the first two amounts, so whatever stood at the place of 250 MB is
    /// now another one. The open confirmation has to sell the amount it shows and not the one now
    /// at that place.
    /// </summary>
    [AvaloniaFact]
    public async Task What_the_confirmation_shows_is_sold_though_the_amounts_are_read_again_meanwhile()
    {
        await using var app = await OnTab("SellBtn");
        await app.Use("DATA-250MB");
        await app.Use("SellAction", then: "ConfirmSell");
        app.Rewrite(
            "prepareGetPredefinedProductsToSell",
            amounts => new JsonArray([.. amounts.AsArray().Skip(2).Select(amount => amount!.DeepClone())])
        );
        ((VidedEvizorSell)app.Find("SellAction")!.DataContext!).ReadAgain();
        await app.Quiet();

        await app.Use("ConfirmSell", then: "PromptYes");
        Assert.Equal(250, app.Operator.State.DataListings.Single().Mb);
    }

    /// <summary>
    /// Emptying the listings at the operator plays the sale that happens while the question is
    /// still open. After the refusal the list is read again, so the customer cannot try the same
    /// withdrawal twice.
    /// </summary>
    [AvaloniaFact]
    public async Task A_listing_that_was_sold_meanwhile_leaves_the_list_when_it_cannot_be_withdrawn()
    {
        await using var app = await OnTab("SellBtn", prepare: app => OnSale(app, "DATA-A", TestApp.Prepaid, 100, 10));
        await app.Use("CancelListing", then: "PromptYes");
        app.Operator.State.DataListings.Clear();

        await app.Use("PromptYes");
        await app.Refusal("has been sold");

        await app.Until(() => !app.Shows("DATA-A"), "the list without it");
    }

    /// <summary>
    /// The customer may try again from the error panel, or put it away with Back and use ReadAgain
    /// on the tab. Either way the failed request is made exactly twice, and the free bundles, which
    /// had arrived, are not asked for again.
    /// </summary>
    [AvaloniaTheory]
    [InlineData("BuyBtn", "prepareGetbBuyCagtegories", "DATA-500MB", true)]
    [InlineData("SellBtn", "prepareGetPredefinedProductsToSell", "SellAction", true)]
    [InlineData("SellBtn", "prepareGetPredefinedProductsToSell", "SellAction", false)]
    [InlineData("SellBtn", "prepareGetMarketTransfers", "SellAction", false)]
    [InlineData("SellBtn", "prepareGetAvailableBalanceToSell", "amountInCircle", false)]
    [InlineData("DonationBtn", "prepareGetDonationsList", "books", false)]
    public async Task What_did_not_come_is_read_again_where_the_customer_is(string tab, string request, string content, bool byPanel)
    {
        await using var app = await TestApp.SignedIn();
        await app.Open("VidedEvizor", new DataMarketOpening());
        // The market's first readings finish before the switches are set, so the broken answer
        // falls to the tab's own request.
        await app.Sees("dailyLimit", "/3");
        app.Operator.Switches.Only = request;
        app.Operator.Switches.Broken = 1;
        await app.Use(tab, then: "ErrorTryAgain");

        if (!byPanel)
            app.PressBack();
        await app.Use(byPanel ? "ErrorTryAgain" : "ReadAgain", then: content);

        await app.Until(() => app.Asked(request) == 2, "the second asking");
        Assert.Equal(1, app.Asked("prepareGetFreeProductsVidedEvizor"));
    }

    /// <summary>
    /// The listing ran out an hour ago. Opening the tab is enough to return its 500 MB, from 4300
    /// to 4800, without the customer withdrawing it.
    /// </summary>
    [AvaloniaFact]
    public async Task Data_that_nobody_bought_in_time_comes_back()
    {
        await using var app = await OnTab("SellBtn", prepare: app => OnSale(app, "DATA-A", TestApp.Prepaid, 500, 30, hours: -1));

        Assert.False(app.Shows("DATA-A"));
        Assert.Equal(4800, app.Line().DataLeft);
    }
}
