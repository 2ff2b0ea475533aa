using System.Globalization;
using System.Text.Json.Nodes;

namespace Ovra.Operator.Money;

/// <summary>How the self-care services write a field: the value under "$", attributes beside it.</summary>
static class Enterprise
{
    public static JsonObject Value(string value) => new() { ["$"] = value };

    public static JsonObject Value(string value, string unit, string attribute = "@currency-id") =>
        new() { ["$"] = value, [attribute] = unit };

    public static JsonObject Money(decimal amount) => Value(Written(amount), "ALL");

    public static string Written(decimal amount) => amount.ToString("0.##", CultureInfo.InvariantCulture);
}
