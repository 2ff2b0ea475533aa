using Avalonia.Controls;
using Avalonia.Headless;
using Avalonia.Headless.XUnit;
using Avalonia.Input;
using Ovra.Operator.Marketplace;
using Xunit;
using static Ovra.Tests.Marketplace.Visits;

namespace Ovra.Tests.Marketplace;

public class ReviewTests
{
    [AvaloniaFact]
    public async Task A_buyer_rates_a_seller_and_can_change_and_withdraw_it()
    {
        await using var app = await AtMarket();
        await app.OpenProduct("City bike");
        await app.Use("OpenSeller");
        await app.Use("commentsBtn");
        await app.Sees("commentsContainer", "only the bell was silent");
        Assert.False(app.Shows("EditRemark") || app.Shows("createReplyBtn"));

        app.Type("comment", "Came late");
        app.PressEnter();
        Assert.False(app.Find("sendButton")!.IsEffectivelyEnabled);
        app.Tap("fullStarPanelMngr", across: 0.21);
        await app.Use("sendButton");
        await app.Sees("commentsContainer", "Came late");
        Assert.Equal(("3", "(2)", ""), (app.TextOf("starText"), app.TextOf("RatingCount"), app.TextOf("comment")));
        // A second tap would rate again, without the comment.
        Assert.False(app.Find("sendButton")!.IsEffectivelyEnabled);

        await app.Use("EditRemark");
        app.Type("EditedText", "Came a little late");
        await app.Use("SaveRemark");
        await app.Until(() => !app.Shows("EditedText") && app.TextOf("commentsContainer").Contains("a little late"), "the changed comment");
        Assert.Equal(2, app.Asked("prepareGetSellerProfile"));

        await app.Use("DeleteRemark");
        await app.Use("ConfirmDelete");
        await app.Sees("RatingCount", "(1)");
        Assert.Equal("4", app.TextOf("starText"));
    }

    [AvaloniaFact]
    public async Task A_seller_replies_and_can_change_and_delete_the_reply()
    {
        await using var app = await AtMarket(TestApp.Postpaid);
        await app.Use("MyShop");
        await app.Use("ReviewsTab");
        await app.Use("createReplyBtn", then: "comment");
        Assert.False(app.Shows("fullStarPanelMngr") || app.Shows("DeleteRemark"));
        app.Type("comment", "Good luck!");
        app.RefuseNext("prepareCreateReply");
        app.PressEnter();
        await app.Refusal("told to refuse");
        await app.Use("sendButton");
        await app.Sees("commentsReplyContainer", "Good luck!");

        await app.Use("EditRemark");
        app.Type("EditedText", "All the best!");
        await app.Use("SaveRemark");
        await app.Until(
            () => !app.Shows("EditedText") && app.TextOf("commentsReplyContainer").Contains("All the best!"),
            "the changed reply"
        );

        await app.Use("DeleteRemark");
        await app.Use("ConfirmDelete");
        await app.Until(
            () => !app.Shows("commentsReplyContainer") && app.TextOf("commentsContainer").Contains("exam notes"),
            "the comment without a reply"
        );
    }

    /// <summary>In the own shop of a seller with one product.</summary>
    static async Task<TestApp> AtOldReviews(int count, double height)
    {
        var app = await AtMarket(TestApp.Postpaid);
        var market = app.Operator.Market();
        var bora = app.Listed("Calculus I and II").Seller;
        market.Listings.RemoveAll(l => l.Seller == bora && l.Name.En != "Calculus I and II");
        for (var age = 101; age <= 100 + count; age++)
            market.Reviews.Add(
                new($"R{age}", bora, "MPU-beni", 4, app.Time.GetUtcNow().AddDays(-age)) { Comment = new("", $"{age} days ago") }
            );
        app.Resize(390, height);
        await app.Use("MyShop");
        // The first reviews come while the products show.
        await app.Quiet();
        await app.Use("ReviewsTab", then: "commentsContainer");
        return app;
    }

    [AvaloniaTheory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task Older_reviews_are_reached_by_wheel_and_by_keys_where_the_first_ones_fit_into_the_window(bool byKeys)
    {
        await using var app = await AtOldReviews(count: 12, height: 1400);

        var window = TopLevel.GetTopLevel(app.Find("commentsContainer"))!;
        await app.Until(
            () =>
            {
                if (byKeys)
                    window.KeyPress(Key.PageDown, RawInputModifiers.None, PhysicalKey.PageDown, null);
                else
                    window.MouseWheel(new(195, 700), new(0, -1));
                return app.TextOf("commentsContainer").Contains("112 days ago");
            },
            "the oldest review"
        );
    }

    [AvaloniaFact]
    public async Task Reviews_that_are_looked_at_again_ask_for_no_older_ones()
    {
        await using var app = await AtOldReviews(count: 40, height: 844);
        await app.Quiet();
        var asked = app.Asked("prepareGetReviews");
        Assert.NotEqual(0, asked);
        await app.Use("ShopTab");
        // A list rests for a second between its pages.
        app.Time.Advance(TimeSpan.FromSeconds(2));
        await app.Use("ReviewsTab", then: "commentsContainer");
        await app.Quiet();
        Assert.Equal(asked, app.Asked("prepareGetReviews"));
    }

    [AvaloniaFact]
    public async Task A_review_that_cannot_be_read_is_reported_and_the_others_show()
    {
        await using var app = await AtMarket();
        app.Rewrite(
            "prepareGetReviews",
            reviews =>
            {
                reviews[0]!["interactionItem"]![0]!["attachment"]![0]!["size"]!["amount"] = "many";
                return reviews;
            }
        );
        await app.OpenProduct("Zana headphones");
        await app.Use("OpenSeller");
        await app.Use("commentsBtn");
        await app.Sees("commentsContainer", "A fair price");
        Assert.DoesNotContain("just as pictured", app.TextOf("commentsContainer"));
        await app.Until(() => app.Asked("prepareSendErrorDetails") > 0, "the report");
    }

    [Theory]
    [InlineData("posted", """{"reason":"comment","attachment":[{"size":{"amount":"4.5"}}]}""", true)]
    [InlineData("created", """{"reason":"comment","attachment":[{"size":{"amount":"4"}}]}""", false)]
    [InlineData("posted", """{"reason":"comment","attachment":[{"size":{"amount":"many"}}]}""", false)]
    [InlineData(
        "posted",
        """{"reason":"comment","attachment":[{"size":{"amount":"4"}}]},{"reason":"reply","attachment":[{"description":"write"}]}""",
        true
    )]
    [InlineData("posted", """{"reason":"reply","attachment":[{"size":{"amount":"0"}}]}""", false)]
    public void Only_whole_posted_reviews_are_listed(string status, string item, bool isListed) =>
        Assert.Equal(
            isListed,
            new Ovra.Marketplace.Reviews.Review(
                Ovra.Engine.Json.Read($$"""{"status":"{{status}}","interactionItem":[{{item}}]}""")
            ).IsListed
        );
}
