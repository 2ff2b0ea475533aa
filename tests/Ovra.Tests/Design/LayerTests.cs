using Avalonia;
using Avalonia.Controls;
using Avalonia.Controls.Primitives;
using Avalonia.Headless.XUnit;
using Avalonia.Input;
using Avalonia.Media;
using Ovra.Design.Controls;
using Ovra.Design.Touch;
using Xunit;

namespace Ovra.Tests.Design;

public class LayerTests
{
    [AvaloniaFact]
    public void The_keyboard_goes_into_an_opened_layer_and_back()
    {
        var below = new TextBox();
        var inside = new Button { Content = "OK" };
        var layer = new Layer
        {
            Content = new Sheet { Title = "Title", Content = inside },
        };
        using var bench = new Bench(new Panel { Children = { below, layer } });
        below.Focus();

        layer.IsOpen = true;
        bench.Settle();
        Assert.True(layer.IsKeyboardFocusWithin);
        for (var i = 0; i < 5; i++)
        {
            bench.Press(Key.Tab);
            Assert.True(layer.IsKeyboardFocusWithin);
        }
        bench.Press(Key.Escape);
        Assert.False(layer.IsVisible);
        Assert.Same(below, bench.Focused);
    }

    [AvaloniaFact]
    public void Stacked_sheets_dim_the_screen_no_more_than_one_does()
    {
        Layer Sheet(double height) => new() { Content = new Sheet { Content = new Border { Height = height } } };
        var back = Sheet(500);
        var middle = Sheet(300);
        var front = Sheet(100);
        var fading = new Scrim { Opacity = 0, IsHitTestVisible = false };
        var screen = new Panel { Background = Brushes.White, Children = { back, middle, front, fading } };
        using var bench = new Bench(screen);
        back.IsOpen = true;
        var dimmed = bench.Pixel(195, 20).R;
        Assert.InRange(dimmed, 40, 60);
        void IsDimmedOnce(int y = 20) => Assert.InRange(bench.Pixel(195, y).R, dimmed - 2, dimmed + 2);

        // What is in front counts, not what came last.
        front.IsOpen = true;
        middle.IsOpen = true;
        IsDimmedOnce();
        IsDimmedOnce(y: 600);
        fading.Opacity = 0.5;
        IsDimmedOnce();
        fading.Opacity = 0;

        screen.Children.Remove(front);
        IsDimmedOnce();
        bench.Tap(new Point(195, 20));
        Assert.True(middle.IsOpen, "A tap at once was meant for what lay there before.");
        bench.Wait(0.5);
        bench.Tap(new Point(195, 20));
        Assert.Equal((true, false), (back.IsOpen, middle.IsOpen));
        IsDimmedOnce();
    }

    [AvaloniaFact]
    public void A_sheet_is_dragged_down_to_close_and_scrolls_when_it_is_too_long()
    {
        var last = new Border { Height = 50, Background = Brushes.Red };
        var sheet = new Sheet
        {
            Title = "Title",
            Content = new StackPanel
            {
                Children =
                {
                    new Border { Height = 900 },
                    last,
                },
            },
        };
        var layer = new Layer { Content = sheet };
        using var bench = new Bench(layer);
        layer.IsOpen = true;
        bench.Settle();
        Assert.Equal(844 - 72, sheet.Bounds.Height);

        var middle = new Point(195, 500);
        bench.Drag(middle, new(0, -400));
        Assert.Equal(844 - 24, last.TranslatePoint(new(0, 50), layer)!.Value.Y);
        // Downwards it scrolls back first; then the sheet itself moves.
        bench.Drag(middle, new(0, 300));
        Assert.True(layer.IsOpen);
        bench.Drag(middle, new(0, 60));
        Assert.True(layer.IsOpen);
        bench.Drag(new(195, 90), new(0, 500));
        Assert.False(layer.IsOpen);

        layer.IsOpen = true;
        bench.Settle();
        bench.Drag(new(100, 90), new(0, 100), flick: true);
        Assert.False(layer.IsOpen);
    }

    [AvaloniaFact]
    public void The_marked_field_has_the_keyboard_from_the_first_opening_on()
    {
        var field = new TextBox();
        Keyboard.SetFirst(field, true);
        var layer = new Layer { Content = new Sheet { Content = new Field { Content = field } } };
        using var bench = new Bench(layer);
        for (var opening = 0; opening < 2; opening++)
        {
            layer.IsOpen = true;
            bench.Settle();
            Assert.Same(field, bench.Focused);
            layer.IsOpen = false;
            bench.Settle();
        }
    }

    [AvaloniaTheory, InlineData(true), InlineData(false)]
    public void What_opens_below_a_panel_disturbs_neither_its_button_nor_the_field_below_both(bool panelClosesFirst)
    {
        var taps = 0;
        var understood = new OrderButton { Content = "Understood" };
        understood.Click += (_, _) => taps++;
        var field = new TextBox();
        var below = new Layer { Content = new Border() };
        var panel = new Layer { Content = understood };
        using var bench = new Bench(new Panel { Children = { field, below, panel } });
        field.Focus();
        panel.IsOpen = true;
        bench.Settle();
        bench.Wait(1);

        below.IsOpen = true;
        bench.Settle();
        Assert.True(panel.IsKeyboardFocusWithin);
        bench.Tap(understood);
        bench.Press(Key.Enter);
        Assert.Equal(2, taps);

        foreach (var layer in panelClosesFirst ? [panel, below] : new[] { below, panel })
        {
            Assert.False(field.IsFocused);
            layer.IsOpen = false;
            bench.Settle();
        }
        Assert.True(field.IsFocused);
    }

    [AvaloniaFact]
    public void A_panel_that_came_over_a_waiting_card_gives_the_keyboard_back_to_the_field_below_both()
    {
        var field = new TextBox();
        var card = new Layer { Content = new Border() };
        var panel = new Layer { Content = new Button { Content = "Understood" } };
        using var bench = new Bench(new Panel { Children = { field, card, panel } });
        field.Focus();
        foreach (var layer in (Layer[])[card, panel])
        {
            layer.IsOpen = true;
            bench.Settle();
        }
        foreach (var layer in (Layer[])[card, panel])
        {
            layer.IsOpen = false;
            bench.Settle();
        }
        Assert.True(field.IsFocused);
    }

    [AvaloniaFact]
    public void A_closed_sheet_leaves_the_list_below_it_where_it_is()
    {
        var rows = new StackPanel();
        for (var i = 0; i < 20; i++)
            rows.Children.Add(new Button { Height = 100 });
        var list = new Scroll { Content = rows };
        var layer = new Layer
        {
            Content = new Sheet { Title = "Title", Content = new Border() },
        };
        using var bench = new Bench(new Panel { Children = { list, layer } });
        list.Offset = new(0, 150);
        bench.Settle();

        // Half of this row is above the list's edge.
        var row = (Button)rows.Children[1];
        row.Click += (_, _) => layer.IsOpen = true;
        bench.Tap(new Point(195, 25));
        Assert.True(layer.IsOpen);
        bench.Press(Key.Escape);
        Assert.Equal((true, 150), (row.IsFocused, list.Offset.Y));
    }

    [AvaloniaFact]
    public void A_held_back_key_goes_back_once()
    {
        var below = new Layer { Content = new Border() };
        var above = new Layer { Content = new Border() };
        using var bench = new Bench(new Panel { Children = { below, above } });
        below.IsOpen = true;
        above.IsOpen = true;
        bench.Hold(Key.Escape, repeats: 5);
        Assert.Equal((true, false), (below.IsOpen, above.IsOpen));
        bench.Press(Key.Escape);
        Assert.False(below.IsOpen);
    }

    [AvaloniaFact]
    public void Enter_presses_the_only_button_of_a_sheet_and_none_of_several()
    {
        var pressed = new List<string>();
        Button Button(string name)
        {
            var button = new Button { Content = name };
            button.Click += (_, _) => pressed.Add(name);
            return button;
        }
        var first = Button("first");
        var layer = new Layer
        {
            Content = new Sheet
            {
                Title = "Title",
                Content = new StackPanel { Children = { new ToggleButton(), first, Button("second") } },
            },
        };
        using var bench = new Bench(new Panel { Children = { Button("below"), layer } });
        layer.IsOpen = true;
        bench.Settle();
        bench.Press(Key.Enter);
        Assert.Empty(pressed);

        first.IsEnabled = false;
        bench.Press(Key.Enter);
        Assert.Equal(["second"], pressed);
    }
}
