/*
 * Follows purchases in the marketplace from the product page through the confirmation to the
 * result. Tests open a product, choose a way of paying and confirm, then compare the screen with
 * the operator's lines and listings, which are the measure of what was really paid. Refused,
 * rewritten and lost answers show what happens when the app and the market know different things.
 * Unless a test says otherwise the buyer is the prepaid line, starting with 120 coins and 950
 * credit; the hybrid line sells, starting with 35 coins and 640 credit.
 */
using Avalonia.Headless.XUnit;
using Ovra.Marketplace;
using Xunit;
using static Ovra.Tests.Marketplace.Visits;

namespace Ovra.Tests.Marketplace;

public class BuyingTests
{
    const string Cinema = "Film and popcorn";

    /// <summary>
    /// One row pays 90 coins and the other 350 credit, with the unused currency at 0 so that one
    /// set of sums serves both. The question is compared exactly, including its closing blank.
    /// </summary>
    [AvaloniaTheory]
    [InlineData("en", "kcoinPaymentDigitalButton", "Film and popcorn costs 90 KCoins ", 90, 0, "Digital - BuyWith_KCoins")]
    [InlineData("al", "creditPaymentButton", "Biletë me kokoshka kushtojne 350 Lek ", 0, 350, "Digital - BuyWith_Balance")]
    public async Task A_coupon_is_paid_to_its_seller_and_its_code_is_kept(
        string language,
        string button,
        string question,
        int coins,
        int credit,
        string counted
    )
    {
        await using var app = await AtMarket(language: language);
        var events = app.Events();
        var ana = app.Line(TestApp.Prepaid);
        var dritan = app.Line(TestApp.Hybrid);
        var listing = app.Listed(Cinema);
        // Coupon and count are taken before buying, because the sale removes the coupon from the
        // listing.
        var coupon = listing.Coupons[0];
        var left = listing.Coupons.Count;

        await app.OpenProduct(Cinema);
        Assert.Contains($"{left}", app.TextOf("productDetailsRemaining"));
        await app.Use(button, then: "ConfirmationText");
        Assert.Equal(question, app.TextOf("ConfirmationText"));
        await app.Use("ConfirmPurchase");
        await app.Sees("CouponText", coupon.Code);
        // What the buyer loses the seller gains in full, and exactly one coupon leaves the stock.
        Assert.Equal(
            (120 - coins, 950 - credit, 35 + coins, 640 + credit, left - 1),
            (ana.Coins, (int)ana.Credit, dritan.Coins, (int)dritan.Credit, listing.Coupons.Count)
        );
        Assert.Equal("Activate " + counted, events[^1]);
        // Only credit appears among the seller's activities under the product's name; for a sale
        // in coins the sum must be 0.
        Assert.Equal(credit, dritan.Activities.Where(a => a.What.En.Contains(Cinema)).Sum(a => a.Amount));

        await app.Use("CloseSuccess");
        await app.Sees("MarketCoins", $"{120 - coins}");
        await app.Use("MyShop");
        await app.Use("PurchasesTab");
        // The purchase is listed under the name in the customer's language. Its page shows code
        // and serial, but no button to delete it, as it is not the customer's own listing.
        await app.Use("Own " + (language == "en" ? listing.Name.En : listing.Name.Al), then: "CouponCode");
        Assert.Equal(
            (coupon.Code, coupon.Serial, false),
            (app.TextOf("CouponCode"), app.TextOf("CouponSerial"), app.Shows("deleteProductBtn"))
        );
    }

    [AvaloniaFact]
    public async Task A_data_offer_is_sold_once_and_its_seller_pays_the_fee()
    {
        await using var app = await AtMarket();
        await app.OpenProduct("1 GB from my bundle");
        await app.Use("kcoinPaymentKorButton");
        await app.Use("ConfirmPurchase", then: "CloseSuccess");
        Assert.False(app.Shows("CouponText"));
        // The buyer pays 45 coins (120 to 75) while the seller receives 40 (35 to 75); the 5 in
        // between are the fee. The gigabyte arrives as 1024 on top of 4300.
        Assert.Equal(
            (4300 + 1024, 75, 35 + 40),
            (app.Line(TestApp.Prepaid).DataLeft, app.Line(TestApp.Prepaid).Coins, app.Line(TestApp.Hybrid).Coins)
        );

        // Opened by its id, the product must still be refused, since a data offer can be sold only
        // once.
        await app.Reopen(new ProductOpening(app.Listed("1 GB from my bundle").Id));
        await app.Sees("errorMessagePanel", "no longer on sale");

        // Bundles that end within 24 hours are closed, which takes away the bought 1024 and leaves
        // the line's own data.
        app.Line().EndBundles(app.Time.GetUtcNow().AddHours(24));
        Assert.Equal(4300, app.Line().DataLeft);
    }

    /// <summary>
    /// Coupon, data and goods each have their own button for getting them; the seller must see none
    /// of these on their own product.
    /// </summary>
    [AvaloniaTheory]
    [InlineData(Cinema, "kcoinPaymentDigitalButton")]
    [InlineData("1 GB from my bundle", "kcoinPaymentKorButton")]
    [InlineData("Basketball", "Contact")]
    public async Task An_own_product_is_not_offered(string own, string offer)
    {
        await using var app = await AtMarket(TestApp.Hybrid);

        await app.OpenProduct(own);

        await app.Sees("OwnProduct");
        Assert.False(app.Shows(offer));
    }

    /// <summary>
    /// The three refusals are too few coins (120 against 160), buying from oneself, and a refusal
    /// ordered from outside. Status 0 means that none is ordered and the market decides by itself.
    /// </summary>
    [AvaloniaTheory]
    [InlineData(TestApp.Prepaid, "Cinema for two", 0, "You need 160 KCoins")]
    [InlineData(TestApp.Hybrid, Cinema, 0, "selling this product yourself")]
    [InlineData(TestApp.Prepaid, Cinema, 409, "told to refuse")]
    public async Task A_refused_purchase_costs_nothing_and_leaves_the_product_open(
        string number,
        string product,
        int status,
        string message
    )
    {
        await using var app = await AtMarket(number);
        var coins = app.Line(number).Coins;
        // With no seller named, only the market can tell whose product it is.
        app.Rewrite(
            "prepareGetProductDetails",
            found =>
            {
                found[0]!["roles"] = null;
                return found;
            }
        );
        await app.OpenProduct(product);
        if (status != 0)
            app.RefuseNext("prepareBuyProductMP", status);
        await app.Use("kcoinPaymentDigitalButton");
        await app.Use("ConfirmPurchase");
        await app.Refusal(message);
        // Coins are unchanged, the product is still open, and both the confirmation and the
        // success page are gone.
        Assert.Equal(
            (coins, product, false, false),
            (app.Line(number).Coins, app.TextOf("productDetailsName"), app.Shows("ConfirmPurchase"), app.Shows("CloseSuccess"))
        );
    }

    [AvaloniaFact]
    public async Task After_a_lost_answer_the_customer_is_led_to_where_the_coupon_would_be()
    {
        await using var app = await AtMarket();
        await app.OpenProduct(Cinema);
        // Only the answer is lost, not the purchase: credit falls from 950 to 600 and the coupon
        // is among the purchases. The app can't know this, so it sends the customer there to look.
        app.LoseAnswer("prepareBuyProductMP");
        await app.Use("creditPaymentButton");
        await app.Use("ConfirmPurchase", then: "orderPanel");
        await app.Use("PromptYes");
        await app.Use("Own " + Cinema, then: "CouponCode");
        Assert.Equal(600, app.Line().Credit);
    }

    [AvaloniaFact]
    public async Task A_price_is_paid_as_it_reads_and_what_has_none_is_not_sold()
    {
        await using var app = await AtMarket();
        // The rewrite reads this variable at each answer, so changing it further down alters the
        // price the next time the product is opened.
        var price = "1.500";
        app.Rewrite(
            "prepareGetProductDetails",
            found =>
            {
                foreach (var entry in found[0]!["parts"]!["price"]!.AsArray())
                    entry!["finalPrice"]!["value"] = price;
                return found;
            }
        );
        await app.OpenProduct(Cinema);
        await app.Use("creditPaymentButton", then: "ConfirmationText");
        Assert.Equal("Film and popcorn costs 1,500 ALL ", app.TextOf("ConfirmationText"));
        await app.Use("ConfirmPurchase", then: "errorMessagePanel");
        // The dot in "1.500" separates thousands: the customer reads 1,500 and the request carries
        // 1500. It must be sent once, even though this purchase ends in an error.
        var paid = Assert.Single(app.Calls("prepareBuyProductMP")).Json!["parts"]!["totalPrice"]!["finalPrice"]!["value"];
        Assert.Equal("1500", $"{paid}");

        price = "";
        await app.OpenProduct(Cinema);
        // Without a readable price neither way of paying may be offered.
        Assert.False(app.Shows("creditPaymentButton") || app.Shows("kcoinPaymentDigitalButton"));
    }

    [AvaloniaFact]
    public async Task Who_is_no_subscriber_has_no_credit_to_pay_with()
    {
        await using var app = await AtMarket(TestApp.Guest);
        await app.OpenProduct(Cinema);
        // A guest is shown the credit button all the same; the refusal comes only after
        // confirming.
        await app.Use("creditPaymentButton");
        await app.Use("ConfirmPurchase");
        await app.Refusal("Only a Korvanet number");
    }

    [AvaloniaFact]
    public async Task Only_the_ways_of_paying_that_a_product_takes_are_offered()
    {
        await using var app = await AtMarket();
        await app.OpenProduct("Book gift card");
        Assert.True(app.Shows("kcoinPaymentDigitalButton"));
        await app.Use("Product Seasonal bouquet");
        // Waiting for the new name matters, because until then the buttons of the product before
        // could still be on the page.
        await app.Sees("productDetailsName", "Seasonal bouquet");
        Assert.Equal((true, false), (app.Shows("creditPaymentButton"), app.Shows("kcoinPaymentDigitalButton")));
    }

    [AvaloniaFact]
    public async Task Goods_are_got_through_their_sellers_number_and_shared_by_a_link()
    {
        await using var app = await AtMarket();
        await app.OpenProduct("Zana headphones");
        Assert.Equal("Contact: +355 69 100 0003", app.TextOf("Contact").Replace("  ", " ").Trim());
        await app.Use("Contact", then: "ContactCopied");
        // The number is copied as bare digits with the country code, without the plus and blanks
        // shown on the button.
        Assert.Equal("355691000003", app.Phone.CopiedText);
        await app.Until(() => !app.Shows("ContactCopied"), "the notice to go");

        await app.Use("Product Studio headphones");
        await app.Sees("productDetailsName", "Studio headphones");
        await app.Use("ShareProduct");
        var link = app.App.Share.Text;
        // Leaving the market first ensures that it is the delivered link that brings the product
        // back.
        await app.Open("NewMM");
        app.App.Device.Links.Deliver(link);
        await app.Sees("productDetailsName", "Studio headphones");
    }

    [AvaloniaFact]
    public async Task The_earlier_layout_sells_too()
    {
        await using var app = await TestApp.SignedIn();
        await app.Open("BuyProductDetails");
        await app.Use("Product Zana headphones");
        await app.Sees("Payments", "3,490  ALL");
        await app.Use("OpenSeller", then: "TraderName");
        await app.Use("Product " + Cinema);
        await app.Use("creditPaymentButton");
        await app.Use("ConfirmPurchase", then: "CouponText");
        // The older page charges the same price: 950 less 350 leaves 600.
        Assert.Equal(600, app.Line(TestApp.Prepaid).Credit);
    }
}
