/*
 * Ties a toggle group to a pager by a two-way binding and checks that taps, keys and page turns
 * keep both in step. OnChange and PressCommand write to separate lists, which shows when each of
 * them fires.
 */
using System.Collections.ObjectModel;
using Avalonia.Controls;
using Avalonia.Headless.XUnit;
using Avalonia.Input;
using CommunityToolkit.Mvvm.Input;
using Ovra.Design.Controls;
using Ovra.Design.Touch;
using Xunit;

namespace Ovra.Tests.Design;

public class ToggleTests
{
    [AvaloniaFact]
    public void One_toggle_is_on_and_turns_the_page()
    {
        var names = new ObservableCollection<string> { "Weekly", "Monthly" };
        var pages = new Pager { Height = 300, Children = { new Border(), new Border(), new Border() } };
        var changes = new List<string>();
        var pressed = new List<string>();
        var group = new BetterToggleGroup
        {
            Classes = { "segments" },
            ItemsSource = names,
            PressCommand = new RelayCommand<string>(pressed.Add!),
        };
        group.Bind(
            BetterToggleGroup.SelectedIndexProperty,
            new Avalonia.Data.Binding("Page") { Source = pages, Mode = Avalonia.Data.BindingMode.TwoWay }
        );
        group.OnChange += toggle => changes.Add($"{toggle.Content}");
        using var bench = new Bench(new StackPanel { Margin = new(20), Children = { group, pages } });
        // One that is added later belongs to the group too.
        names.Add("Yearly");
        bench.Settle();

        RadioButton On(int i) => (RadioButton)group.ContainerFromIndex(i)!;
        // Drops what the group reported while it was set up, so that the list holds the effects of
        // the steps below.
        changes.Clear();
        bench.Tap(On(2));
        Assert.Equal((2, On(2)), (pages.Page, group.Active()));
        // A second tap on the toggle that is on runs the command again but is no change. Turning
        // the page from code is a change but no press.
        bench.Tap(On(2));
        pages.GoTo(1);
        bench.Settle();
        Assert.Equal([false, true, false], new[] { 0, 1, 2 }.Select(i => On(i).IsChecked == true));
        Assert.Equal(["Yearly", "Monthly"], changes);
        Assert.Equal(["Yearly", "Yearly"], pressed);

        On(1).Focus();
        bench.Press(Key.Left);
        Assert.Equal(0, pages.Page);
    }
}
