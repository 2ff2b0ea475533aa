/*
 * Checks the two balance screens, BalanceCheck and BalancaNew, together with the reading rules
 * beneath them. The screen tests sign in to a simulated operator, alter its state or rewrite one
 * of its answers before the screen asks for it, and then compare the visible text. BalanceCheck is
 * fed by prepareGetBalanceCheckV2, while BalancaNew reads prepareGetBalanceCheck and fetches
 * details separately on demand. Periods, bar fills and the choice of the credit entry are tested
 * directly on the classes, without an app.
 */
using System.Text.Json.Nodes;
using Avalonia.Controls;
using Avalonia.Headless.XUnit;
using Avalonia.VisualTree;
using Ovra.Engine;
using Ovra.Foundation.Records;
using Ovra.Money;
using Ovra.Money.Balances;
using Ovra.Operator;
using Xunit;

namespace Ovra.Tests.Money;

public class BalanceTests
{
    [AvaloniaFact]
    public async Task The_tile_leads_to_credit_totals_and_bundles_which_follow_what_is_bought()
    {
        await using var app = await TestApp.SignedIn();
        await app.Sees("Credit", "950");
        var ana = app.Line();
        var name = new Words("Fundjava", "Weekend");
        // The purchase is made in the operator's state behind the app's back, so the balance
        // screen shows it only if it reads afresh: 950 - 150 = 800.
        ana.Pay(150, name, app.Time.GetUtcNow());
        ana.Bundles.Add(
            new("WEEKEND", name, new(2026, 5, 9, 23, 30, 0, TimeSpan.Zero)) { DataMb = new(1024), Minutes = new(Allowance.Unlimited) }
        );
        // The bundle ends on 9 May at 23:30 UTC, which is 01:30 on 10 May at two hours ahead. The
        // date expected below is therefore the local one.
        app.Time.SetLocalTimeZone(TimeZoneInfo.CreateCustomTimeZone("Tirana", TimeSpan.FromHours(2), "", ""));

        app.Tap("BalanceButtonContainer");

        await app.Sees("balance", "Credit 800 ALL");
        // The new 1 GB joins both sides of the total: 6.5 + 1 = 7.5 GB and 4.1 + 1 = 5.1 GB.
        // Tenths are cut, not rounded, as 4300 MB + 1024 MB is 5.199 GB.
        Assert.Equal("Data of 7.5 GB 5.1 GB", app.TextOf("DataTotal"));
        // A single unlimited bundle is enough to make the total unlimited, although the other one
        // still has 288 counted minutes.
        Assert.Contains("Unlimited", app.TextOf("MinutesTotal"));
        Assert.Contains("Ovra Start Data 3.6 GB of 6 GB Minutes 288 min of 400 min SMS 86 of 100", app.TextOf("bundlesContainer"));
        Assert.Contains("until 10/05/2026 Weekend Data 1 GB of 1 GB Minutes Unlimited", app.TextOf("bundlesContainer"));
        Assert.Contains("Extra data Data 512 MB of 512 MB", app.TextOf("bundlesContainer"));

        await app.Idle();
        app.Tap("ActivityTab");
        await app.Sees("Activities", "Today -150 ALL Weekend");
        await app.Idle();
        app.Tap("topup");
        // The weekend purchase was the newest entry, so a list that now starts with last month's
        // top-up proves that the filter has removed it.
        await app.Until(
            () => app.TextOf("Activities").StartsWith("Last Month +1,500 ALL Top-up by card"),
            "the top-ups alone",
            () => app.TextOf("Activities")
        );
    }

    /// <summary>
    /// Hybrid is the odd case: it gets the bill button like postpaid but shows no credit line,
    /// while postpaid shows one.
    /// </summary>
    [AvaloniaTheory]
    [InlineData(TestApp.Prepaid, true, "activateBtn", "ebillBtn")]
    [InlineData(TestApp.Postpaid, true, "ebillBtn", "activateBtn")]
    [InlineData(TestApp.Hybrid, false, "ebillBtn", "activateBtn")]
    public async Task Each_kind_of_line_has_its_button_and_its_credit_line(string number, bool hasCredit, string shown, string hidden)
    {
        await using var app = await TestApp.SignedIn(number);
        await app.Open("BalanceCheck");
        await app.Sees("DataTotal", "GB");
        Assert.Equal((hasCredit, true, false), (app.Shows("balance"), app.Shows(shown), app.Shows(hidden)));
    }

    [AvaloniaFact]
    public async Task Trying_again_reads_again_and_a_date_that_cannot_be_read_hides_no_bundle()
    {
        await using var app = await TestApp.SignedIn();
        app.RefuseNext("prepareGetBalanceCheckV2");
        await app.Open("BalanceCheck");
        await app.Sees("errorMessagePanel");
        // Set up after the refusal has been seen, so the changed report is the one that trying
        // again brings. Its first bundle has an end date that is no date; the bundle must still be
        // listed, and so must the one after it.
        app.Rewrite(
            "prepareGetBalanceCheckV2",
            report =>
            {
                report["product"]![0]!["product"]![0]!["terminationDate"] = "soon";
                return report;
            }
        );
        await app.Use("ErrorTryAgain");
        await app.Sees("bundlesContainer", "Ovra Start Data 3.6 GB");
        Assert.Contains("Extra data", app.TextOf("bundlesContainer"));
    }

    /// <summary>Home says 950 then, too.</summary>
    [AvaloniaTheory]
    [InlineData("BalanceCheck"), InlineData("BalancaNew")]
    public async Task Nobody_reads_thousands_in_a_credit_with_three_decimals(string scene)
    {
        await using var app = await TestApp.SignedIn();
        // Both reports are rewritten because the two scenes read different ones. The quotes are
        // part of the search, so only a value that is exactly 950 changes, not digits inside
        // another number.
        app.Rewrite("prepareGetBalanceCheckV2", report => JsonNode.Parse(report.ToJsonString().Replace("\"950\"", "\"950.000\""))!);
        app.Rewrite("prepareGetBalanceCheck", entries => JsonNode.Parse(entries.ToJsonString().Replace("\"950\"", "\"950.000\""))!);
        await app.Open(scene);
        await app.Sees("balance", "950 ALL");
    }

    [AvaloniaFact]
    public async Task A_plan_is_full_again_when_its_month_ends()
    {
        await using var app = await TestApp.SignedIn(TestApp.Postpaid);
        // Thirty days take the clock past the end of the plan's month, so the allowance is back at
        // 25 of 25 GB and the end date has moved on to 30 June.
        app.Time.Advance(TimeSpan.FromDays(30));
        await app.Open("BalanceCheck");
        await app.Sees("bundlesContainer", "until 30/06/2026 Ovra Plus Data 25 GB of 25 GB");
    }

    /// <summary>
    /// Now is 31 May at 12:00. Today and yesterday go by calendar day: midnight on 30 May is 36
    /// hours back and still yesterday. The week goes by elapsed time and excludes its edge, so
    /// exactly seven days back already belongs to the month, one second later does not.
    /// </summary>
    [Theory]
    [InlineData("2026-05-31T00:00:00", ActivityPeriod.Today)]
    [InlineData("2026-05-30T00:00:00", ActivityPeriod.Yesterday)]
    [InlineData("2026-05-24T12:00:01", ActivityPeriod.Week)]
    [InlineData("2026-05-24T12:00:00", ActivityPeriod.Month)]
    [InlineData("2026-04-30T12:00:00", ActivityPeriod.Older)]
    public void Activities_fall_into_periods(DateTime time, ActivityPeriod period) =>
        Assert.Equal(period, BalanceCheckV2.PeriodOf(new(time, default), new(2026, 5, 31, 12, 0, 0, default)));

    /// <summary>
    /// A total of -1 stands for unlimited and fills the bar only if the remainder is -1 too; when
    /// just one side is unlimited the bar is empty. A total of 0 with something left counts as
    /// full. Units are brought together first, whatever their case: 512 MB of 25 GB is 512 / 25600
    /// = 0.02. A missing unit is taken from the other side, while minutes against gigabytes or
    /// unreadable text give no fill.
    /// </summary>
    [Theory]
    [InlineData("0", "10", 0.0)]
    [InlineData("2.5", "10", 0.25)]
    [InlineData("-1", "-1", 1.0)]
    [InlineData("5", "-1", 0.0)]
    [InlineData("-1", "1024", 0.0)]
    [InlineData("3", "0", 1.0)]
    [InlineData("none", "", null)]
    [InlineData("512 MB", "25 GB", 0.02)]
    [InlineData("2 GB", "4096 mb", 0.5)]
    [InlineData("0 MB", "25 GB", 0.0)]
    [InlineData("30 min", "2 GB", null)]
    [InlineData("30", "60 min", 0.5)]
    public void A_bar_compares_what_is_left_with_the_whole_in_one_unit(string remaining, string total, double? fill)
    {
        static Quantity Read(string text) => Quantity.Measured(text.Split(' ')[0], text.Split(' ').ElementAtOrDefault(1) ?? "");
        // A fill of null means that no comparison is possible and differs from 0, which is an
        // empty bar; the pattern keeps the two apart while rounding.
        Assert.Equal(fill, new Bucket(Read(remaining), Read(total)).Fill is { } part ? Math.Round(part, 3) : null);
    }

    [Fact]
    public void The_last_entry_of_a_kind_counts_and_an_object_has_none()
    {
        const string one = """{"type":{"$":"balance"},"details":{"amount":{"$":"AMOUNT","@currency-id":"ALL"}}}""";
        // The later entry wins even though its amount is not a number. Falling back to the earlier
        // 5 would show a credit that the report has since replaced.
        Assert.Equal(new("n/a", "ALL"), BalanceRecords.Credit(Json.Read($"[{one.Replace("AMOUNT", "5")},{one.Replace("AMOUNT", "n/a")}]")));
        // The same entry inside an object instead of an array is not searched for, so there is no
        // credit at all.
        Assert.Null(BalanceRecords.Credit(Json.Read($"{{\"first\":{one}}}")));
    }

    // ---- the first generation

    [AvaloniaTheory]
    [InlineData("1,288", "1,288 min of 1,400 min", true)]
    [InlineData("1288", "1,288 min of 1,400 min", true)]
    [InlineData("plenty", "plenty min of 1,400 min", false)]
    public async Task However_minutes_are_written_nobody_reads_that_none_are_left(string left, string shown, bool hasBar)
    {
        await using var app = await TestApp.SignedIn();
        app.Rewrite(
            "prepareGetBalanceCheck",
            entries =>
            {
                // Single makes the test fail loudly if the report ever has no voice entry or
                // several, instead of changing the wrong one.
                var minutes = entries.AsArray().Single(entry => entry!["type"]!["$"]!.ToString() == "voice")!["details"]!;
                minutes["allowance"]!["available-allowance"]!["$"] = left;
                minutes["amount"]!["$"] = "1400";
                return entries;
            }
        );
        await app.Open("BalancaNew");
        await app.Sees("minutesBtn", shown);
        var bar = app.Find("minutesBtn")!.GetVisualDescendants().OfType<ProgressBar>().Single();
        // 1288 / 1400 is 0.92, hence the limit of 0.9: a comma read as a decimal point would give
        // about 0.001. With unreadable minutes the bar is hidden, since an empty one would say
        // that none are left.
        Assert.Equal((hasBar, hasBar), (bar.IsVisible, bar.Value > 0.9));
    }

    [AvaloniaFact]
    public async Task A_gauge_opens_the_details_of_its_kind_which_are_read_once()
    {
        await using var app = await TestApp.SignedIn();
        await app.Open("BalancaNew");
        await app.Sees("dataBtn", "4.1 GB of 6.5 GB");
        // Opening the screen must not fetch the details yet; the first gauge does.
        Assert.Empty(app.Calls("prepareGetBalanceCheckDetails"));

        await app.Idle();
        app.Tap("minutesBtn");
        await app.Sees("Categories", "288 min From bundles Ovra Start 288 min of 400 min Valid until 22/05/2026");
        app.PressBack();
        app.Tap("dataBtn");
        await app.Sees("Categories", "512 MB From gifts");
        // Two gauges have been opened by now, so a single request shows that the second was served
        // from the first answer.
        Assert.Single(app.Calls("prepareGetBalanceCheckDetails"));

        // The first step back closes the details, the second leaves the screen for home.
        app.PressBack();
        app.PressBack();
        await app.Until(() => app.Scene == "NewMM", "home");
    }

    [AvaloniaTheory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task Details_that_did_not_come_are_asked_for_again(bool byButton)
    {
        await using var app = await TestApp.SignedIn();
        await app.Open("BalancaNew");
        await app.Sees("dataBtn", "4.1 GB");
        app.RefuseNext("prepareGetBalanceCheckDetails");
        await app.Use("dataBtn", then: "errorMessagePanel");
        // Closes only the error. The details stay open behind it and offer the retry button.
        app.PressBack();
        await app.Until(() => app.Shows("ReadAgain"), "another try");

        if (byButton)
            await app.Use("ReadAgain");
        else
        {
            // Leaves the details altogether. Opening another gauge must then ask again, because a
            // failed reading may not be kept as if it were an answer.
            app.PressBack();
            await app.Use("minutesBtn");
        }
        await app.Sees("Categories", "From bundles");
        Assert.False(app.Shows("ReadAgain"));
    }

    [AvaloniaFact]
    public async Task A_line_with_nothing_is_sent_to_build_a_bundle()
    {
        await using var app = await TestApp.SignedIn(line: TestApp.WithData(0));
        await app.Open("BalancaNew");
        await app.Sees("goToKUVOCircleBtnObject");
        // Being effectively enabled takes the parents into account, so the check also holds if a
        // surrounding panel is what disables the button.
        Assert.False(app.Find("smsBtn")!.IsEffectivelyEnabled);
    }

    /// <summary>
    /// Only amounts in the same unit are added. GB and MB are listed side by side without
    /// conversion, and an unlimited amount (-1) is never summed with a number, which would turn -1
    /// + 30 into 29.
    /// </summary>
    [AvaloniaTheory]
    [InlineData("1.5 GB", "0.5 GB", "2 GB")]
    [InlineData("1.5 GB", "200 MB", "1.5 GB + 200 MB")]
    [InlineData("-1 min", "30 min", "Unlimited + 30 min")]
    public async Task A_category_adds_up_only_what_can_be_added(string first, string second, string sum)
    {
        await using var app = await TestApp.SignedIn();
        // The quantity of 2 is there as a decoy: the sum has to come from the amount. Three dollar
        // signs keep the JSON braces literal, so only triple braces insert a value.
        static string Item(string left) =>
            $$$"""{"quantity":{"$":"2"},"amount":{"$":"{{{left.Split(' ')[0]}}}","@currencyID":"{{{left.Split(' ')[1]}}}"}}""";
        var category = Json.Read($$$"""{"parts":{"usage-items":[{{{Item(first)}}},{{{Item(second)}}}]}}""");
        Assert.Equal(sum, UsageCategory.Of(category, BundleItemType.DATA, app.App.Texts).Sum);
    }
}
