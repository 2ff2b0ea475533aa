using Avalonia;
using Avalonia.Controls;
using Avalonia.Controls.Primitives;
using Avalonia.Headless.XUnit;
using Avalonia.VisualTree;
using Ovra.Design.Controls;
using Ovra.Design.Touch;
using Xunit;

namespace Ovra.Tests.Design;

public class FoldTests
{
    [AvaloniaFact]
    public void A_header_folds_its_content_in_and_out()
    {
        var open = new DropDownCategory
        {
            Header = "Open",
            Content = new Border { Height = 100 },
        };
        var closed = new DropDownBuy { Header = "Closed", Content = new Button() };
        using var bench = new Bench(new StackPanel { Children = { open, closed } });
        Assert.Equal((176, 60), (open.Bounds.Height, closed.Bounds.Height));

        bench.Tap(bench.Find<ToggleButton>());
        closed.OpenCloseCategory();
        bench.Settle();
        Assert.Equal((60, 132), (open.Bounds.Height, closed.Bounds.Height));
    }

    [AvaloniaFact]
    public void What_a_tap_unfolds_below_the_edge_comes_into_view_and_what_unfolds_by_itself_does_not()
    {
        FoldOut Question(double answer) =>
            new()
            {
                Header = "?",
                Content = new Border { Height = answer },
            };
        var questions = new StackPanel
        {
            Children =
            {
                new Border { Height = 780 },
                Question(200),
                Question(2000),
            },
        };
        var list = new Scroll { Content = questions };
        using var bench = new Bench(list);
        var (last, longest) = ((FoldOut)questions.Children[1], (FoldOut)questions.Children[2]);

        last.IsExpanded = true;
        bench.Settle();
        Assert.Equal(0, list.Offset.Y);
        last.IsExpanded = false;
        bench.Settle();
        bench.Tap(new Point(195, 800));
        Assert.Equal(last.Bounds.Bottom + 8 - 844, list.Offset.Y);

        list.Offset += new Vector(0, 40);
        bench.Settle();
        bench.Tap(new Point(195, 830));
        Assert.Equal(longest.Bounds.Top - 8, list.Offset.Y);
    }

    [AvaloniaFact]
    public void A_page_top_makes_room_on_the_way_down_and_comes_back()
    {
        var list = new Scroll { Content = new Border { Height = 2000 } };
        var top = new FoldAway
        {
            List = list,
            Child = new Border { Height = 120 },
        };
        DockPanel.SetDock(top, Dock.Top);
        using var bench = new Bench(new DockPanel { Children = { top, list } });

        bench.Drag(new(195, 500), new(0, -70));
        Assert.True(top.IsOpen);
        bench.Drag(new(195, 500), new(0, -70));
        Assert.Equal((false, 0.0, 844.0), (top.IsOpen, top.Bounds.Height, list.Bounds.Height));
        // Less than the usual way back, but at the top.
        bench.Drag(new(195, 500), new(0, 30));
        Assert.False(top.IsOpen);
        list.ScrollToHome();
        bench.Settle();
        Assert.True(top.IsOpen);
    }

    [AvaloniaFact]
    public void A_text_changes_between_its_short_and_its_full_version()
    {
        var text = new openClosecategoryItem { smallText = "short", fullText = "all of it" };
        using var bench = new Bench(text);
        string Shown() =>
            string.Join(
                ' ',
                text.GetVisualDescendants().OfType<TextBlock>().Where(t => t.IsEffectivelyVisible && t.Text?.Length > 1).Select(t => t.Text)
            );

        Assert.Equal("all of it", Shown());
        bench.Tap(new Point(100, text.Bounds.Center.Y));
        Assert.Equal("short", Shown());
    }
}
