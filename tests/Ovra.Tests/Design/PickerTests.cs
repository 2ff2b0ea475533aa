/*
 * Checks the controls for choosing a date, a time or a list entry by building each one in a Bench,
 * the headless host that lays it out and sends it taps, keys and wheel turns. Most steps follow
 * one pattern: build the control, act on it, then compare what it holds with what it shows. Settle
 * stands between a change and a check that depends on layout or on pending work. Nothing is shared
 * between the tests, and each disposes of its own bench.
 */
using Avalonia.Controls;
using Avalonia.Headless.XUnit;
using Avalonia.Input;
using Avalonia.VisualTree;
using Ovra.Design.Controls;
using Ovra.Design.Touch;
using Xunit;

namespace Ovra.Tests.Design;

public class PickerTests
{
    [AvaloniaFact]
    public void A_form_gets_the_date_that_was_chosen()
    {
        // Dates go in and come out as month/day/year. The start is a leap day, so the step to 2005
        // leaves February with 28 days and forces the chosen 29 to follow.
        var panel = new datePickerPanelScript
        {
            YearCaption = "Viti",
            MonthCaption = "Muaji",
            DayCaption = "Dita",
            OkText = "Ruaj datën",
            dateValuePressenter = "02/29/2004",
        };
        var layer = new Layer
        {
            Content = new Sheet { Title = "Datëlindja", Content = panel },
        };
        using var bench = new Bench(layer);
        layer.IsOpen = true;
        bench.Settle();

        // The day follows when its month has fewer.
        var year = bench.Find<ExpandedDropdown>("dropdownYear");
        var day = bench.Find<ExpandedDropdown>("dropdownDay");
        Assert.Equal(("2004", "29"), (year.SelectedItem, day.SelectedItem));
        bench.Tap(year);
        year.SelectedItem = "2005";
        Assert.Equal("28", day.SelectedItem);
        // The first entry of the day list is no day that can be confirmed, so the button has to
        // stay disabled until 7 is chosen.
        day.SelectedIndex = 0;
        bench.Settle();
        Assert.False(bench.Find<Button>("okBtn").IsEnabled);
        day.SelectedItem = "7";
        // The year was set in code and not by tapping an entry, so the list that the tap opened is
        // closed by hand.
        year.IsDropDownOpen = false;
        bench.Settle();
        bench.Tap(bench.Find<Button>("okBtn"));
        Assert.Equal(("02/07/2005", false), (panel.dateValuePressenter, layer.IsOpen));
    }

    [AvaloniaTheory]
    [InlineData(0)]
    [InlineData(25)]
    public void A_drop_down_opens_at_its_choice_and_leaves_the_form_where_it_is(int chosen)
    {
        var towns = new ComboBox { ItemsSource = Enumerable.Range(1, 30).Select(n => $"Town {n}").ToList(), SelectedIndex = chosen };
        // The margins leave the form a short viewport and the 500 high border makes it overflow,
        // so after ScrollToEnd the box stands at the lower end of a scrolled form. That is where
        // opening a list could most easily move it.
        var form = new Scroll
        {
            Margin = new(0, 300, 0, 100),
            Content = new StackPanel
            {
                Children =
                {
                    new Border { Height = 500 },
                    towns,
                },
            },
        };
        using var bench = new Bench(form, 360, 640);
        form.ScrollToEnd();
        bench.Settle();
        // Measured before the tap, because any scrolling that the opening causes would show as a
        // different middle.
        var place = bench.Middle(towns);

        bench.Tap(towns);

        Assert.Equal((true, place), (towns.IsDropDownOpen, bench.Middle(towns)));
        // The chosen entry has to be laid out and lie level with the box or up to 360 above it.
        // For 25 this means that the list has scrolled to "Town 26" by itself.
        Assert.InRange(bench.Middle(towns.ContainerFromIndex(chosen)!).Y, place.Y - 360, place.Y);
    }

    [AvaloniaTheory]
    [InlineData(-1, 1)]
    [InlineData(10, 12)]
    public void Arrow_keys_and_return_choose_in_an_open_drop_down(int before, int after)
    {
        // With nothing chosen, the first Down goes from -1 to 0 and the second to 1; from 10 they
        // lead to 12. Return then closes the list and keeps the choice.
        var towns = new ComboBox { ItemsSource = Enumerable.Range(1, 30).Select(n => $"Town {n}").ToList(), SelectedIndex = before };
        using var bench = new Bench(
            new Scroll
            {
                Content = new StackPanel
                {
                    Children =
                    {
                        towns,
                        new Border { Height = 1500 },
                    },
                },
            }
        );
        bench.Tap(towns);

        foreach (var key in (Key[])[Key.Down, Key.Down, Key.Return])
            bench.Press(key);

        Assert.Equal((after, false), (towns.SelectedIndex, towns.IsDropDownOpen));
    }

    [AvaloniaFact]
    public void A_months_sheet_speaks_the_customers_language()
    {
        var picker = new DateTimePicker
        {
            Months = "janar|shkurt|mars|prill|maj|qershor|korrik|gusht|shtator|tetor|nëntor|dhjetor",
            Weekdays = "Hë|Ma|Më|En|Pr|Sh|Di",
        };
        using var bench = new Bench(picker);
        // Joins the visible texts in the order of the visual tree, so a check for a joined string
        // also proves the order of weekdays and months.
        string Written() =>
            string.Join(',', picker.GetVisualDescendants().OfType<TextBlock>().Where(t => t.IsEffectivelyVisible).Select(t => t.Text));
        picker.SetSelectedDateTime(new(2026, 11, 4));
        bench.Settle();
        Assert.Contains("nëntor", Written());
        Assert.Contains("Hë,Ma,Më,En,Pr,Sh,Di", Written());

        // The header leads from the days to the months of the year, which are cut to three
        // letters: "shkurt" becomes "shk".
        bench.Tap(bench.Find<Button>("PART_HeaderButton"));
        Assert.Contains("jan,shk,mar,pri,maj,qer", Written());
    }

    [AvaloniaFact]
    public void A_time_is_picked_by_the_hour_the_minute_and_the_second()
    {
        var picker = new DateTimePicker { Margin = new(20) };
        using var bench = new Bench(picker);
        Assert.Null(picker.SelectedDateTime());
        picker.SetSelectedDateTime(new(2026, 5, 4, 13, 2, 59));
        bench.Settle();
        Assert.Equal(
            ("13", "02", "59"),
            (
                bench.Find<HourOptionData>().SelectedItem,
                bench.Find<MinuteSecondOptionData>("MinutePicker").SelectedItem,
                bench.Find<MinuteSecondOptionData>("SecondPicker").SelectedItem
            )
        );
        // The hour's value is a number although its entry is text such as "13". Setting it must
        // leave the date, the minute and the second alone.
        bench.Find<HourOptionData>().SelectedValue = 0;
        Assert.Equal(new DateTime(2026, 5, 4, 0, 2, 59), picker.SelectedDateTime());

        // The place in the list stays the hour of the day and the text alone changes: 0 reads "12
        // am", 12 reads "12 pm" and 23 reads "11 pm".
        var hours = (List<string>)new HourOptionData { is24Hour = false }.ItemsSource!;
        Assert.Equal(("12 am", "1 am", "12 pm", "1 pm", "11 pm"), (hours[0], hours[1], hours[12], hours[13], hours[23]));
    }

    [AvaloniaFact]
    public void A_wheel_that_scrolls_past_a_drop_down_leaves_what_was_chosen()
    {
        var towns = new ExpandedDropdown { ItemsSource = new[] { "Tirana", "Durrës" }, SelectedIndex = 0 };
        var form = new Scroll
        {
            Content = new StackPanel
            {
                Children =
                {
                    towns,
                    new Border { Height = 2000 },
                },
            },
        };
        using var bench = new Bench(form);
        // A closed Avalonia ComboBox changes its choice on a wheel turn when it has the focus, so
        // without this line the test would prove nothing.
        towns.Focus();
        bench.Wheel(bench.Middle(towns), new(0, -1));
        Assert.Equal((0, true), (towns.SelectedIndex, form.Offset.Y > 0));
    }
}
