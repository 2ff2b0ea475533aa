using Avalonia;
using Avalonia.Controls;
using Avalonia.Controls.Templates;
using Avalonia.Headless.XUnit;
using Avalonia.VisualTree;
using Ovra.Design.Controls;
using Ovra.Design.Touch;
using Xunit;

namespace Ovra.Tests.Design;

public class LayoutTests
{
    static StackPanel Rows(int count)
    {
        var rows = new StackPanel();
        for (var i = 0; i < count; i++)
            rows.Children.Add(new Border { Height = 100 });
        return rows;
    }

    [AvaloniaTheory, InlineData(2, 200), InlineData(20, 700)]
    public void A_fitted_list_takes_what_it_needs_of_what_is_left(int rows, double height)
    {
        var list = new AdaptScrollViewHeightBasedToContents { Content = Rows(rows) };
        var header = new Border { Height = 300 };
        DockPanel.SetDock(header, Dock.Top);
        using var bench = new Bench(new DockPanel { Children = { header, list } }, height: 1000);
        Assert.Equal(height, list.Bounds.Height);
    }

    [AvaloniaTheory, InlineData(400, false), InlineData(260, false), InlineData(120, true)]
    public void A_long_line_gets_smaller_before_it_loses_letters(double width, bool isTrimmed)
    {
        var line = new TextBlock
        {
            Classes = { "h1" },
            Text = "Për çfarë bëhet fjalë?",
            TextTrimming = Avalonia.Media.TextTrimming.CharacterEllipsis,
        };
        var place = new Shrink { Child = line };
        using var bench = new Bench(new StackPanel { Children = { place } }, width: width);

        Assert.Equal(isTrimmed, line.TextLayout.TextLines[0].HasCollapsed);
        Assert.InRange(line.TranslatePoint(new(line.TextLayout.Width, 0), place)!.Value.X, width / 2, width + 1);
        Assert.Equal(34, place.Bounds.Height);
    }

    [AvaloniaFact]
    public void Columns_share_the_width()
    {
        var grid = new GridLayoutGroupEqualWidthDistributor
        {
            cols = 2,
            ColumnSpacing = 10,
            Margin = new(20, 0),
            Children = { new Border(), new Border() },
        };
        using var bench = new Bench(grid, width: 1000);
        Assert.Equal(475, grid.Children[1].Bounds.Width);
    }

    [AvaloniaFact]
    public void Every_kind_of_pager_shows_its_pages()
    {
        var pager = new AddItemsToScrollSnapDynamically
        {
            Item = new FuncDataTemplate<int>((number, _) => new TextBlock { Text = $"page {number}" }),
        };
        using (var bench = new Bench(pager))
        {
            bench.Drag(new(300, 400), new(-250, 0));
            Assert.Equal((10, 1), (pager.Count, pager.Page));
            Assert.Contains(pager.GetVisualDescendants().OfType<TextBlock>(), t => t.Text == "page 2" && t.IsEffectivelyVisible);
        }
        foreach (var other in new Pager[] { new resizeHorizontalScrollSnap(), new swipeMenu() })
        {
            other.ItemsSource = new[] { "one" };
            using var bench = new Bench(other);
            Assert.Equal("one", bench.Find<TextBlock>().Text);
        }
    }

    [AvaloniaFact]
    public void A_low_sheet_grows_while_its_list_is_read_and_goes_when_it_is_thrown_down()
    {
        var sheet = new PopupScrollChangedCloser { Title = "Title", Content = Rows(20) };
        var layer = new Layer { Content = sheet };
        using var bench = new Bench(layer);
        layer.IsOpen = true;
        bench.Settle();
        var low = sheet.Bounds.Height;
        Assert.InRange(low, 130, 300);

        bench.Drag(new(195, 820), new(0, -200));
        Assert.InRange(sheet.Bounds.Height, low + 150, low + 210);
        bench.Find<Scroll>().ScrollToHome();
        bench.Settle();
        Assert.Equal(low, sheet.Bounds.Height);
        bench.Drag(new(195, 740), new(0, 90), flick: true);
        Assert.False(layer.IsOpen);
    }
}
