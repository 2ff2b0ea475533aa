/*
 * Drives the app against its local operator, and tries the operator's saved state on its own. The
 * first test gathers links from a customer's menu, opens each distinct target and goes back home,
 * then looks through what the operator received and the log. The other tests write or block
 * temporary files and see what State and LocalOperator make of them.
 */
using System.Reflection;
using Avalonia.Headless.XUnit;
using Ovra.Engine;
using Ovra.Foundation.Links;
using Ovra.Operator;
using Xunit;

namespace Ovra.Tests;

/// <summary>The features together: what one offers, another has.</summary>
public class WholeAppTests
{
    /// <summary>
    /// Walks the tree depth first and puts each record before its own sub-items: A with B and C
    /// inside, then D, comes out as A, B, C, D.
    /// </summary>
    static IEnumerable<Json> Records(Json menu) => menu.SelectMany(r => Records(r["subItems"]).Prepend(r));

    [AvaloniaTheory]
    [InlineData(TestApp.Prepaid, "menu", "al")]
    [InlineData(TestApp.Postpaid, "menu_postpaid", "en")]
    [InlineData(TestApp.Hybrid, "menu_hybrid", "en")]
    [InlineData(TestApp.Guest, "menu", "al")]
    public async Task All_that_home_offers_opens_without_a_fault_and_leads_back(string number, string menu, string language)
    {
        await using var app = await TestApp.SignedIn(number, language);
        await app.Sees("LeftButton");
        var records = Records(app.App.Texts.ramSplash[menu]).ToList();
        var links = records
            .Select(r => r["value"].Text)
            .Where(l => l.StartsWith("ovra://") && !l.Contains("infoPopup") && !l.Contains("webview"))
            .Concat(records.Where(r => r["type"].Text is "dashboard" or "bottom").Select(r => "ovra://" + r["text"].Text));

        // Targets count as equal when the scene and the type of the opening agree, so links that
        // differ only in what the opening holds are tried once.
        foreach (
            var target in links
                .Select(l => LinkTargets.Of(Link.Read(l, app.App.Settings)!)!)
                .DistinctBy(t => (t.Scene, t.Opening?.GetType()))
        )
        {
            await app.Open(target.Scene, target.Opening);
            await app.Until(() => !app.App.Requests.Loading.IsShown, "the screen's answers");
            // The panel is read only after loading has ended, since an answer still under way
            // could yet raise it.
            Assert.False(app.App.Requests.ErrorPanel.IsShown, $"{target.Scene}: {app.App.Requests.ErrorPanel.description}");
            for (var presses = 0; presses < 4 && app.Scene != "NewMM"; presses++)
                app.PressBack();
            Assert.True(app.Scene == "NewMM", $"The back key does not lead home from {target.Scene}.");
        }

        Assert.Empty(
            app.Operator.Received.Where(r => r.Name == "" || r.Answer.Status is 404 or 501).Select(r => $"{r.Name} {r.Call.Path}")
        );
        Assert.DoesNotContain(app.App.Log.Lines, l => l.StartsWith("Unexpected"));
    }

    [Fact]
    public void The_operators_file_of_an_older_version_lacks_nothing_once_it_is_read()
    {
        var file = Path.GetTempFileName();
        File.WriteAllText(file, """{ "Customers": { "355691000001": { "Number": "355691000001" } } }""");
        var state = State.Load(file);
        File.Delete(file);

        // Reflection asks each public property whose getter is declared non-null, so one added
        // later is covered too. Objects nested deeper are not visited.
        foreach (var read in (object[])[state, state.Customers["355691000001"]])
            Assert.Empty(
                read.GetType()
                    .GetProperties()
                    .Where(p => new NullabilityInfoContext().Create(p).ReadState == NullabilityState.NotNull && p.GetValue(read) == null)
                    .Select(p => p.Name)
            );
    }

    [Fact]
    public async Task What_the_operator_cannot_save_is_refused_and_has_not_happened()
    {
        var file = Path.GetTempFileName();
        File.Delete(file);
        var local = new LocalOperator(file, TimeProvider.System);
        // Looks the customer up afresh on each call, so the assertions read the state the operator
        // holds at that moment.
        Customer Ana() => local.State.Customers["355691000001"];
        local.Serve(
            "shop",
            _ =>
            {
                Ana().Credit -= 100;
                return Answer.Ok();
            }
        );
        async Task<int> Buy() => (await local.Ask(Server.From("POST", "/shop/", new Dictionary<string, string>(), [])))!.Status;
        // A tuple is evaluated from left to right, so the credit is read after the purchase: 950 -
        // 100 = 850.
        Assert.Equal((200, 850), (await Buy(), Ana().Credit));

        // It stands where the next state would be written.
        Directory.CreateDirectory(file + ".new");
        Assert.Equal((500, 850), (await Buy(), Ana().Credit));
        Directory.Delete(file + ".new");
        // From 850 to 750: the refused purchase left no deduction behind, and the operator still
        // serves after it.
        Assert.Equal((200, 750), (await Buy(), Ana().Credit));
        File.Delete(file);
    }

    [Fact]
    public void An_operators_file_that_makes_no_sense_is_kept_aside()
    {
        var file = Path.GetTempFileName();
        File.WriteAllText(file, """{ "Customers": null }""");
        Assert.Contains("355691000001", new LocalOperator(file, TimeProvider.System).State.Customers.Keys);
        Assert.True(File.Exists(file + ".unreadable"));
        File.Delete(file + ".unreadable");
    }
}
