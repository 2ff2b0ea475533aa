using System.Globalization;
using Microsoft.Extensions.Time.Testing;
using Ovra.Design.Controls;
using Ovra.Engine;
using Ovra.Values;
using Xunit;

namespace Ovra.Tests.Values;

/// <summary>How whatever an operator sends is read.</summary>
public class ValueTests
{
    static FakeTimeProvider TwoHoursAhead()
    {
        var time = new FakeTimeProvider();
        time.SetLocalTimeZone(TimeZoneInfo.CreateCustomTimeZone("here", TimeSpan.FromHours(2), "here", "here"));
        return time;
    }

    [Theory]
    [InlineData("1500", "1500", "1500")]
    [InlineData("1,500", "1500", "1500")]
    [InlineData("1.500", "1500", "1.500")]
    [InlineData(" 1 500 ", "1500", "1500")]
    [InlineData("12.50", "12.50", "12.50")]
    [InlineData("12,5", "12.5", "12.5")]
    [InlineData("0.500", "0.500", "0.500")]
    [InlineData("4,198.40", "4198.40", "4198.40")]
    [InlineData("1.234.567,8", "1234567.8", "1234567.8")]
    [InlineData("-1", "-1", "-1")]
    [InlineData("", null, null)]
    [InlineData("500 MB", null, null)]
    [InlineData("1,2,3", null, null)]
    [InlineData("free", null, null)]
    [InlineData("@1500;", "1500", "1500")]
    public void A_figure_is_read_whatever_stands_between_its_thousands(string text, string? price, string? measure)
    {
        Assert.Equal(price, Figures.Read(text)?.ToString(CultureInfo.InvariantCulture));
        Assert.Equal(measure, Figures.ReadMeasure(text)?.ToString(CultureInfo.InvariantCulture));
    }

    /// <summary>Its point is a decimal one, also where a text would group its thousands by it.</summary>
    [Theory]
    [InlineData("350.000", 350.0)]
    [InlineData("48.125", 48.125)]
    [InlineData("1.5E3", 1500.0)]
    [InlineData("-1", -1.0)]
    [InlineData("\"350.000\"", 350_000.0)]
    [InlineData("1e99", null)]
    [InlineData("null", null)]
    public void A_number_means_what_it_means_in_JSON(string json, double? price)
    {
        var value = Json.Read($"[{json}]")[0];
        Assert.Equal((price, (int?)price), ((double?)Figures.Read(value), Figures.ReadWhole(value)));
    }

    [Theory]
    [InlineData("2026-05-08T19:00:00Z", "2026-05-08", "2026-05-08 21:00")]
    [InlineData("2026-05-08T23:59:00.000+02:00", "2026-05-08", "2026-05-08 23:59")]
    [InlineData("2026-05-08T23:59", "2026-05-08", "2026-05-08 23:59")]
    [InlineData("2026-05-08", "2026-05-08", "2026-05-08 00:00")]
    [InlineData("08/05/2026 19:00", "2026-05-08", "2026-05-08 19:00")]
    [InlineData("8-5-2026", "2026-05-08", "2026-05-08 00:00")]
    [InlineData("31/12/2026", "2026-12-31", "2026-12-31 00:00")]
    [InlineData("12/31/2026", null, null)]
    [InlineData("2026-02-30", null, null)]
    [InlineData("soon", null, null)]
    public void A_day_is_read_with_the_year_or_the_day_first(string text, string? day, string? moment)
    {
        Assert.Equal(day, Days.Day(text)?.ToString("yyyy-MM-dd", CultureInfo.InvariantCulture));
        Assert.Equal(moment, Days.Moment(text, TwoHoursAhead())?.ToString("yyyy-MM-dd HH:mm", CultureInfo.InvariantCulture));
    }

    [Theory]
    [InlineData("2026-05-08T23:00:00Z", "08/05/2026", "09/05/2026 01:00")]
    [InlineData("8.5.2026 9:30", "08/05/2026", "08/05/2026 09:30")]
    [InlineData("2026-05-08", "08/05/2026", "08/05/2026")]
    [InlineData("08/05/2026 · 19:00", "08/05/2026 · 19:00", "08/05/2026 · 19:00")]
    public void A_day_is_shown_in_one_way_however_it_came(string text, string day, string withTime)
    {
        Assert.Equal((day, withTime), (Days.Shown(text), Days.Shown(text, TwoHoursAhead())));
    }

    [Theory]
    [InlineData("36:15:00", 36.25, null)]
    [InlineData("1.12:15:00", 36.25, null)]
    [InlineData("06:30:00", 6.5, 6.5)]
    [InlineData("6:30", 6.5, 6.5)]
    [InlineData("6:75", null, null)]
    [InlineData("", null, null)]
    public void Hours_may_be_more_than_a_day_has(string text, double? hours, double? timeOfDay) =>
        Assert.Equal((hours, timeOfDay), (Days.Span(text)?.TotalHours, Days.TimeOfDay(text)?.TotalHours));

    [Theory]
    [InlineData("postpaid", true, false, false)]
    [InlineData("COSPPostpaid", true, false, false)]
    [InlineData("hybrid", true, true, true)]
    [InlineData("prepaid", false, true, false)]
    [InlineData("", false, true, false)]
    [InlineData("gold", false, true, false)]
    public void A_line_tells_how_its_customer_pays(string classOfService, bool hasBill, bool hasCredit, bool choosesHowToPay)
    {
        var line = Line.Of(classOfService);
        Assert.Equal((hasBill, hasCredit, choosesHowToPay), (line.HasBill, line.HasCredit, line.ChoosesHowToPay));
    }

    [Theory]
    [InlineData("<b>Daily</b> limit<br>Try <color=#4B0082>tomorrow</color>", "Daily limit\nTry tomorrow")]
    [InlineData("2 < 3 <i", "2 < 3 <i")]
    [InlineData("<3 <smile>", "<3 <smile>")]
    public void A_plain_label_drops_the_marks_that_it_knows(string text, string words) => Assert.Equal(words, RichText.Plain(text));

    [Fact]
    public void Half_a_letter_costs_no_more_than_itself()
    {
        var list = Json.Read("""[{"name":"Bike \ud83d","text":"a \"b\"\n\u00eb \ud83d"},{"name":"Lamp \ud83d\ude00"}]""");
        Assert.Equal(("Bike \uFFFD", "a \"b\"\në \uFFFD", "Lamp 😀"), (list[0]["name"].Text, list[0]["text"].Text, list[1]["name"].Text));
        byte[] cut = [.. "{\"name\":\"Bike "u8, 0xF0, 0x9F, .. "\"}"u8];
        Assert.StartsWith("Bike \uFFFD", Json.Read(cut)["name"]);
    }
}
