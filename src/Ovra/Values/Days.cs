using System.Globalization;
using System.Text.RegularExpressions;

namespace Ovra.Values;

/// <summary>
/// The one reading of days and times that arrive from outside: year first, as in 2026-05-08T19:00:00Z, or day first, as in
/// 08/05/2026 19:00, and never the month first. Null for what is neither: whoever shows it leaves it out or shows it as it came.
/// </summary>
public static partial class Days
{
    [GeneratedRegex(
        @"^\s*(?:(?<y>\d{4})[-/.](?<m>\d\d?)[-/.](?<d>\d\d?)|(?<d>\d\d?)[-/.](?<m>\d\d?)[-/.](?<y>\d{4}))"
            + @"(?:(?:T|\s+)(?<time>\d\d?:\d\d(?::\d\d)?)(?:[.,]\d+)?\s*(?<zone>Z|[+-]\d\d:?(?:\d\d)?)?)?\s*$",
        RegexOptions.IgnoreCase
    )]
    private static partial Regex Written { get; }

    /// <summary>The day as it is written, whatever the time and the zone beside it.</summary>
    public static DateOnly? Day(string? text) => Parts(text) is { } parts ? DateOnly.FromDateTime(parts.Clock) : null;

    /// <summary>Day and time as they are written, whatever the zone beside them.</summary>
    public static DateTime? Clock(string? text) => Parts(text)?.Clock;

    /// <summary>The day as customers read it everywhere, 08/05/2026; what is no day stays as it came.</summary>
    public static string Shown(string? text) => Day(text) is { } day ? Shown(day.ToDateTime(default)) : text ?? "";

    /// <summary>The same with the time of day, where one is written, on the customer's clock.</summary>
    public static string Shown(string? text, TimeProvider time) =>
        Written.Match(text ?? "").Groups["time"].Success && Moment(text, time) is { } moment
            ? $"{Shown(moment.DateTime)} {moment.ToString("HH:mm", CultureInfo.InvariantCulture)}"
            : Shown(text);

    /// <summary>The same for a day that has been read already.</summary>
    public static string Shown(DateTime day) => day.ToString("dd/MM/yyyy", CultureInfo.InvariantCulture);

    /// <summary>The moment on the customer's clock, which also counts where no zone is written.</summary>
    public static DateTimeOffset? Moment(string? text, TimeProvider time)
    {
        if (Parts(text) is not { } parts)
            return null;
        var zone = time.LocalTimeZone;
        return parts.Zone is { } offset
            ? TimeZoneInfo.ConvertTime(new DateTimeOffset(parts.Clock, offset), zone)
            : new DateTimeOffset(parts.Clock, zone.GetUtcOffset(parts.Clock));
    }

    /// <summary>This minute on the customer's clock, as backends want to hear it: 2026-05-08-19:00.</summary>
    public static string Stamp(TimeProvider time) => time.GetLocalNow().ToString("yyyy-MM-dd-HH:mm", CultureInfo.InvariantCulture);

    /// <summary>A time of day: "6:00" or "06:00:00".</summary>
    public static TimeSpan? TimeOfDay(string? text) => Span(text) is { } span && span < TimeSpan.FromDays(1) ? span : null;

    /// <summary>How long something lasts: "36:15:00" are hours, minutes and seconds, "2.04:00:00" has days before them.</summary>
    public static TimeSpan? Span(string? text)
    {
        var parts = (text ?? "").Trim().Split('.');
        var hasDays = parts.Length > 1 && !parts[0].Contains(':');
        var clock = parts[hasDays ? 1 : 0].Split(':');
        if (clock.Length is not (2 or 3))
            return null;
        int[] numbers = [hasDays ? Number(parts[0]) : 0, .. clock.Select(Number)];
        var isClock = numbers.All(number => number >= 0) && numbers.Skip(2).All(number => number < 60);
        return isClock ? new TimeSpan(numbers[0], numbers[1], numbers[2], numbers.ElementAtOrDefault(3)) : null;
    }

    static int Number(string digits) =>
        digits.Length < 8 && int.TryParse(digits, NumberStyles.None, CultureInfo.InvariantCulture, out var number) ? number : -1;

    static (DateTime Clock, TimeSpan? Zone)? Parts(string? text)
    {
        var match = Written.Match(text ?? "");
        if (!match.Success)
            return null;
        int Part(string name) => int.Parse(match.Groups[name].Value, CultureInfo.InvariantCulture);
        var (year, month, day) = (Part("y"), Part("m"), Part("d"));
        var isDay = year > 1 && month is >= 1 and <= 12 && day >= 1 && day <= DateTime.DaysInMonth(year, month);
        var time = match.Groups["time"] is { Success: true } written ? TimeOfDay(written.Value) : TimeSpan.Zero;
        return isDay && time is { } clock ? (new DateTime(year, month, day) + clock, Zone(match.Groups["zone"].Value)) : null;
    }

    static TimeSpan? Zone(string zone)
    {
        if (zone.Length < 2)
            return zone == "" ? null : TimeSpan.Zero;
        var digits = zone[1..].Replace(":", "").PadRight(4, '0');
        var offset = new TimeSpan(Number(digits[..2]), Number(digits[2..]), 0);
        return offset > TimeSpan.FromHours(14) ? null
            : zone[0] == '-' ? -offset
            : offset;
    }
}
