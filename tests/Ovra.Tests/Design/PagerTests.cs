using Avalonia;
using Avalonia.Controls;
using Avalonia.Controls.Templates;
using Avalonia.Headless.XUnit;
using Avalonia.Input;
using Avalonia.Layout;
using Ovra.Design.Touch;
using Xunit;

namespace Ovra.Tests.Design;

public class PagerTests
{
    static readonly Point Middle = new(195, 400);

    [AvaloniaFact]
    public void A_drag_a_key_and_a_call_turn_pages_and_tell_when_they_begin_and_end()
    {
        var pager = new Pager { Children = { new Border(), new Border(), new Button() } };
        var told = new List<string>();
        pager.Moving += (_, left) => told.Add($"leaves {left}");
        pager.Settled += (_, shown) => told.Add($"shows {shown}");
        using var bench = new Bench(pager);

        bench.Drag(Middle, new(-260, 10));
        Assert.Equal(1, pager.Page);
        bench.Drag(Middle, new(60, 0));
        Assert.Equal(1, pager.Page);
        pager.Focus();
        bench.Press(Key.Right);
        Assert.Equal(2, pager.Page);
        Assert.Equal(["leaves 0", "shows 1", "leaves 1", "leaves 1", "shows 2"], told);

        pager.GoTo(3);
        Assert.Equal(2, pager.Page);
        pager.GoTo(0);
        Assert.Equal((0, 0.0), (pager.Page, pager.Position));
    }

    [AvaloniaFact]
    public void Pages_from_a_source_are_made_when_they_first_come_near()
    {
        var made = new List<int>();
        var pager = new Pager
        {
            ItemTemplate = new FuncDataTemplate<int>(
                (i, _) =>
                {
                    made.Add(i);
                    return new TextBlock { Text = $"{i}" };
                }
            ),
            Page = 40,
        };
        var reports = 0;
        using var bench = new Bench(pager);

        pager.ItemsSource = Enumerable.Range(0, 100).ToList();
        bench.Settle();
        Assert.Equal(40, pager.Page);
        Assert.Equal([39, 40, 41], made.Order());

        pager.GoTo(0);
        pager.Settled += (_, _) => reports++;
        pager.ItemsSource = Enumerable.Range(200, 5).ToList();
        bench.Settle();
        Assert.Equal((5, 0, 0), (pager.Count, pager.Page, reports));
        Assert.Equal(2, pager.Children.Count);
    }

    [AvaloniaFact]
    public void Cards_of_different_heights_snap_to_the_top_and_the_last_one_to_the_end()
    {
        var cards = new[] { 500, 400, 300 }.Select(h => new Border { Height = h }).ToArray();
        var carousel = new Pager
        {
            Orientation = Orientation.Vertical,
            Peeks = true,
            Spacing = 20,
        };
        carousel.Children.AddRange(cards);
        using var bench = new Bench(carousel, height: 600);

        double Top(int card) => cards[card].TranslatePoint(default, carousel)!.Value.Y;
        bench.Drag(Middle, new(0, -300));
        Assert.Equal((1, 0.0), (carousel.Page, Top(1)));
        bench.Wheel(Middle, new(0, -1));
        Assert.Equal((2, 300.0), (carousel.Page, Top(2)));
    }

    [AvaloniaFact]
    public void A_row_of_choices_begins_and_ends_at_the_edge_and_centres_what_lies_between()
    {
        var choices = Enumerable.Range(0, 4).Select(_ => new Border { Width = 150 }).ToArray();
        var row = new Pager
        {
            Peeks = true,
            Centres = true,
            Edge = 20,
        };
        row.Children.AddRange(choices);
        using var bench = new Bench(row);

        double Left() => choices[row.Page].TranslatePoint(default, row)!.Value.X;
        Assert.Equal(20, Left());
        bench.Drag(Middle, new(-100, 0));
        Assert.Equal((1, 120.0), (row.Page, Left()));
        row.GoTo(3);
        bench.Settle();
        Assert.Equal(390 - 20 - 150, Left());
    }

    [AvaloniaTheory, InlineData(false), InlineData(true)]
    public void An_ordinary_wheel_moves_rows_and_pages_where_nothing_around_them_scrolls(bool inList)
    {
        var row = new Scroll
        {
            Orientation = Orientation.Horizontal,
            Height = 50,
            Content = new Border { Width = 2000 },
        };
        var pages = new Pager { Height = 50, Children = { new Border(), new Border() } };
        var list = new Scroll
        {
            Content = new StackPanel
            {
                Children =
                {
                    row,
                    pages,
                    new Border { Height = inList ? 2000 : 100 },
                },
            },
        };
        using var bench = new Bench(list);

        bench.Wheel(new(195, 75), new(0, -1));
        bench.Wheel(new(195, 25), new(0, -1));

        Assert.Equal((!inList, !inList, inList), (row.Offset.X > 0, pages.Page == 1, list.Offset.Y > 0));
    }

    [AvaloniaFact]
    public void Two_fingers_turn_one_page_a_swipe_and_a_wheel_one_a_step()
    {
        var pages = new Pager();
        pages.Children.AddRange(Enumerable.Range(0, 9).Select(_ => new Border()));
        using var bench = new Bench(pages);

        bench.Swipe(Middle, new(-0.6, 0));
        Assert.Equal(0, pages.Page);
        bench.Swipe(Middle, new(-3.5, 0));
        Assert.Equal(1, pages.Page);
        // They tremble where the page has just turned.
        TestApplication.HandTime += 200;
        foreach (var part in (double[])[-0.9, 0.1, -0.1, 0.1, -0.1])
            bench.Wheel(Middle, new(part, 0));
        Assert.Equal(2, pages.Page);
        bench.Swipe(Middle, new(3, 0));
        Assert.Equal(1, pages.Page);
        for (var swipe = 0; swipe < 3; swipe++)
            bench.Swipe(Middle, new(-1.5, 0));
        Assert.Equal(4, pages.Page);
        bench.Wheel(Middle, new(-1, 0));
        bench.Wheel(Middle, new(-1, 0));
        Assert.Equal(6, pages.Page);

        // A fine wheel, turned slowly. Its steps are not quite even.
        for (var part = 0; part < 7; part++)
        {
            TestApplication.HandTime += 150;
            bench.Wheel(Middle, new(-0.125, 0));
        }
        Assert.Equal(7, pages.Page);
    }

    [AvaloniaFact]
    public void A_form_keeps_the_keyboard_on_the_page_that_shows()
    {
        var number = new TextBox();
        var name = new TextBox();
        var street = new TextBox();
        var pager = new Pager
        {
            Children =
            {
                new StackPanel { Children = { number } },
                new StackPanel { Children = { name, street } },
                new TextBlock { Text = "Thank you" },
            },
        };
        using var bench = new Bench(pager);
        number.Focus();
        bench.Press(Key.Tab);
        bench.Press(Key.Right);
        Assert.Equal((0, false), (pager.Page, name.IsFocused));

        pager.GoTo(1);
        bench.Write("Ana");
        Assert.Equal("Ana", name.Text);
        bench.Press(Key.Tab);
        Assert.Same(street, bench.Focused);
        bench.Press(Key.Tab);
        Assert.False(number.IsFocused);

        pager.GoTo(2);
        bench.Write("x");
        Assert.Equal((null, "Ana", null), (number.Text, name.Text, street.Text));
    }

    [AvaloniaFact]
    public void A_choice_is_one_stop_for_tab_and_only_its_own_arrow_keys_change_it()
    {
        ChoiceRow Row() =>
            new()
            {
                Peeks = true,
                Centres = true,
                Height = 100,
                ItemTemplate = new FuncDataTemplate<int>(
                    (i, _) =>
                        new Panel
                        {
                            Children =
                            {
                                new Button { Content = $"{i}", Width = 150 },
                            },
                        }
                ),
                ItemsSource = Enumerable.Range(0, 5).ToList(),
                Page = 1,
            };
        var before = new Button { Content = "before" };
        var after = new Button { Content = "after" };
        var (row, next) = (Row(), Row());
        var list = new Scroll
        {
            Content = new StackPanel
            {
                Children =
                {
                    before,
                    row,
                    next,
                    after,
                    new Border { Height = 2000 },
                },
            },
        };
        using var bench = new Bench(list);
        string Focused() => (bench.Focused as Button)?.Content as string ?? $"{bench.Focused}";

        bench.Press(Key.PageDown);
        bench.Press(Key.End);
        bench.Press(Key.Home);
        bench.Press(Key.Right);
        Assert.Equal(1, row.Page);

        before.Focus();
        List<string> forward = [];
        for (var i = 0; i < 3; i++)
        {
            bench.Press(Key.Tab);
            forward.Add(Focused());
        }
        Assert.Equal(["1", "1", "after"], forward);
        bench.Press(Key.Tab, RawInputModifiers.Shift);
        bench.Press(Key.Tab, RawInputModifiers.Shift);
        Assert.Equal((1, 1, true), (row.Page, next.Page, row.IsKeyboardFocusWithin));

        bench.Press(Key.Right);
        bench.Press(Key.Right);
        bench.Press(Key.PageDown);
        Assert.Equal((3, 1, "3"), (row.Page, next.Page, Focused()));
        bench.Press(Key.Tab, RawInputModifiers.Shift);
        Assert.Same(before, bench.Focused);
    }

    [AvaloniaFact]
    public void A_wheel_that_scrolls_changes_no_choice_and_one_that_turns_sideways_does()
    {
        var row = new ChoiceRow { Height = 100, Children = { new Border(), new Border(), new Border() } };
        var list = new Scroll { Content = new Border { Height = 2000 } };
        DockPanel.SetDock(row, Dock.Top);
        using var bench = new Bench(new DockPanel { Children = { row, list } });

        bench.Wheel(bench.Middle(row), new(0, -1));
        bench.Wheel(bench.Middle(row), new(0.4, -1));
        Assert.Equal((0, 100.0), (row.Page, list.Offset.Y));
        bench.Wheel(bench.Middle(row), new(-1, 0));
        Assert.Equal((1, 100.0), (row.Page, list.Offset.Y));
    }
}
