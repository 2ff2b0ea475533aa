using System.Globalization;
using Ovra.Engine;
using Ovra.Values;

namespace Ovra.Foundation.Texts;

public static class TextHelperTools
{
    /// <summary>
    /// A price with its thousands grouped: 1500 and 1.500 both give 1,500, while 1.5 stays one and a half.
    /// What is no number is shown as it came.
    /// </summary>
    public static string getPriceInCommaSeparated(Json value) => Figures.Read(value) is { } figure ? Grouped(figure) : value;

    /// <summary>The same for a figure that has been read already.</summary>
    public static string Grouped(decimal figure)
    {
        var shown = Figures.Rounded(figure);
        return shown.ToString($"N{Decimals(shown)}", CultureInfo.InvariantCulture);
    }

    // With the empty third decimal of 24.900, people would read thousands.
    static int Decimals(decimal figure) =>
        figure == decimal.Truncate(figure) ? 0
        : figure == Math.Round(figure, 2) ? Math.Min((int)figure.Scale, 2)
        : figure.Scale;
}
