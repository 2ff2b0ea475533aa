using Avalonia;
using Avalonia.Controls;
using Avalonia.Controls.Documents;

namespace Ovra.Design;

/// <summary>Keeps an amount and its unit on one line. Only what is shown changes: not what is typed, stored, shared or sent.</summary>
public static class Amounts
{
    public const char NoBreak = '\u00A0';

    internal static void KeepWholeInEveryText()
    {
        TextBlock.TextProperty.Changed.AddClassHandler<TextBlock>(static (block, _) =>
        {
            // What can be copied, such as a code, stays as it came.
            if (block is not SelectableTextBlock && Tied(block.Text) is { } tied) block.SetCurrentValue(TextBlock.TextProperty, tied);
        });
        Run.TextProperty.Changed.AddClassHandler<Run>(static (run, _) =>
        {
            if (Tied(run.Text) is { } tied) run.SetCurrentValue(Run.TextProperty, tied);
        });
    }

    /// <summary>Null when there is nothing to tie.</summary>
    static string? Tied(string? text)
    {
        char[]? tied = null;
        for (var at = 1; at < text?.Length; at++)
            if (text[at] == ' ' && char.IsAsciiDigit(text[at - 1]) && text.AsSpan(at).TrimStart(' ') is var rest && StartsWithUnit(rest))
                Array.Fill(tied ??= text.ToCharArray(), NoBreak, at, text.Length - rest.Length - at);
        return tied == null ? null : new(tied);
    }

    static bool StartsWithUnit(ReadOnlySpan<char> text)
    {
        var length = 0;
        while (length < text.Length && char.IsLetter(text[length])) length++;
        return text[..length] is "ALL" or "Lek" or "Leke" or "Lekë" or "lekë" or "EUR" or "KCoin" or "KCoins" or "kcoins"
            or "KB" or "MB" or "GB" or "SMS" or "min" or "Min" or "minuta" or "minutë" or "minute" or "minutes"
            or "orë" or "hour" or "hours" or "ditë" or "ditëve" or "day" or "days" or "muaj" or "month" or "months";
    }
}
