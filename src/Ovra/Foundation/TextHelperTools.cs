using System.Globalization;

namespace Ovra.Foundation;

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
        if (!long.TryParse(whole, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var number) || decimals.Any(c => !char.IsAsciiDigit(c))) return value;
        var text = number.ToString("#,###,##0", CultureInfo.InvariantCulture);
        return decimals.Trim('0') == "" ? text : $"{text}.{decimals}";
    }
}
