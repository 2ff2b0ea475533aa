using System.Globalization;

namespace Ovra.Foundation.Texts;

public static class TextHelperTools
{
    /// <summary>
    /// A price with its thousands grouped: 1500 and 1.500 both give 1,500, while 1.5 stays one and a half.
    /// What is no number is shown as it came.
    /// </summary>
    public static string getPriceInCommaSeparated(string value)
    {
        var plain = value.Replace("@", "").Replace(";", "").Replace("'", "").Trim();
        var last = plain.LastIndexOfAny(['.', ',']);
        var decimals = last >= 0 && plain.Length - last - 1 != 3 ? plain[(last + 1)..] : "";
        var whole = (decimals == "" ? plain : plain[..last]).Replace(",", "").Replace(".", "");
        if (
            !decimal.TryParse(
                $"{whole}.{decimals}",
                NumberStyles.AllowLeadingSign | NumberStyles.AllowDecimalPoint,
                CultureInfo.InvariantCulture,
                out var number
            )
        )
            return value;
        return number.ToString(
            decimals.Trim('0') == "" ? "#,###,##0" : "#,###,##0." + new string('0', decimals.Length),
            CultureInfo.InvariantCulture
        );
    }
}
