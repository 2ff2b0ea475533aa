using System.Globalization;
using System.Text.Json.Nodes;

namespace Ovra.Operator;

/// <summary>Shapes that many answers share.</summary>
static class Records
{
    /// <summary>Named values, as most scalar results travel.</summary>
    public static JsonObject Characteristics(params (string Name, string Value)[] values) =>
        new() { ["parts"] = new JsonObject { ["specification"] = new JsonObject { ["characteristicsValue"] = Entries(values) } } };

    public static JsonArray Entries(params (string Name, string Value)[] values) =>
        new([.. values.Select(v => new JsonObject { ["characteristicName"] = v.Name, ["value"] = v.Value })]);

    /// <summary>A day as customers read it, wherever the app shows it as it comes.</summary>
    public static string Day(DateOnly day) => day.ToString("dd'/'MM'/'yyyy", CultureInfo.InvariantCulture);

    public static string Day(DateTimeOffset day) => Day(DateOnly.FromDateTime(day.DateTime));

    public static JsonArray Id(string value) => new(new JsonObject { ["value"] = value });
}
