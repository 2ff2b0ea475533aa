using Avalonia.Controls;
using Avalonia.Headless.XUnit;
using Avalonia.Media;
using Ovra.Design;
using Ovra.Design.Controls;
using Xunit;

namespace Ovra.Tests.Design;

public class AmountTests
{
    [AvaloniaTheory]
    [InlineData("You will have 500 ALL left.", "500 ALL")]
    [InlineData("Merr edhe 2.5 GB, për 30 ditë", "2.5 GB")]
    [InlineData("Merr edhe 2.5 GB, për 30 ditë", "30 ditë")]
    public void At_no_width_does_a_line_end_between_an_amount_and_its_unit(string text, string amount)
    {
        TextBlock[] blocks =
        [
            new TextBlock { Text = text, TextWrapping = TextWrapping.Wrap },
            new RichText { Markup = $"<b>{text}</b>", TextWrapping = TextWrapping.Wrap },
        ];
        var column = new StackPanel { Children = { blocks[0], blocks[1] } };
        using var bench = new Bench(column);
        var unit = text.IndexOf(amount) + amount.IndexOf(' ') + 1;

        for (column.Width = 70; column.Width < 230; column.Width += 8)
        {
            column.UpdateLayout();
            Assert.DoesNotContain(unit, blocks.SelectMany(b => b.TextLayout.TextLines).Select(line => line.FirstTextSourceIndex));
        }
    }

    [AvaloniaFact]
    public void A_text_goes_on_following_its_source_which_stays_as_it_is()
    {
        var source = new TextBox();
        var shown = new TextBlock { [!TextBlock.TextProperty] = source[!TextBox.TextProperty] };
        using var bench = new Bench(new StackPanel { Children = { source, shown } });

        foreach (var expected in (string[])["5~GB for 500~ALL", "7~GB", "90~~KCoins", "2 ALLIES in 3 of 4", "7~GB", ""])
        {
            var plain = source.Text = expected.Replace('~', ' ');
            Assert.Equal((plain, expected), (source.Text, shown.Text!.Replace(Amounts.NoBreak, '~')));
        }
    }

    [AvaloniaTheory]
    [InlineData("Pay 10000 ALL", "Pay 10,000 ALL")]
    [InlineData("From 1500 ALL to 1234567.5 ALL", "From 1,500 ALL to 1,234,567.5 ALL")]
    [InlineData("−1500 ALL, 2,500 ALL", "−1,500 ALL, 2,500 ALL")]
    [InlineData("4.125 GB, 4.333333333333333 GB, −999.9999 ALL", "4.125 GB, 4.33 GB, −1,000 ALL")]
    [InlineData("0.0049 GB, 0.0004 GB, 0.0000 GB", "0.005 GB, 0 GB, 0 GB")]
    [InlineData("04/05/2026 days", "04/05/2026 days")]
    [InlineData("To 0691000003 SMS", "To 0691000003 SMS")]
    [InlineData("In 2026, 950 ALL", "In 2026, 950 ALL")]
    public void Only_amounts_get_a_comma_between_thousands_and_lose_endless_decimals(string came, string shown) =>
        Assert.Equal(shown, new TextBlock { Text = came }.Text!.Replace(Amounts.NoBreak, ' '));

    [AvaloniaFact]
    public void A_figure_is_an_amount_unless_it_is_a_code() =>
        Assert.Equal(
            ["1,500", "1500", "12:30"],
            [new Figure { Text = "1500" }.Text, new Figure { IsCode = true, Text = "1500" }.Text, new Figure { Text = "12:30" }.Text]
        );
}
