using System.Text.RegularExpressions;
using Avalonia;
using Avalonia.Controls;
using Avalonia.Input;
using Avalonia.Input.Platform;
using Avalonia.Interactivity;

namespace Ovra.Design.Controls;

/// <summary>What the digits in a text box stand for, which decides how a pasted text is read.</summary>
public enum DigitKind
{
    None,
    Code,
    Amount,
    Phone,
}

/// <summary>Lets a text box take digits only, typed or pasted.</summary>
public static partial class Digits
{
    public static readonly AttachedProperty<DigitKind> OnlyProperty = AvaloniaProperty.RegisterAttached<TextBox, DigitKind>(
        "Only",
        typeof(Digits)
    );

    static Digits() =>
        OnlyProperty.Changed.AddClassHandler<TextBox>(
            (box, change) =>
            {
                if (change.GetOldValue<DigitKind>() != DigitKind.None)
                    return;
                box.AddHandler(
                    InputElement.TextInputEvent,
                    (_, e) => e.Handled |= e.Text?.All(char.IsAsciiDigit) == false,
                    RoutingStrategies.Tunnel
                );
                box.PastingFromClipboard += Paste;
            }
        );

    public static DigitKind GetOnly(TextBox box) => box.GetValue(OnlyProperty);

    public static void SetOnly(TextBox box, DigitKind value) => box.SetValue(OnlyProperty, value);

    /// <summary>Cleaned before the box sees it: the box would cut the text first, and show what it does not hold.</summary>
    static async void Paste(object? sender, RoutedEventArgs e)
    {
        e.Handled = true;
        var box = (TextBox)sender!;
        if (TopLevel.GetTopLevel(box)?.Clipboard is not { } clipboard || await clipboard.TryGetTextAsync() is not { } text)
            return;
        var kept = (box.Text ?? "").Length - Math.Abs(box.SelectionEnd - box.SelectionStart);
        var digits = Clean(text, GetOnly(box), box.MaxLength == 0 ? int.MaxValue : box.MaxLength - kept);
        if (digits != "")
            box.RaiseEvent(new TextInputEventArgs { RoutedEvent = InputElement.TextInputEvent, Text = digits });
    }

    /// <summary>A whole amount with its thousands. What stands behind a decimal point is no part of it.</summary>
    [GeneratedRegex(@"[1-9][0-9]{0,2}([.,' \u00A0\u202F])[0-9]{3}(?:\1[0-9]{3})*(?![0-9])|[0-9]+")]
    private static partial Regex Amount();

    /// <summary>The digits that a pasted text means. None if there is no room for all: a part of a number is another number.</summary>
    internal static string Clean(string text, DigitKind kind, int room)
    {
        if (kind == DigitKind.Amount)
            text = Amount().Match(text).Value;
        var digits = string.Concat(text.Where(char.IsAsciiDigit));
        if (digits.Length <= room)
            return digits;
        if (kind != DigitKind.Phone)
            return "";
        // The beginning of a mobile number stands in front of the box already, or its zeros are written for dialling abroad.
        var (before, rest) = (digits[..^room], digits[^room..]);
        return before is "6" or "06" or "3556" or "003556" || before == "00" && rest.StartsWith("355") ? rest : "";
    }
}
