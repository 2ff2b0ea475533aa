/*
 * Drives the rewards page headlessly against a simulated operator and checks tasks, tenure-based
 * earning and the coin history. Interface tests open an app with a prepared line, tap controls by
 * name and wait for text to appear, then read either the screen or the operator's own state. Each
 * test owns its app through `await using`, so lines and stored values don't carry over. The tenure
 * and earning theories need no app: they call the calculations directly with a fixed clock.
 */
using Avalonia.Headless.XUnit;
using Ovra.Loyalty;
using Ovra.Loyalty.History;
using Ovra.Loyalty.Tasks;
using Xunit;

namespace Ovra.Tests.Loyalty;

public class TaskAndHistoryTests
{
    [AvaloniaFact]
    public async Task A_task_is_started_done_and_claimed_and_its_coins_show_at_once()
    {
        await using var app = await TestApp.SignedIn(line: c => c.FavouriteRewards = ["reward-cake", "reward-book"]);
        await app.Open("Reward", new ChallengesOpening());
        await app.Sees("task-favourites", "Start");
        await app.Idle();
        Assert.False(app.Shows("searchIcon"));

        app.Tap("task-favourites");
        await app.Sees("startChallengePopUpPanel");
        app.Tap("PromptYes");
        await app.Sees("task-favourites", "Under way");
        // Two of the three favourites were set up beforehand, so the started task stands at 2/3;
        // hearting the coffee below supplies the third and turns the button to Claim.
        Assert.Equal(2 / 3.0, app.Rows<rewardChallengesElementManager>()[1].Progress, 3);
        app.Tap("CatalogueTab");
        app.Tap("Heart Free coffee");
        await app.Idle();
        app.Tap("TasksTab");
        await app.Sees("task-favourites", "Claim");
        app.Tap("task-favourites");

        await app.Sees("challengeActivatedSuccessfullyPopup");
        // The line starts with 120 coins, so 150 means the claim added 30 without the page being
        // reopened.
        await app.Sees("userCoins", "150");
        app.Time.Advance(TimeSpan.FromSeconds(3));
        await app.Until(
            () => !app.Shows("challengeActivatedSuccessfullyPopup") && app.TextOf("task-favourites").Contains("Done"),
            "the popup to go"
        );
    }

    [AvaloniaFact]
    public async Task A_task_is_started_also_when_the_sign_in_has_just_expired()
    {
        await using var app = await Rewards.Open();
        await app.Use("TasksTab", then: "task-favourites");
        await app.Quiet();
        // Expiry comes only after the page has loaded, so that starting the task is what meets the
        // expired tokens.
        app.Operator.ExpireTokens();

        await app.Use("task-favourites", then: "startChallengePopUpPanel");

        Assert.Equal(["task-favourites"], app.Line().StartedTasks);
    }

    [AvaloniaFact]
    public async Task Claimed_coins_are_good_news_also_when_nothing_can_be_read_after_them()
    {
        await using var app = await TestApp.SignedIn(line: c =>
        {
            c.FavouriteRewards = ["reward-cake", "reward-book", "reward-coffee"];
            c.StartedTasks = ["task-favourites"];
        });
        await app.Open("Reward");
        await app.Use("HistoryTab");
        await app.Use("TasksTab");
        await app.Sees("task-favourites", "Claim");
        await app.Quiet();
        // These answers are lost only once the page is quiet, so the losses fall on the readings
        // that follow the claim. The claim itself still gets its answer, which alone must be
        // enough for the popup and for "Done".
        foreach (var reading in (string[])["prepareRewardGetChallenges", "prepareRewardGetUserProfile", "prepareRewardGetHistory"])
            app.LoseAnswer(reading);

        await app.Use("task-favourites", then: "challengeActivatedSuccessfullyPopup");

        await app.Quiet();
        Assert.False(app.Shows("errorMessagePanel"));
        Assert.Contains("Done", app.TextOf("task-favourites"));
    }

    /// <summary>
    /// Rows change at 3 × 365 = 1095 and 7 × 365 = 2555 days, with leap days ignored; one day less
    /// stays in the row before. A joining date in the future (-5) falls into row 0.
    /// </summary>
    [Theory]
    [InlineData(-5, 0), InlineData(1094, 0), InlineData(1095, 1), InlineData(2554, 1), InlineData(2555, 2)]
    public void Tenure_counts_years_of_365_days(int days, int row)
    {
        var now = new DateTime(2026, 5, 4, 23, 0, 0);
        Assert.Equal(row, TenureRow.For($"{now.AddDays(-days):dd-MM-yyyy}", now));
    }

    /// <summary>
    /// The sums cover one top-up and one bundle together, with one case for each tenure row: 15, 25
    /// and 35.
    /// </summary>
    [Theory]
    [InlineData(1094, 15), InlineData(1095, 25), InlineData(2555, 35)]
    public void A_top_up_and_a_bundle_earn_what_the_table_promises(int days, int coins)
    {
        var now = new DateTimeOffset(2026, 5, 4, 12, 0, 0, default);
        var line = new Operator.Customer { Number = "", MemberSince = new DateOnly(2026, 5, 4).AddDays(-days) };

        line.EarnForTopUp(550, now);
        line.EarnForBundle(500, new("", ""), now);

        Assert.Equal(coins, line.Coins);
    }

    [AvaloniaTheory]
    [InlineData(TestApp.Prepaid, false), InlineData(TestApp.Postpaid, true)]
    public async Task Who_earns_nothing_by_paying_reads_it_whatever_coins_they_hold(string number, bool isTold)
    {
        // Both lines are given 50 coins, so the badge shows for each and only the prepaid-only
        // notice can differ.
        await using var app = await Rewards.Open(number, c => c.Earn(50, new("Shitje", "Sale"), new(2026, 4, 1, 12, 0, 0, default)));
        await app.Use("TasksTab");

        await app.Use("HowToEarn", then: "howToContainer");

        Assert.Equal((true, isTold), (app.Shows("userCoinsBadge"), app.Shows("howToPrepaidOnly")));
    }

    /// <summary>
    /// An empty date gives null, which callers must tell apart from row 0, the row of a new member.
    /// </summary>
    [Fact]
    public void Without_a_day_of_joining_no_row_is_the_members() => Assert.Null(TenureRow.For("", DateTime.Now));

    [AvaloniaFact]
    public async Task The_history_pages_and_sorts_what_the_line_has_earned()
    {
        await using var app = await Rewards.Open(line: c =>
        {
            // Day and coins share a number, so a row reveals its place in the order: the latest is
            // 11 coins on 11/04/2026, expiring a year later.
            for (var day = 1; day <= 11; day++)
                c.Earn(day, new("Lojë", "Game"), new(2026, 4, day, 12, 0, 0, default));
        });
        Assert.Empty(app.Calls("prepareRewardGetHistory"));

        app.Tap("HistoryTab");
        await app.Sees("Rows", "Carried over");
        app.Tap("sortEarnedByExpireDate");
        await app.Until(
            () => app.Rows<HistoryRow>() is [{ Date: "11/04/2026", Coins: "11", Expires: "11/04/2027" }, ..],
            "the latest first"
        );
        await app.Reach("loadMoreBtn");
        await app.Use("loadMoreBtn");

        // Eleven earnings plus the "Carried over" row make 12, two more than the page limit of 10.
        // Pages count from zero, so the second is asked for with count=1, and it must keep the
        // chosen sorting.
        await app.Until(() => app.Rows<HistoryRow>().Count == 12, "the second page");
        Assert.EndsWith("count=1&limit=10&sort=desc&fields=expiry", app.Calls("prepareRewardGetHistory")[^1].Query);
    }

    [AvaloniaFact]
    public async Task What_is_spent_during_a_visit_joins_the_history()
    {
        await using var app = await Rewards.Open();
        app.Tap("HistoryTab");
        app.Tap("UsedTab");
        // Seeing the empty list first proves that the row found at the end comes from this visit's
        // purchase.
        await app.Sees("noElementsSticker");

        app.Tap("CatalogueTab");
        app.Tap("Free coffee");
        app.Tap("GetCoupon");
        await app.Sees("couponQr");
        app.PressBack();
        app.Tap("HistoryTab");

        await app.Sees("Rows", "Free coffee, Kafe Mali 80");
    }
}
