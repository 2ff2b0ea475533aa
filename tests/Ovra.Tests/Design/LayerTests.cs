using Avalonia;
using Avalonia.Controls;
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
        var (below, inside) = (new TextBox(), new Button { Content = "OK" });
        var layer = new Layer { Content = new Sheet { Title = "Title", Content = inside } };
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
    public void A_sheet_is_dragged_down_to_close_and_scrolls_when_it_is_too_long()
    {
        var last = new Border { Height = 50, Background = Brushes.Red };
        var sheet = new Sheet { Title = "Title", Content = new StackPanel { Children = { new Border { Height = 900 }, last } } };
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
}
