using System.Globalization;
using Avalonia;
using Avalonia.Controls;
using Avalonia.Controls.Documents;
using Ovra.Design.Controls;
using Ovra.Values;

namespace Ovra.Design;

/// <summary>
/// Every text is written in one way, whoever worded it: without the marks of rich text where it is drawn plain, with a comma between
/// thousands, without endless decimals, and with number and unit on one line. Only what is shown changes: not what is typed, stored,
/// shared or sent.
/// </summary>
public static class Amounts
{
    public const char NoBreak = '\u00A0';

    internal static void WriteAlikeInEveryText()
    {
        TextBlock.TextProperty.Changed.AddClassHandler<TextBlock>(
            static (block, _) =>
            {
                // What can be copied, such as a code, stays as it came.
                if (block is SelectableTextBlock)
                    return;
                var plain = RichText.Plain(block.Text ?? "");
                var written = (block is Figure { IsCode: false } ? Grouped(plain) : null) ?? Written(plain) ?? plain;
                if (written != (block.Text ?? ""))
                    block.SetCurrentValue(TextBlock.TextProperty, written);
            }
        );
        Run.TextProperty.Changed.AddClassHandler<Run>(
            static (run, _) =>
            {
                var plain = RichText.Plain(run.Text ?? "");
                var written = Written(plain) ?? plain;
                if (written != (run.Text ?? ""))
                    run.SetCurrentValue(Run.TextProperty, written);
            }
        );
    }

    /// <summary>Null when no amount in the text has to change.</summary>
    static string? Written(string? text)
    {
        string? written = null;
        // From the end, so that what is still to come keeps its place.
        for (var at = (text?.Length ?? 0) - 1; at > 0; at--)
        {
            if (text![at] != ' ' || !char.IsAsciiDigit(text[at - 1]))
                continue;
            var unit = text.AsSpan(at).TrimStart(' ');
            if (!StartsWithUnit(unit))
                continue;
            var start = at;
            while (start > 0 && (char.IsAsciiDigit(text[start - 1]) || text[start - 1] == '.'))
                start--;
            // A number that goes on to the left is grouped already, or part of a date or a code.
            var isWhole = start == 0 || !char.IsLetterOrDigit(text[start - 1]) && text[start - 1] is not (',' or '/');
            var number = text[start..at];
            var amount = (isWhole ? Grouped(number) : null) ?? number;
            var blanks = text.Length - unit.Length - at;
            written = $"{text.AsSpan(0, start)}{amount}{new string(NoBreak, blanks)}{(written ?? text).AsSpan(at + blanks)}";
        }
        return written;
    }

    /// <summary>1,500 for 1500, and 4.33 for 4.333333. Null for what is no number, or stays as it is.</summary>
    public static string? Grouped(string? number)
    {
        var rounded = Rounded(number);
        return WithCommas(rounded ?? number) ?? rounded;
    }

    static string? Rounded(string? number)
    {
        var digits = number.AsSpan().TrimStart("+-−");
        var point = digits.IndexOf('.');
        var hasLongFraction = point >= 0 && digits.Length - point > 4;
        return hasLongFraction && decimal.TryParse(digits, NumberStyles.AllowDecimalPoint, CultureInfo.InvariantCulture, out var exact)
            ? $"{number.AsSpan(0, number!.Length - digits.Length)}{Figures.Written(Figures.Rounded(exact))}"
            : null;
    }

    static string? WithCommas(string? number)
    {
        var digits = number.AsSpan().TrimStart("+-−");
        var point = digits.IndexOf('.');
        var whole = point < 0 ? digits : digits[..point];
        var isLongNumber = whole.Length is > 3 and < 10 && whole[0] != '0' && !whole.ContainsAnyExceptInRange('0', '9');
        if (!isLongNumber || point >= 0 && digits[(point + 1)..].ContainsAnyExceptInRange('0', '9'))
            return null;
        var grouped = int.Parse(whole, CultureInfo.InvariantCulture).ToString("N0", CultureInfo.InvariantCulture);
        return $"{number.AsSpan(0, number!.Length - digits.Length)}{grouped}{digits[whole.Length..]}";
    }

    static bool StartsWithUnit(ReadOnlySpan<char> text)
    {
        var length = 0;
        while (length < text.Length && char.IsLetter(text[length]))
            length++;
        return text[..length]
            is "ALL"
                or "Lek"
                or "Leke"
                or "Lekë"
                or "lekë"
                or "EUR"
                or "KCoin"
                or "KCoins"
                or "kcoins"
                or "KB"
                or "MB"
                or "GB"
                or "SMS"
                or "min"
                or "Min"
                or "minuta"
                or "minutë"
                or "minute"
                or "minutes"
                or "orë"
                or "hour"
                or "hours"
                or "ditë"
                or "ditëve"
                or "day"
                or "days"
                or "muaj"
                or "month"
                or "months";
    }
}
