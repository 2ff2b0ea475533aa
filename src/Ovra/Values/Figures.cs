using System.Globalization;
using System.Text.RegularExpressions;
using Ovra.Engine;

namespace Ovra.Values;

/// <summary>
/// The one reading of prices, amounts and counts that arrive from outside. What is shown and what is sent both come from here, so
/// that a customer pays what they have read. Pass the JSON itself, not its text: the point of a JSON number is always a decimal one.
/// What has been read goes on as a number, since the text that shows it might be read otherwise.
/// </summary>
public static partial class Figures
{
    // 1,500 and 1.500.000, perhaps with a fraction behind the other sign.
    [GeneratedRegex(@"^[+-]?[1-9]\d{0,2}(?<sign>[.,])\d{3}(\k<sign>\d{3})*((?!\k<sign>)[.,](?<fraction>\d+))?$")]
    private static partial Regex Grouped { get; }

    /// <summary>
    /// 1500, "1,500" and "1.500" are one figure, "12.50" is twelve and a half. Null for what is no figure: it must never pass for 0.
    /// </summary>
    public static decimal? Read(Json? value) => Read(value, isMeasure: false);

    /// <summary>
    /// The same for credit, data, minutes and other measures, where a single point begins a fraction: "4.125" GB are a little more than
    /// four.
    /// </summary>
    public static decimal? ReadMeasure(Json? value) => Read(value, isMeasure: true);

    /// <summary>For counts; a fraction is cut off.</summary>
    public static int? ReadWhole(Json? value) => Whole(Read(value));

    /// <summary>The same for a figure that has been read already.</summary>
    public static int? Whole(decimal? figure) => figure is { } read && Math.Abs(read) <= int.MaxValue ? (int)decimal.Truncate(read) : null;

    /// <summary>How much of the whole has been reached, from 0 to 1. 0 when nobody can tell.</summary>
    public static double Share(Json part, Json whole) =>
        Read(whole) is > 0 and var all && Read(part) is { } reached ? (double)Math.Clamp(reached / all, 0, 1) : 0;

    /// <summary>
    /// To be shown, with three decimals at most: more are left over from somebody's sums, and 948.3333333333334 is 948.33. A little
    /// that is left is not nothing: 0.0049 GB are 0.005.
    /// </summary>
    public static decimal Rounded(decimal figure) =>
        figure.Scale <= 3 ? figure
        : Math.Round(figure, 2) is var rounded && rounded != 0 ? rounded
        : Math.Round(figure, 3);

    /// <summary>As backends take it.</summary>
    public static string Written(decimal figure) => figure.ToString("0.############", CultureInfo.InvariantCulture);

    static decimal? Read(Json? value, bool isMeasure)
    {
        if (value?.Kind == JsonKind.Number)
            return Plain(value);
        // Blanks and apostrophes may stand between thousands too, and old price lists put signs around a price.
        var plain = string.Concat(
            (value?.Text ?? "").Trim('@', ';', ' ').Where(sign => !char.IsWhiteSpace(sign) && sign is not ('\'' or '’'))
        );
        var grouped = Grouped.Match(plain);
        var isFraction = isMeasure && plain.Count(sign => sign is '.' or ',') == 1 && plain.Contains('.');
        if (grouped.Success && !isFraction)
        {
            var fraction = grouped.Groups["fraction"];
            var whole = fraction.Success ? plain[..(fraction.Index - 1)] : plain;
            plain = whole.Replace(".", "").Replace(",", "") + (fraction.Success ? "." + fraction.Value : "");
        }
        return Plain(plain.Replace(',', '.'));
    }

    static decimal? Plain(string text) =>
        decimal.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var figure) ? figure : null;
}
