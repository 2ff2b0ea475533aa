using Avalonia;
using Avalonia.Controls;

namespace Ovra.Design.Controls;

/// <summary>Lets a text box take digits and one kind of decimal separator only.</summary>
public static class EURODecimalInput
{
    /// <summary>True: a comma; false: a point; not set: anything goes.</summary>
    public static readonly AttachedProperty<bool?> useCommaProperty = AvaloniaProperty.RegisterAttached<TextBox, bool?>(
        "useComma",
        typeof(EURODecimalInput)
    );

    static EURODecimalInput() =>
        useCommaProperty.Changed.AddClassHandler<TextBox>(
            (box, _) =>
            {
                box.TextChanged -= Typed;
                box.TextChanged += Typed;
            }
        );

    public static bool? GetuseComma(TextBox box) => box.GetValue(useCommaProperty);

    public static void SetuseComma(TextBox box, bool? value) => box.SetValue(useCommaProperty, value);

    static void Typed(object? sender, TextChangedEventArgs e)
    {
        var box = (TextBox)sender!;
        if (GetuseComma(box) is { } comma && ValidateStringCharacters(box.Text ?? "", comma) is var valid && valid != (box.Text ?? ""))
            box.Text = valid;
    }

    public static string ValidateStringCharacters(string input, bool useComma) =>
        string.Concat(input.Where(c => char.IsAsciiDigit(c) || c == (useComma ? ',' : '.')));
}
