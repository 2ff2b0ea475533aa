using System.Text;
using Avalonia;
using Avalonia.Controls;

namespace Ovra.Money.Cards;

/// <summary>Sets the digits of a text box in groups while they are typed, after a pattern such as "##/##".</summary>
public static class DigitGroups
{
    public static readonly AttachedProperty<string?> PatternProperty = AvaloniaProperty.RegisterAttached<TextBox, string?>(
        "Pattern",
        typeof(DigitGroups)
    );

    static DigitGroups() =>
        PatternProperty.Changed.AddClassHandler<TextBox>(
            (box, _) =>
                box.TextChanged += (_, _) =>
                {
                    var typed = box.Text ?? "";
                    var pattern = GetPattern(box) ?? "";
                    var grouped = Group(typed, pattern);
                    if (grouped == typed)
                        return;
                    var caret = Group(typed[..Math.Min(box.CaretIndex, typed.Length)], pattern).Length;
                    box.SetCurrentValue(TextBox.TextProperty, grouped);
                    box.CaretIndex = caret;
                }
        );

    internal static string Group(string typed, string pattern)
    {
        // A month may be typed as 7/.
        if (pattern.Contains('/') && typed is [not '0', '/', ..])
            typed = "0" + typed;
        var grouped = new StringBuilder();
        foreach (var digit in typed.Where(char.IsAsciiDigit))
        {
            if (grouped.Length >= pattern.Length)
                break;
            if (pattern[grouped.Length] != '#')
                grouped.Append(pattern[grouped.Length]);
            grouped.Append(digit);
        }
        return grouped.ToString();
    }

    public static string? GetPattern(TextBox box) => box.GetValue(PatternProperty);

    public static void SetPattern(TextBox box, string? value) => box.SetValue(PatternProperty, value);
}
