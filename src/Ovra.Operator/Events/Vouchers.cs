using System.Text.Json.Nodes;

namespace Ovra.Operator.Events;

/// <summary>The shapes of events that travel as payment vouchers.</summary>
static class Vouchers
{
    public static JsonObject Characteristic(string name, string value, string description = "", string type = "") =>
        new()
        {
            ["characteristicName"] = name,
            ["value"] = value,
            ["description"] = description,
            ["type"] = type,
        };

    /// <param name="coupon">The customer's own, if there is one.</param>
    public static JsonObject Parts(JsonObject? coupon, IEnumerable<JsonObject> characteristics, string text = "") =>
        new()
        {
            ["productOffering"] = coupon == null ? [] : new JsonArray(coupon),
            ["specification"] = new JsonObject { ["desc"] = text, ["characteristicsValue"] = new JsonArray([.. characteristics]) },
        };

    /// <summary>A booking or a vote has been taken.</summary>
    public static Answer Done(string message) => Answer.Ok(new JsonArray(new JsonObject { ["desc"] = message }));

    public static Answer OnlyForLines(Call call) =>
        Answer.Refused(call.Say("Kjo është vetëm për numrat Korvanet.", "This is for Korvanet numbers only."));
}
