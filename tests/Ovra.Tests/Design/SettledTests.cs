using Avalonia.Controls;
using Avalonia.Headless.XUnit;
using Avalonia.Input;
using Avalonia.VisualTree;
using Microsoft.Extensions.Time.Testing;
using Ovra.Design.Controls;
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
}
