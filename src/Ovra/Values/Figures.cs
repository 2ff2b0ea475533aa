using System.Globalization;
using System.Text.RegularExpressions;

namespace Ovra.Values;

/// <summary>
/// The one reading of prices, amounts and counts that arrive from outside. What is shown and what is sent both come from here, so
/// that a customer pays what they have read.
/// </summary>
public static partial class Figures
{
    // 1,500 and 1.500.000, perhaps with a fraction behind the other sign.
    [GeneratedRegex(@"^[+-]?[1-9]\d{0,2}(?<sign>[.,])\d{3}(\k<sign>\d{3})*((?!\k<sign>)[.,](?<fraction>\d+))?$")]
    private static partial Regex Grouped { get; }

    /// <summary>
    /// 1500, "1,500" and "1.500" are one figure, "12.50" is twelve and a half. Null for what is no figure: it must never pass for 0.
    /// </summary>
    public static decimal? Read(string? text) => Read(text, isMeasure: false);

    /// <summary>The same for data, minutes and other measures, where a single point begins a fraction: "4.125" GB are a little more than four.</summary>
    public static decimal? ReadMeasure(string? text) => Read(text, isMeasure: true);

    /// <summary>For counts; a fraction is cut off.</summary>
    public static int? ReadWhole(string? text) =>
        Read(text) is { } figure && Math.Abs(figure) <= int.MaxValue ? (int)decimal.Truncate(figure) : null;

    /// <summary>How much of the whole has been reached, from 0 to 1. 0 when nobody can tell.</summary>
    public static double Share(string part, string whole) =>
        Read(whole) is > 0 and var all && Read(part) is { } reached ? (double)Math.Clamp(reached / all, 0, 1) : 0;

    /// <summary>As backends take it.</summary>
    public static string Written(decimal figure) => figure.ToString("0.############", CultureInfo.InvariantCulture);

    static decimal? Read(string? text, bool isMeasure)
    {
        // Blanks and apostrophes may stand between thousands too.
        var plain = string.Concat((text ?? "").Where(sign => !char.IsWhiteSpace(sign) && sign is not ('\'' or '’')));
        var grouped = Grouped.Match(plain);
        var isFraction = isMeasure && plain.Count(sign => sign is '.' or ',') == 1 && plain.Contains('.');
        if (grouped.Success && !isFraction)
        {
            var fraction = grouped.Groups["fraction"];
            var whole = fraction.Success ? plain[..(fraction.Index - 1)] : plain;
            plain = whole.Replace(".", "").Replace(",", "") + (fraction.Success ? "." + fraction.Value : "");
        }
        return decimal.TryParse(plain.Replace(',', '.'), NumberStyles.Float, CultureInfo.InvariantCulture, out var figure) ? figure : null;
    }
}
