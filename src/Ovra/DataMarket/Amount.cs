using System.Text.RegularExpressions;

namespace Ovra.DataMarket;

/// <summary>"500 MB for a day" taken apart, so that the figure can be set large. A text without a figure is all note.</summary>
public sealed partial record Amount(string Figure, string Unit, string Note)
{
    [GeneratedRegex(@"^([0-9][0-9.,]*)\s*(\p{L}+)\s*(.*)$", RegexOptions.Singleline)]
    private static partial Regex Parts();

    public static Amount Of(string text) =>
        Parts().Match(text) is { Success: true, Groups: var parts }
            ? new(parts[1].Value, parts[2].Value, parts[3].Value)
            : new("", "", text);
}
