using System.Collections.ObjectModel;
using Avalonia;
using Avalonia.Controls;
using Avalonia.Controls.Templates;
using Avalonia.Headless.XUnit;
using Avalonia.Input;
using Avalonia.Layout;
using Avalonia.VisualTree;
using CommunityToolkit.Mvvm.Input;
using Microsoft.Extensions.Time.Testing;
using Ovra.Design.Controls;
using Ovra.Design.Touch;
using Xunit;

namespace Ovra.Tests.Design;

public class ListTests
{
    static readonly Point Middle = new(195, 400);

    static readonly FuncDataTemplate<string> Row = new(
        (_, _) =>
            new Border
            {
                Classes = { "card" },
                Height = 80,
                Child = new TextBlock { [!TextBlock.TextProperty] = new Avalonia.Data.Binding(".") },
            },
        supportsRecycling: true
    );

    static string[] Shown(LongList list) =>
        [
            .. list.GetVisualDescendants()
                .OfType<TextBlock>()
                .Where(t =>
                    t.IsEffectivelyVisible && t.TranslatePoint(default, list.FindAncestorOfType<Scroll>()!) is { Y: >= 0 and < 844 }
                )
                .OrderBy(t => t.TranslatePoint(default, list)!.Value.Y)
                .ThenBy(t => t.TranslatePoint(default, list)!.Value.X)
                .Select(t => t.Text!),
        ];

    [AvaloniaFact]
    public void A_thousand_rows_are_scrolled_with_a_few_built()
    {
        var source = new ObservableCollection<string>(Enumerable.Range(0, 1000).Select(i => $"{i}"));
        var list = new LongList
        {
            ItemsSource = source,
            ItemTemplate = Row,
            Spacing = 20,
        };
        using var bench = new Bench(new Scroll { Content = list });

        bench.Drag(Middle, new(0, -308));
        Assert.Equal("3", Shown(list)[0]);
        bench.Press(Key.End);
        Assert.Equal("999", Shown(list)[^1]);
        Assert.InRange(list.GetVisualDescendants().OfType<TextBlock>().Count(), 9, 18);

        source.RemoveAt(999);
        source.Insert(0, "new");
        bench.Settle();
        Assert.Equal(["997", "998"], Shown(list)[^2..]);
        bench.Press(Key.Home);
        Assert.Equal(["new", "0", "1"], Shown(list)[..3]);

        list.Columns = 2;
        bench.Settle();
        Assert.Equal(18, Shown(list).Length);
        Assert.Equal(1000 / 2 * 100 - 20, list.Bounds.Height);
    }

    [AvaloniaFact]
    public void A_press_leaves_a_list_where_it_is_and_the_keyboard_brings_its_rows_into_view()
    {
        var taps = 0;
        var above = new Button { Height = 800 };
        var cutOff = new Button { Height = 100 };
        cutOff.Click += (_, _) => taps++;
        var field = new TextBox();
        var list = new Scroll { Content = new StackPanel { Children = { above, cutOff, field } } };
        using var bench = new Bench(list);

        bench.Tap(new Point(195, 830));
        Assert.Equal((1, 0.0), (taps, list.Offset.Y));
        above.Focus();
        bench.Press(Key.Tab);
        Assert.Equal(900 - 844, list.Offset.Y);
        list.Offset += new Vector(0, 20);
        bench.Settle();
        bench.Tap(new Point(195, 835));
        Assert.Equal((true, 0), (field.IsFocused, list.Left));
    }

    [AvaloniaFact]
    public void A_name_that_is_chosen_at_the_edge_of_its_row_comes_into_view()
    {
        var cutOff = new RadioButton { Width = 100, Classes = { "chip" } };
        var row = new StackPanel { Orientation = Orientation.Horizontal };
        row.Children.AddRange([new Border { Width = 350 }, cutOff, new Border { Width = 350 }]);
        var names = new Scroll { Orientation = Orientation.Horizontal, Content = row };
        using var bench = new Bench(names);

        bench.Tap(new Point(370, 422));
        Assert.Equal((true, 450 + 8 - 390), (cutOff.IsChecked, names.Offset.X));
    }

    [AvaloniaFact]
    public void Two_fingers_that_move_aslant_scroll_the_way_that_is_longer()
    {
        var row = new Scroll
        {
            Orientation = Orientation.Horizontal,
            Height = 300,
            Content = new Border { Width = 2000 },
        };
        var page = new Scroll
        {
            Content = new StackPanel
            {
                Children =
                {
                    row,
                    new Border { Height = 2000 },
                },
            },
        };
        using var bench = new Bench(page);

        bench.Swipe(new(195, 250), new(-0.5, -2));
        Assert.Equal((0, 100), (row.Offset.X, Math.Round(page.Offset.Y)));
        bench.Swipe(new(195, 150), new(-2, -0.5));
        Assert.Equal((100, 100), (Math.Round(row.Offset.X), Math.Round(page.Offset.Y)));
    }

    [AvaloniaFact]
    public async Task Pulling_down_refreshes_once_and_stays_open_until_it_is_done()
    {
        var runs = 0;
        var done = new TaskCompletionSource();
        var scroll = new Scroll
        {
            Refresh = new AsyncRelayCommand(() =>
            {
                runs++;
                return done.Task;
            }),
            Content = new Border { Height = 300 },
        };
        using var bench = new Bench(scroll);

        bench.Drag(Middle, new(0, 170));
        Assert.Equal((0, 0.0), (runs, scroll.Pull));
        bench.Drag(Middle, new(0, 200), letGo: false);
        Assert.Equal(1, runs);
        bench.LetGo(Middle + new Point(0, 200));
        Assert.Equal(64, scroll.Pull);
        bench.Drag(Middle, new(0, 200));
        Assert.Equal(1, runs);

        done.SetResult();
        await Task.Yield();
        bench.Settle();
        Assert.Equal(0, scroll.Pull);

        // While nothing can be refreshed, a pull promises nothing either.
        scroll.Refresh = new RelayCommand(() => runs++, () => false);
        bench.Drag(Middle, new(0, 200), letGo: false);
        Assert.Equal((1, true, 0), (runs, scroll.Pull > 0, scroll.Refreshing.Fraction));
    }

    [AvaloniaFact]
    public async Task More_rows_are_asked_for_near_the_end_one_page_at_a_time()
    {
        var time = new FakeTimeProvider();
        var tracked = new List<string>();
        var rows = new ObservableCollection<string>(Enumerable.Range(0, 5).Select(i => $"{i}"));
        var next = new TaskCompletionSource();
        var asked = 0;
        var more = new LoadMoreHelperTool(time, (name, key, value) => tracked.Add($"{name} {key}={value}"));
        more.setCallback(() =>
        {
            asked++;
            return next.Task;
        });
        var list = new LongList
        {
            ItemsSource = rows,
            ItemTemplate = Row,
            More = more,
        };
        var scroll = new Scroll { Content = list };
        using var bench = new Bench(scroll);

        async Task Comes(int count)
        {
            for (var i = 0; i < count; i++)
                rows.Add("more");
            var done = next;
            next = new();
            done.SetResult();
            await Task.Yield();
            bench.Settle();
        }

        // Five rows don't fill the screen, so the rest is asked for without a scroll.
        Assert.Equal((1, true), (asked, more.IsLoading));
        await Comes(5);
        bench.Drag(Middle, new(0, -100));
        Assert.Equal((1, false), (asked, more.IsLoading));
        time.Advance(TimeSpan.FromSeconds(1));
        await Task.Yield();
        bench.Settle();
        Assert.Equal(2, asked);
        Assert.Equal(["Dashboard Other=Videdevizor Loading more items"], tracked);

        more.setLoadMoreToolStatus(false);
        await Comes(1);
        time.Advance(TimeSpan.FromSeconds(2));
        await Task.Yield();
        bench.Drag(Middle, new(0, -100));
        Assert.Equal(2, asked);
    }

    [AvaloniaFact]
    public async Task A_failed_page_waits_for_a_new_scroll_or_a_pull_at_the_end()
    {
        var time = new FakeTimeProvider();
        var asked = 0;
        var more = new LoadMoreHelperTool(time, (_, _, _) => { });
        more.setCallback(() =>
        {
            asked++;
            more.WaitsForCustomer = true;
            return Task.CompletedTask;
        });
        var scroll = new Scroll
        {
            Content = new LongList
            {
                ItemsSource = Enumerable.Repeat("row", 30).ToList(),
                ItemTemplate = Row,
                More = more,
            },
        };
        using var bench = new Bench(scroll);

        // The list glides on after the failure.
        while (scroll.Left > 0)
        {
            scroll.Offset += new Vector(0, 100);
            bench.Settle();
        }
        time.Advance(TimeSpan.FromSeconds(5));
        await Task.Yield();
        bench.Settle();
        Assert.Equal(1, asked);

        bench.Drag(Middle, new(0, -100));
        Assert.Equal(2, asked);
    }

    [AvaloniaFact]
    public void A_list_without_rows_says_why()
    {
        var list = new LongList
        {
            IsLoading = true,
            Empty = new Notice { Title = "Nothing yet" },
            Failed = new Notice { Title = "No connection" },
        };
        using var bench = new Bench(new Scroll { Content = list });
        Assert.Equal(9, list.GetVisualDescendants().OfType<Border>().Count(b => b.Classes.Contains("card")));

        list.IsLoading = false;
        list.HasFailed = true;
        bench.Settle();
        Assert.Equal("No connection", bench.Find<Notice>().Title);

        list.ItemsSource = new ObservableCollection<string>();
        list.HasFailed = false;
        bench.Settle();
        Assert.Equal("Nothing yet", bench.Find<Notice>().Title);
    }

    [AvaloniaFact]
    public async Task A_page_is_pulled_from_its_upper_part_and_rests_until_its_refresh_is_done()
    {
        var time = new FakeTimeProvider();
        var done = new List<Action>();
        var page = new SwipeDetector { Time = time, Content = new Border() };
        page.registerPullToRefreshAction(done.Add);
        using var bench = new Bench(page);

        bench.Drag(new(195, 600), new(0, 240)); // begun too low
        bench.Drag(new(195, 100), new(0, 200)); // not far enough
        Assert.Empty(done);
        bench.Drag(new(195, 100), new(0, 240));
        bench.Drag(new(195, 100), new(0, 240));
        Assert.Single(done);

        done[0]();
        time.Advance(TimeSpan.FromSeconds(2));
        await Task.Yield();
        bench.Settle();
        bench.Drag(new(195, 100), new(0, 240));
        Assert.Equal(2, done.Count);
    }
}
