using System.Text.Json.Nodes;

namespace Ovra.Operator.Home;

/// <summary>The message behind the bell of the home screen.</summary>
static class Message
{
    public static JsonObject In(string language) =>
        new()
        {
            ["characteristicName"] = "promotion",
            ["value"] = language == "en" ? "500 MB for a friend" : "500 MB për një mik",
            ["description"] =
                language == "en"
                    ? "Send your code. Your friend starts with 500 MB, and you win at each step."
                    : "Dërgo kodin tënd. Miku nis me 500 MB, dhe ti fiton në çdo hap.",
            ["type"] = "Referal",
        };
}
