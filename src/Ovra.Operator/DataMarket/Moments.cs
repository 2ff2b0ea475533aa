using System.Globalization;
using System.Text.Json.Nodes;

namespace Ovra.Operator.DataMarket;

static class Moments
{
    public static DateTime Here(this LocalOperator local, DateTimeOffset moment) =>
        TimeZoneInfo.ConvertTime(moment, local.Time.LocalTimeZone).DateTime;

    /// <summary>A moment as the data market's records carry it, ready to be shown.</summary>
    public static JsonObject Stamp(this LocalOperator local, DateTimeOffset moment) =>
        new() { ["value"] = local.Here(moment).ToString("dd/MM/yyyy HH:mm", CultureInfo.InvariantCulture) };
}
