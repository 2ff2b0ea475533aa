using Avalonia.Headless.XUnit;
using Avalonia.Controls;
using Ovra.Design.Controls;
using Xunit;

namespace Ovra.Tests.Design;

public class PickerTests
{
    [AvaloniaFact]
    public void A_form_gets_the_date_that_was_chosen()
    {
        var panel = new datePickerPanelScript { YearCaption = "Viti", MonthCaption = "Muaji", DayCaption = "Dita", OkText = "Ruaj datën", dateValuePressenter = "02/29/2004" };
        var layer = new Layer { Content = new Sheet { Title = "Datëlindja", Content = panel } };
        using var bench = new Bench(layer);
        layer.IsOpen = true;
        bench.Settle();

        // The day follows when its month has fewer.
        var (year, day) = (bench.Find<ExpandedDropdown>("dropdownYear"), bench.Find<ExpandedDropdown>("dropdownDay"));
        Assert.Equal(("2004", "29"), (year.SelectedItem, day.SelectedItem));
        bench.Tap(year);
        bench.Photograph("/tmp/c-date.png");
        year.SelectedItem = "2005";
        Assert.Equal("28", day.SelectedItem);
        day.SelectedIndex = 0;
        bench.Settle();
        Assert.False(bench.Find<Button>("okBtn").IsEnabled);
        day.SelectedItem = "7";
        year.IsDropDownOpen = false;
        bench.Settle();
        bench.Tap(bench.Find<Button>("okBtn"));
        Assert.Equal(("02/07/2005", false), (panel.dateValuePressenter, layer.IsOpen));
    }
}
