/*
 * Rewrites an operator's JSON answers into another style, for tests that look for screens fitted
 * to one operator's wording. Write walks the whole tree and builds a new one. It leaves out
 * optional fields if the operator is bare, and passes strings under customer-facing names through
 * a chain of text changes. Numbers, flags and strings under other names stay as they were.
 */
using System.Text.Json.Nodes;
using System.Text.RegularExpressions;

namespace Ovra.Tests;

/// <summary>
/// The same answers as another operator would write them: what a customer reads is worded, marked and written otherwise, and what
/// may be missing is.
/// </summary>
sealed partial class AnotherOperator
{
    /// <summary>
    /// The keys double as the names of the test cases, and Write of the chosen entry is what the
    /// test app gets for its answers.
    /// </summary>
    public static Dictionary<string, AnotherOperator> All { get; } =
        new()
        {
            ["marks, long names, times beside days, points"] = new()
            {
                Number = TestApp.Postpaid,
                Line = "COSPPostpaid",
                Marks = true,
                Separator = ".",
            },
            ["long names without an end, commas, nothing optional"] = new() { Separator = ",", IsBare = true },
        };

    /// <summary>Which fields a customer reads can only be guessed from their names.</summary>
    static readonly HashSet<string> Read =
    [
        "value",
        "name",
        "desc",
        "description",
        "shortDescription",
        "text",
        "title",
        "message",
        "displayName",
    ];
    static readonly HashSet<string> Optional = ["shortDescription", "description", "attachment", "picture"];

    public string Number { get; private init; } = TestApp.Prepaid;

    /// <summary>What the sign-in has called the line; it may leave that out.</summary>
    public string Line { get; private init; } = "";

    bool Marks { get; init; }
    string Separator { get; init; } = "";
    bool IsBare { get; init; }

    public JsonNode Write(JsonNode answer) => Written(answer)!;

    /// <summary>
    /// The key is the name of the member that holds the node. Items of a list get an empty one, so
    /// plain strings in a list stay unchanged, while records in it are rewritten. Other nodes are
    /// cloned, because a JsonNode that has a parent cannot be put into a second tree.
    /// </summary>
    JsonNode? Written(JsonNode? node, string key = "") =>
        node switch
        {
            JsonArray list => new JsonArray([.. list.Select(item => Written(item))]),
            JsonObject record => new JsonObject(
                record
                    .Where(member => !IsBare || !Optional.Contains(member.Key))
                    .Select(m => KeyValuePair.Create(m.Key, Written(m.Value, m.Key)))
            ),
            JsonValue value when Read.Contains(key) && value.TryGetValue<string>(out var text) => Written(text),
            _ => node?.DeepClone(),
        };

    string Written(string text)
    {
        // Addresses must go on working, so they are left alone.
        if (text.Contains("://"))
            return text;
        if (Words().IsMatch(text))
        {
            // Lengthens by the first half: "Data pack" becomes "Data pack Data", and with marks
            // "<b>Data </b>pack Data". The shortest match, "a b", becomes "a b a", which just has
            // the five characters that the marks cut off.
            text += " " + text[..(text.Length / 2)].Trim();
            if (Marks)
                text = $"<b>{text[..5]}</b>{text[5..]}";
        }
        // Only a text that is nothing but four or five digits matches: "1500" becomes "1.500" or
        // "1,500".
        text = Thousands().Replace(text, "$1" + Separator + "$2");
        // "2031-03-05T10:30:00" becomes "05/03/2031 10:30". The next pattern wants a day and
        // nothing after it, so it adds no second time to this one.
        text = Moment().Replace(text, "$3/$2/$1 $4");
        return Day().Replace(text, "$1 23:59");
    }

    [GeneratedRegex("[a-zçë] [A-Za-zçë0-9]|^[A-ZÇ][a-zçë]{4,}$")]
    private static partial Regex Words();

    [GeneratedRegex(@"^([1-9]\d?)(\d{3})$")]
    private static partial Regex Thousands();

    [GeneratedRegex(@"^(\d{4})-(\d\d)-(\d\d)T(\d\d:\d\d).*$")]
    private static partial Regex Moment();

    [GeneratedRegex(@"^(\d\d/\d\d/\d{4})$")]
    private static partial Regex Day();
}
