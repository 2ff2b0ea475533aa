/*
 * Checks that a button which has just appeared, moved or changed its content ignores taps until it
 * has stood still for a while, here half a second. The first test drives a fake clock and one
 * button through several surprises. The others put rows of order buttons into a scrolling list,
 * let time pass with the bench's Wait, and read from a shared list which rows were ordered.
 */
using Avalonia;
using Avalonia.Controls;
using Avalonia.Headless.XUnit;
using Avalonia.Input;
using Avalonia.VisualTree;
using Microsoft.Extensions.Time.Testing;
using Ovra.Design.Controls;
using Ovra.Design.Touch;
using Xunit;

namespace Ovra.Tests.Design;

public class SettledTests
{
    /// <summary>What may bring a button under a finger that was about to tap something else.</summary>
    public static TheoryData<string, Action<Button, Control>> Surprises =>
        new()
        {
            { "It has moved up", (_, above) => above.IsVisible = false },
            { "Its row shows something else", (button, _) => button.DataContext = "the next product" },
            { "It has come back", (button, _) => button.IsVisible = true },
            { "A sheet over it has closed", (button, _) => SheetOver(button).IsOpen = false },
        };

    /// <summary>
    /// Goes up from the button to the host and expects exactly one Layer among its children; a
    /// second would make Single throw.
    /// </summary>
    static Layer SheetOver(Button button) => button.FindAncestorOfType<LayerHost>()!.Children.OfType<Layer>().Single();

    [AvaloniaTheory, MemberData(nameof(Surprises))]
    public void A_costly_button_takes_no_tap_before_it_has_stood_at_its_place(string surprise, Action<Button, Control> happens)
    {
        var time = new FakeTimeProvider();
        var clicks = 0;
        var above = new Border { Height = 60 };
        var button = new Button { Content = "Mark as sold", DataContext = "a product" };
        button.Click += (_, _) => clicks++;
        var list = new StackPanel { Children = { above, button } };
        // The clock is set on the list and not on the button, and it moves when the test advances
        // it, so the half second is exact.
        Clock.SetProvider(list, time);
        Settled.SetAfter(button, TimeSpan.FromSeconds(0.5));
        using var bench = new Bench(
            new LayerHost
            {
                Children =
                {
                    list,
                    new Layer { Content = new Border() },
                },
            }
        );
        // Time adds up over the calls: after 0.4 the button is still deaf, and 0.1 more makes the
        // full 0.5. A tap and Enter each count one click, so the total rises by two.
        void TapAfter(double seconds, int count)
        {
            time.Advance(TimeSpan.FromSeconds(seconds));
            bench.Tap(button);
            button.Focus();
            bench.Press(Key.Enter);
            Assert.True(clicks == count, $"{surprise}: {clicks} clicks instead of {count}.");
        }
        TapAfter(0.4, 0);
        TapAfter(0.1, 2);

        // These two surprises undo a state that must exist first: a hidden button or an open
        // sheet. Settling before and after the surprise lets layout see both states.
        if (surprise == "It has come back")
            button.IsVisible = false;
        if (surprise == "A sheet over it has closed")
            SheetOver(button).IsOpen = true;
        bench.Settle();
        happens(button, above);
        bench.Settle();
        TapAfter(0.4, 2);
        TapAfter(0.1, 4);
    }

    /// <summary>A list of products, each with a button that orders it.</summary>
    static (Scroll List, StackPanel Rows, List<object?> Ordered) Products(int count)
    {
        List<object?> ordered = [];
        var rows = new StackPanel();
        for (var i = 0; i < count; i++)
        {
            var button = new OrderButton { Height = 100, DataContext = i };
            // The context is read at the click, so a row whose content was swapped would record
            // its new content.
            button.Click += (_, _) => ordered.Add(button.DataContext);
            rows.Children.Add(button);
        }
        return (new Scroll { Content = rows }, rows, ordered);
    }

    [AvaloniaFact]
    public void A_scrolled_list_takes_taps_at_once_unless_it_has_become_shorter()
    {
        var (list, rows, ordered) = Products(20);
        using var bench = new Bench(list);
        var finger = new Point(195, 800);
        bench.Wait(0.5);

        // Rows are 100 high. After the drag the finger is at 800 + 333.3 = 1133.3 in the list,
        // which is row 11.
        bench.Drag(finger, new(0, -333.3));
        bench.Tap(finger);
        Assert.Equal([11], ordered);
        bench.Press(Key.End);
        bench.Tap(finger);
        Assert.Equal([11, 19], ordered);

        // Without its last row the list is 100 shorter, so row 18 slides under the finger and has
        // to wait before it takes a tap.
        rows.Children.RemoveAt(19);
        bench.Settle();
        bench.Tap(finger);
        Assert.Equal([11, 19], ordered);
        bench.Wait(0.5);
        bench.Tap(finger);
        Assert.Equal([11, 19, 18], ordered);
    }

    /// <summary>At its end a list gets more room above, and its rows stay; anywhere else they go up.</summary>
    [AvaloniaTheory, InlineData(true), InlineData(false)]
    public void A_header_that_folds_away_counts_only_where_it_moves_the_rows(bool atEnd)
    {
        var (list, _, ordered) = Products(10);
        var header = new Border { Height = 110 };
        DockPanel.SetDock(header, Dock.Top);
        using var bench = new Bench(new DockPanel { Children = { header, list } });
        bench.Wait(0.5);
        list.Offset = new(0, atEnd ? list.Left : 50);
        bench.Settle();
        // The list gains 110 above. At the end its offset shrinks by the same 110 and the rows
        // stay; at offset 50 they move up.
        header.Height = 0;
        bench.Settle();
        bench.Tap(new Point(195, 800));
        Assert.Equal(atEnd, ordered.Count > 0);
    }

    [AvaloniaFact]
    public void A_row_that_changes_under_the_finger_orders_nothing()
    {
        var (list, rows, ordered) = Products(20);
        using var bench = new Bench(list);
        // At the lower edge, where the press might scroll it as well.
        var finger = new Point(195, 830);
        bench.Wait(0.5);
        // Presses without moving and holds, so the content of row 8, from 800 to 900, changes
        // between press and release.
        bench.Drag(finger, default, letGo: false);
        rows.Children[8].DataContext = "the next product";
        bench.LetGo(finger);
        Assert.Empty(ordered);
    }
}
