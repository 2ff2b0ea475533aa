using System.Text.Json.Nodes;

namespace Ovra.Operator.Home;

/// <summary>The menus of the Configuration document: one for each kind of line, written as one list.</summary>
static class Menus
{
    static readonly (string Menu, string Line)[] Kinds = [("menu", "prepaid"), ("menu_postpaid", "postpaid"), ("menu_hybrid", "hybrid")];

    /// <summary>When Saturday's party begins, at 18:00 UTC. It lasts until midnight, and only then is the next one meant.</summary>
    public static DateTimeOffset Concert(TimeProvider time)
    {
        var today = new DateTimeOffset(time.GetUtcNow().Date, TimeSpan.Zero).AddHours(18);
        return today.AddDays((DayOfWeek.Saturday - today.DayOfWeek + 7) % 7);
    }

    /// <summary>Makes the three menus. A record stands in all of them unless it names its "lines"; who is no subscriber is a "guest" in all three.</summary>
    public static void Spread(JsonObject document, bool subscriber)
    {
        var all = document["menus"]!.AsArray();
        document.Remove("menus");
        foreach (var (menu, line) in Kinds)
            document[menu] = Of(all, subscriber ? line : "guest");
    }

    static JsonArray Of(JsonArray records, string line) =>
        new([
            .. records
                .Where(r => r!["lines"]?.GetValue<string>().Contains(line) ?? true)
                .Select(r =>
                {
                    var record = r!.DeepClone().AsObject();
                    record.Remove("lines");
                    if (record["subItems"] is JsonArray inner)
                        record["subItems"] = Of(inner, line);
                    // What a tile has to tell travels within its link.
                    if (record.Remove("info", out var info))
                        record["value"] =
                            "ovra://newMM/tiles/infoPopup?"
                            + string.Join(
                                '&',
                                info!.AsObject().Select(i => $"{i.Key}={Uri.EscapeDataString(i.Value!.GetValue<string>())}")
                            );
                    return record;
                }),
        ]);
}
