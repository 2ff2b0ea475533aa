/*
 * Tests the prompt, the paged list and the countdown on their own, without signing in to the app.
 * The prompt is shown on a bench and tapped, the list reads pages whose answers the test hands
 * out, and the countdown runs on a clock that the test moves.
 */
using Avalonia.Controls;
using Avalonia.Headless.XUnit;
using Avalonia.VisualTree;
using Microsoft.Extensions.Time.Testing;
using Ovra.Foundation;
using Ovra.Foundation.Panels;
using Ovra.Foundation.Requesting;
using Ovra.Tests.Design;
using Xunit;

namespace Ovra.Tests.Foundation;

public class SharedPartsTests
{
    [AvaloniaFact]
    public void A_prompt_takes_one_answer_a_showing_and_putting_it_away_means_no()
    {
        var prompt = new Prompt();
        var answers = "";
        var layer = new PromptLayer { Prompt = prompt };
        using var bench = new Bench(layer);
        void Ask()
        {
            prompt.Ask("Buy?", "It costs 50.", "Yes", () => answers += "y", "No", () => answers += "n");
            bench.Settle();
            bench.Wait(1);
        }

        Ask();
        bench.Tap(layer.GetVisualDescendants().OfType<Button>().First());
        // The tap has already answered this showing, so a second answer from the command would
        // turn the result into "yyn".
        prompt.YesCommand.Execute(null);
        Ask();
        // This tap near the corner misses the buttons and counts as a no.
        bench.Tap(new Avalonia.Point(5, 5));

        Assert.Equal(("yn", false), (answers, prompt.IsOpen));
    }

    [AvaloniaFact]
    public async Task A_paged_list_asks_again_for_a_failed_page_and_drops_older_answers()
    {
        var asked = new List<(int Page, TaskCompletionSource<IReadOnlyList<int>?> Answer)>();
        var list = new PagedList<int>(
            2,
            page =>
            {
                asked.Add((page, new()));
                return asked[^1].Answer.Task;
            }
        );
        // The call to the list is an argument and so runs first. By the time the body starts, the
        // last entry in asked is the request of that very call.
        Task Answered(Task reading, params int[]? rows)
        {
            asked[^1].Answer.SetResult(rows);
            return reading;
        }

        // This first reading is still waiting when the second one starts. Its rows 8 and 9 come
        // last and must not replace 1 and 2.
        var older = list.Reload();
        await Answered(list.Reload(), 1, 2);
        asked[0].Answer.SetResult([8, 9]);
        await older;
        // Null rows mean a failed page, so page 1 is asked for twice. The single row 3 is less
        // than a full page of two, which ends the list.
        await Answered(list.LoadMore(), null);
        await Answered(list.LoadMore(), 3);

        Assert.Equal([0, 0, 1, 1], asked.Select(a => a.Page));
        Assert.Equal([1, 2, 3], list.Rows);
        Assert.False(list.HasMore || list.HasFailed || list.IsLoading);
    }

    [Fact]
    public async Task A_list_reads_on_past_pages_of_which_nothing_shows()
    {
        int[][] pages =
        [
            [-1, -2],
            [-3, -4],
            [-5, 6],
            [7],
        ];
        // Reload has to go through pages 0, 1 and 2 before a row shows, and stops there with 6.
        // LoadMore then goes on at page 3.
        var list = new PagedList<int>(2, page => Task.FromResult<IReadOnlyList<int>?>(pages[page])) { Shows = row => row > 0 };
        await list.Reload();
        Assert.Equal([6], list.Rows);
        await list.LoadMore();
        Assert.Equal([6, 7], list.Rows);
    }

    [AvaloniaFact]
    public async Task A_countdown_keeps_its_hours_and_ends_at_its_moment()
    {
        var time = new FakeTimeProvider();
        var countdown = new Countdown(time);
        // The 4.5 seconds are shown as 5, and 26 hours stay 26 instead of turning into a day and
        // two hours.
        var running = countdown.RunUntil(time.GetUtcNow().AddHours(26).AddSeconds(4.5), default);
        Assert.Equal("26:00:05", countdown.Text);

        time.Advance(TimeSpan.FromHours(27));

        Assert.Equal((true, "00:00:00"), (await running, countdown.Text));
    }
}
