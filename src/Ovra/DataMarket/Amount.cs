using System.Text.RegularExpressions;
using Ovra.Design.Controls;

namespace Ovra.DataMarket;

/// <summary>"500 MB for a day" taken apart, so that the figure can be set large. A text without a figure is all note.</summary>
public sealed partial record Amount(string Figure, string Unit, string Note)
{
    [GeneratedRegex(@"^([0-9][0-9.,]*)\s*(\p{L}+)\s*(.*)$", RegexOptions.Singleline)]
    private static partial Regex Parts();

    /// <param name="text">It may carry the marks of rich text.</param>
    public static Amount Of(string text)
    {
        var plain = RichText.Plain(text);
        return Parts().Match(plain) is { Success: true, Groups: var parts }
            ? new(parts[1].Value, parts[2].Value, parts[3].Value)
            : new("", "", plain);
    }
}
