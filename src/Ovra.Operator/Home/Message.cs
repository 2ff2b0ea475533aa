/*
 * Builds the referral promotion as one JSON object, worded by language and kind of customer. Only
 * "en" gives English; any other language code falls back to Albanian. Winning at each step is
 * mentioned to subscribers alone, since InviteDesk has gifts for nobody else.
 */
using System.Text.Json.Nodes;

namespace Ovra.Operator.Home;

/// <summary>The message behind the bell of the home screen.</summary>
static class Message
{
    public static JsonObject For(Customer customer, string language) =>
        new()
        {
            ["characteristicName"] = "promotion",
            ["value"] = language == "en" ? "500 MB for a friend" : "500 MB për një mik",
            ["description"] = (language == "en", customer.IsSubscriber) switch
            {
                (true, true) => "Send your code. A friend who has a Korvanet number starts with 500 MB, and you win at each step.",
                (true, false) => "Send your code. A friend who has a Korvanet number starts with 500 MB.",
                (false, true) => "Dërgo kodin tënd. Një mik me numër Korvanet nis me 500 MB, dhe ti fiton në çdo hap.",
                (false, false) => "Dërgo kodin tënd. Një mik me numër Korvanet nis me 500 MB.",
            },
            ["type"] = "Referal",
        };
}
