using System.Text.RegularExpressions;

namespace Ovra.Values;

public static partial class PhoneNumbers
{
    // Many write "+355 (0)69", with the 0 that is dialled only inside the country.
    [GeneratedRegex("^(?:(?:00)?3550?|0)?6([0-9]{8})$")]
    private static partial Regex Mobile();

    /// <summary>
    /// A contact's number as a receiver field takes it: "06" and eight digits. Null for anything but a mobile number of this
    /// country, since credit or coins sent to a guessed number would go to somebody else.
    /// </summary>
    public static string? Local(string? number) =>
        Mobile().Match(string.Concat((number ?? "").Where(char.IsAsciiDigit))) is { Success: true } match
            ? "06" + match.Groups[1].Value
            : null;

    /// <summary>The same number as backends take it: 355691234567.</summary>
    public static string? Sent(string? number) => Local(number) is { } local ? "355" + local[1..] : null;

    /// <summary>The same number as people read it: +355 69 123 4567. Others stay as they are written.</summary>
    public static string Readable(string number) => Local(number) is { } local ? $"+355 {local[1..3]} {local[3..6]} {local[6..]}" : number;
}
