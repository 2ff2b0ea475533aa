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
    public static string Grouped(decimal figure) =>
        figure.ToString(figure == decimal.Truncate(figure) ? "N0" : $"N{figure.Scale}", CultureInfo.InvariantCulture);
}
