using System.Globalization;
using System.Text.RegularExpressions;
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Foundation.Texts;
using Ovra.Values;

namespace Ovra.SignIn.Shared;

/// <summary>A date of birth on a form: chosen on its panel, sent as the form's backend wants it, shown in words.</summary>
public sealed partial class BirthDate(SplashReader reader, string format) : ObservableObject
{
    public PageTexts Texts { get; } = reader.Page("CardId");

    /// <summary>How the date is sent.</summary>
    public string exportFormat => format;

    /// <summary>What the field says while no date is chosen.</summary>
    public string None { get; init; } = reader.getStringFromSplash("CardId", "card_id_birthday_none");

    /// <summary>As it is sent; "" while none is chosen.</summary>
    [ObservableProperty, NotifyPropertyChangedFor(nameof(Words))]
    public partial string Text { get; set; } = "";

    /// <summary>It can be sent.</summary>
    public bool IsWhole => (format.StartsWith('M') ? MonthDayYear : DayMonthYear).IsMatch(Text);

    [GeneratedRegex("^([0]?[1-9]|[1][0-2])[/]([0]?[0-9]|[12][0-9]|[3][01])[/]([0-9]{4}|[0-9]{2})$")]
    private static partial Regex MonthDayYear { get; }

    [GeneratedRegex("^([0]?[0-9]|[12][0-9]|[3][01])[/]([0]?[1-9]|[1][0-2])[/]([0-9]{4}|[0-9]{2})$")]
    private static partial Regex DayMonthYear { get; }

    /// <summary>The panel is open.</summary>
    [ObservableProperty]
    public partial bool IsOpen { get; set; }

    /// <summary>14 May 2006.</summary>
    public string Words =>
        Read(Text) is { } date && Texts["card_id_months"].Split('|') is { Length: 12 } months
            ? $"{date.Day} {months[date.Month - 1]} {date.Year}"
            : Text;

    /// <summary>Shows a date that has arrived. One that cannot be read stays as it is written.</summary>
    public void Take(string received) => Text = Read(received)?.ToString(format, CultureInfo.InvariantCulture) ?? received;

    /// <summary>Backends give a date back as the form has sent it, or else as they write all others.</summary>
    DateOnly? Read(string text) =>
        DateOnly.TryParseExact(text, format, CultureInfo.InvariantCulture, DateTimeStyles.None, out var date) ? date : Days.Day(text);

    [RelayCommand]
    void Open() => IsOpen = true;
}
