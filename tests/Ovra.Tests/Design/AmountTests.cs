using Avalonia.Controls;
using Avalonia.Headless.XUnit;
using Ovra.Design;
using Ovra.Design.Controls;

namespace Ovra.Tests.Design;

public sealed class AmountTests
{
    [AvaloniaTheory]
    [InlineData("Pay 10000 ALL", "Pay 10,000 ALL")]
    [InlineData("From 1500 ALL to 1234567.5 ALL", "From 1,500 ALL to 1,234,567.5 ALL")]
    [InlineData("−1500 ALL, 2,500 ALL", "−1,500 ALL, 2,500 ALL")]
    [InlineData("Until 04/05/2026 days count", "Until 04/05/2026 days count")]
    [InlineData("To 0691000003 SMS", "To 0691000003 SMS")]
    [InlineData("In 2026, 950 ALL", "In 2026, 950 ALL")]
    public void Only_amounts_get_a_comma_between_thousands(string came, string shown) =>
        Assert.Equal(shown, new TextBlock { Text = came }.Text!.Replace(Amounts.NoBreak, ' '));

    [AvaloniaFact]
    public void A_figure_is_an_amount_unless_it_is_a_code() =>
        Assert.Equal(["1,500", "1500", "12:30"], [new Figure { Text = "1500" }.Text, new Figure { IsCode = true, Text = "1500" }.Text, new Figure { Text = "12:30" }.Text]);
}
