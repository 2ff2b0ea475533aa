/*
 * Covers finding products in the marketplace: the header, categories, paging, going back, and the
 * product strip on the second home page. Most tests enter through `AtMarket` and then tap and
 * scroll as a customer would. What was loaded is judged by the recorded search requests as well as
 * by the screen, because a page asked for twice or skipped may leave no visible trace. Time is
 * advanced by hand, so waiting is part of a test only where it says so.
 */
using Avalonia.Controls;
using Avalonia.Headless.XUnit;
using Xunit;
using static Ovra.Tests.Marketplace.Visits;

namespace Ovra.Tests.Marketplace;

public class BrowsingTests
{
    const string Search = "prepareGetProductsByCategoryOrSubCategory";

    /// <summary>
    /// Lists, in order of asking, the page numbers requested for one category; the zero-based page
    /// travels in the field called "limit". The quote after the id closes the match, so an id that
    /// merely begins with the same letters isn't counted.
    /// </summary>
    static List<string> PagesOf(TestApp app, string id) =>
        [.. app.Calls(Search).Where(c => c.Text.Contains($"id={id}\"")).Select(c => $"{c.Json!["queryOptions"]!["pagination"]!["limit"]}")];

    /// <summary>
    /// A postpaid line that holds no coins gets an empty text, not a zero.
    /// </summary>
    [AvaloniaTheory]
    [InlineData(TestApp.Hybrid, "640 ALL", "35", "2 GB")]
    [InlineData(TestApp.Postpaid, "1,200 ALL", "", "15 GB")]
    public async Task The_header_tells_what_a_customer_can_spend(string number, string credit, string coins, string data)
    {
        await using var app = await AtMarket(number);
        await app.Sees("MarketCredit", credit);
        Assert.Equal((coins, data), (app.TextOf("MarketCoins"), app.TextOf("MarketData")));
    }

    [AvaloniaFact]
    public async Task A_category_is_read_page_by_page_and_narrowed_down()
    {
        await using var app = await AtMarket(TestApp.Hybrid);
        await app.Use("Category Tech");
        await app.ScrollUntil("ProductList", () => app.Shows("Product Rrufe Lite watch"), "the oldest product");
        app.Time.Advance(TimeSpan.FromSeconds(5));
        // Neither the five seconds nor choosing the subcategory already shown may cause another
        // reading: the category stays at pages 0 and 1.
        await app.Use("Subcategory Everything");
        Assert.Equal(["0", "1"], PagesOf(app, "tech"));

        await app.Use("Subcategory Phones", then: "Product Lumi Mini phone");
        Assert.DoesNotContain("watch", app.TextOf("ProductList"));

        ((ComboBox)app.Find("Category")!).SelectedIndex = 0;
        // The first entry of the box leads back to all products, which have no subcategories to
        // offer.
        await app.Sees("Product Zana headphones");
        Assert.Equal("", app.TextOf("Subcategories"));
    }

    [AvaloniaFact]
    public async Task A_page_that_failed_is_not_skipped_and_not_asked_for_until_the_customer_scrolls()
    {
        await using var app = await AtMarket(TestApp.Hybrid);
        // The strip of the newest asks for the same pages; with two it is full.
        await app.Until(() => PagesOf(app, "all").Count == 2, "the strip's second page");
        await app.Use("AllProducts", then: "Product Zana headphones");
        // The connection goes only after the list shows its first products, so it is a further
        // page that fails.
        app.IsOnline = false;
        await app.ScrollUntil("ProductList", () => app.Shows("noConnectionPanel"), "the failure");
        app.IsOnline = true;
        app.PressBack();
        var asked = app.Calls(Search).Count;
        // Five rounds of one second each give an automatic retry the chance to show itself; the
        // short real delay lets background work run in between. The count of requests must not
        // move.
        for (var i = 0; i < 5; i++)
        {
            app.Time.Advance(TimeSpan.FromSeconds(1));
            await Task.Delay(5);
            app.Settle();
        }
        Assert.Equal(asked, app.Calls(Search).Count);

        // Going back to the top first makes the next scroll a fresh one, which is what may ask
        // again.
        await app.Reach("Product Zana headphones");
        await app.ScrollUntil("ProductList", () => PagesOf(app, "all").Contains("3"), "further pages");
        // Skipping two drops the strip's own pages 0 and 1; the next four belong to the list. Had
        // the failed page been counted as read, its number would be missing here.
        Assert.Equal(["0", "1", "2", "3"], PagesOf(app, "all").Skip(2).Take(4));
    }

    [AvaloniaFact]
    public async Task Categories_that_did_not_come_can_be_asked_for_again()
    {
        await using var app = await TestApp.SignedIn(TestApp.Hybrid);
        // The refusal has to be set before the market opens, since the categories are read on
        // entering. It holds for one request, so reading again succeeds.
        app.RefuseNext("prepareGetMarketPlaceBuyCagtegories");
        await app.Open("VidedEvizor");
        await app.Sees("errorMessagePanel");
        await app.Idle();
        app.PressBack();
        await app.Use("ReadAgain", then: "Category Tech");
        Assert.False(app.Shows("ReadAgain"));
    }

    [AvaloniaFact]
    public async Task The_back_key_takes_one_page_away_at_a_time()
    {
        await using var app = await AtMarket();
        await app.Use("Category Music");
        await app.Use("Product Zana headphones");
        await app.Use("OpenSeller", then: "TraderName");
        await app.Use("TraderPicture", then: "CloseGallery");
        // The pages below are listed from the top of the stack down: seller, product, list,
        // market. One press must uncover exactly the next one.
        foreach (var below in (string[])["TraderName", "productDetailsName", "ProductList", "AllProducts"])
        {
            app.PressBack();
            Assert.True(app.Shows(below), below);
        }
        await app.Use("OpenTerms");
        await app.Sees("Terms", "What you may sell");
        app.PressBack();
        // The first press closes the terms and the second leaves the market.
        app.PressBack();
        await app.Until(() => app.Scene == "NewMM", "home");
    }

    [AvaloniaFact]
    public async Task The_second_home_shows_products_and_remembers_them_between_visits()
    {
        // With little data left a power-up would be offered over the strip.
        await using var app = await TestApp.SignedIn(TestApp.Hybrid, line: TestApp.WithData(9000));
        await app.Open("NewDB");
        await app.Sees("Product Zana headphones", "3,490");
        await app.Use("Product Zana headphones", then: "productDetailsName");
        // Searches asking for a count of 7 are taken as the strip's own, which keeps those of
        // other pages out of the comparison.
        int Strips() => app.Calls(Search).Count(c => c.Text.Contains("\"count\":7"));
        var asked = Strips();
        await app.Open("NewDB");
        await app.Sees("Product Zana headphones");
        // The products are there again without a new request, so they were kept from the first
        // visit.
        Assert.Equal(asked, Strips());
        await app.ScrollUntil("productContainer", () => app.Shows("Product Laptop for school"), "further pages");
    }

    [AvaloniaFact]
    public async Task The_second_home_invites_who_has_no_profile()
    {
        await using var app = await TestApp.SignedIn();
        await app.Open("NewDB");
        await app.Use("JoinMarket", then: "welcomePanel");
    }

    [AvaloniaFact]
    public async Task Whatever_has_just_been_sold_leaves_the_list()
    {
        await using var app = await AtMarket(TestApp.Hybrid);
        foreach (var name in (string[])["Zana headphones", "Coffee, croissant"])
        {
            await app.Sees("Product " + name);
            // The product is marked as sold only after the list has shown it, so the list is out
            // of date and opening the product is what reveals the sale. After the refusal the
            // entry must go without a manual refresh.
            app.Listed(name).Status = "sold";
            await app.Use("Product " + name);
            await app.Refusal("no longer on sale");
            await app.Until(() => !app.Shows("Product " + name), "the list without it");
        }
    }
}
